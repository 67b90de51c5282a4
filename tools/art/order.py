"""The order in which a player meets the pictures, sounds and films."""

import re

# Patterns for the beginnings of the jobs' names. What none of them fits comes where None stands. The Humans are race 4,
# and most first games are theirs. A film's music comes just before the film.
ORDER = (
    # The logos, the main menu and a new game.
    r"sound\.music film_music (Vantor|Tessmar|intro)",
    r"world\.films shared_film (menu|Vantor|Tessmar|intro)",
    r"interface\.",
    r"sound\.(cues|music piece)",
    r"world\.(emblems|robot|people mugshots|landscapes)",
    # The map and the first colony.
    r"world\.planets \w+ 11$",
    r"world\.(stars|planets)",
    r"world\.(buildings (site|government 4|building_line|abandoned)|defences)",
    r"world\.(ships|orbitals|soldiers) \w+ 4\b",
    r"world\.technologies",
    # The first turns.
    r"world\.films shared_film (research_lab|news_anchor)",
    r"sound\.music film_music col/",
    r"world\.films shared_film col/",
    # The others, and war.
    r"sound\.\w*music race_",
    r"world\.(people|calls)",
    r"world\.(ships|orbitals|strangers)",
    None,
    r"world\.films race_film",
    # The end.
    r"sound\.music film_music",
    r"world\.films",
)


def rank(job):
    fitting = (index for index, pattern in enumerate(ORDER) if pattern and re.match(pattern, job.name))
    return next(fitting, ORDER.index(None))
