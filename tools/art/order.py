"""The order in which a player meets the pictures, sounds and films."""

import re

# Patterns for the beginnings of the jobs' names. What none of them fits comes where None stands. The Humans are race 4,
# and most first games are theirs. A film's music comes just before the film.
ORDER = (
    # The main menu and a new game.
    r"interface\.",
    r"sound\.(cues|music piece)",
    r"world\.(emblems|robot|people mugshots|landscapes)",
    # The map and the first colony.
    r"world\.planets \w+ 11$",
    r"world\.(stars|planets)",
    r"world\.(buildings (site|government 4|building_line|abandoned)|defences)",
    r"world\.(ships|exhaust|orbitals|soldiers) (?!probe|stranger)\w+ 4\b",
    r"world\.technologies",
    # What every start and the first turns show.
    r"sound\.music film_music (menu|Vantor|Tessmar|intro|col/)",
    r"world\.films shared_film (menu|Vantor|Tessmar)",
    r"world\.films shared_film (research_lab|news_anchor)",
    r"world\.films shared_film (intro|col/)",
    # The others, and war.
    r"sound\.music race_",
    r"world\.(people|calls)",
    r"world\.(ships|exhaust|orbitals|strangers)",
    None,
    r"world\.films race_film",
    # The end.
    r"sound\.music film_music",
    r"world\.films",
)


def rank(job):
    fitting = (index for index, pattern in enumerate(ORDER) if pattern and re.match(pattern, job.name))
    return next(fitting, ORDER.index(None))
