"""All music. One motif, five notes (D, A, G, E, A), goes through it. The pieces stand in the modules named *_music;
score.py tells how they are written."""

import math
import os
import shutil

import film
from registry import job
from sound.battle_music import combat_fight, combat_waiting, march
from sound.film_music import FILM_MUSIC, SHOWN_FIRST, race_sounds
from sound.map_music import curious, far_shores, laboratory, news_call, news_loop, night_watch
from sound.menu_music import credits, theme
from sound.race_music import THEMES, race_scene, race_theme
from sound.score import Score

# file: seconds, tempo, how it is made
PIECES = {
    "ambience": (240, 60, far_shores),
    "ambience1": (240, 60, night_watch),
    "QuorvexTheme": (150, 81, theme),
    "Combat_Ambient_1": (180, 96, combat_waiting),
    "Combat_Ambient_2": (180, 96, combat_fight),
    "combat": (150, 110, march),
    "credits": (film.SECONDS["Credits"] + 8, 68, credits),  # silence at the end: it must not begin again over the menu
    "NewsStingerIntro": (8, 120, news_call),
    "NewsBackgroundLoop": (60, 96, news_loop),
    "LabAmbient": (60, 60, laboratory),
    "LabMusic": (90, 120, curious),
}

# Drafts are heard for the first minutes after the first start, and end early. The menu's music is made only once.
DRAFT_SECONDS = 80
MENU_MUSIC = "QuorvexTheme"


def piece(out, name):
    seconds, tempo, compose = PIECES[name]
    ends = DRAFT_SECONDS if name != MENU_MUSIC and out.draft else math.inf
    score = Score(name, seconds, tempo, ends=ends)
    compose(score)
    score.finish(
        out.path(f"music/{name}.ogg"),
        4.0 if name.startswith("amb") else 2.4,
        0.45 if name.startswith("amb") else 0.3,
        loops="Loop" in name,
    )


def save_for_film(out, score, folder, name):
    """Films of both sizes have the same sound."""
    first, second = (out.path(f"{folder}anims/{size}/{name}.ogg") for size in ("720p", "1080p"))
    score.finish(first, 2.6, 0.35, fade=1.2)
    beside = f"{second}.{os.getpid()}.part"
    shutil.copyfile(first, beside)
    os.replace(beside, second)


def film_music(out, name):
    tempo, compose = FILM_MUSIC[name]
    score = Score("film " + name, film.SECONDS[name], tempo)
    compose(score)
    save_for_film(out, score, "", name)


def race_film_music(out, race, name):
    score = race_scene(race, film.SECONDS[name])
    race_sounds(score, race, name)
    save_for_film(out, score, f"races/Race{race:02}/", name)


for name in FILM_MUSIC:
    job(film_music, name, need="should" if name in SHOWN_FIRST else "can wait", cost=3, film=True)
for race in range(len(THEMES)):
    if race != 4:
        job(race_film_music, race, "encounter", need="can wait", cost=3, film=True)
    job(race_film_music, race, "homeworld", need="can wait", cost=3, film=True)
for name in PIECES:
    job(piece, name, need="can wait" if name == "LabMusic" else "should", cost=PIECES[name][0] / 10)
for race in range(len(THEMES)):
    job(race_theme, race, need="should", cost=8)
