"""What ./play stands on: make_art's runs, with a few small jobs in place of the game's, and packages.sh without apt."""

import fcntl
import json
import os
import shutil
import signal
import subprocess
import tempfile
import unittest
from pathlib import Path

TOOLS = Path(__file__).resolve().parents[2] / "tools"

# The film waits at a pipe, half written, for as long as there is one.
JOBS = """
import os, numpy
from registry import job

def picture(out, name):
    out.save(name + ".png", numpy.full((2, 2, 4), 0.5 if out.draft else 1.0))

def film(out):
    path = out.path("film.ogv")
    with open(path + ".part", "w") as part:
        part.write("half")
    if os.path.exists(out.folder + "/../pipe"):
        open(out.folder + "/../pipe").read()
    os.replace(path + ".part", path)

job(picture, "needed")
job(picture, "late", need="can wait")
job(film, need="should", film=True)
"""

SHIP = """
from registry import job
from world.tracer import trace

def ship(out):
    out.save("ship.png", trace('#include "hull.inc"', 4, 4))

job(ship)
"""


def empty(file):
    """As a power cut leaves it: with its time."""
    times = file.stat()
    file.write_bytes(b"")
    os.utime(file, ns=(times.st_atime_ns, times.st_mtime_ns))


def copy_drawer(art):
    for folder in ("interface", "world", "sound"):
        (art / folder).mkdir(parents=True)
    for name in ("make_art", "records.py", "turns.py", "workers.py", "order.py", "registry.py", "files.py"):
        shutil.copy(TOOLS / "art" / name, art)
    (art / "world/small.py").write_text(JOBS)


class Drawing(unittest.TestCase):
    def setUp(self):
        self.root = Path(self.enterContext(tempfile.TemporaryDirectory())) / "Jörgs Spiele"
        self.art, self.content = self.root / "art", self.root / "content"
        copy_drawer(self.art)

    def make(self, *words):
        answer = subprocess.run([self.art / "make_art", *words, "--to", self.content], capture_output=True, text=True)
        self.assertEqual((answer.returncode, answer.stderr), (0, ""))
        return answer.stdout

    def files(self):
        return sorted(path.name for path in self.content.glob("[!.]*"))

    def start_behind(self):
        """Returns when the film is half written."""
        os.mkfifo(self.root / "pipe")
        self.assertIn("background", self.make("all", "--behind", self.root / "log"))
        self.enterContext(open(self.root / "pipe", "w"))
        self.addCleanup(self.make, "stop")
        (self.root / "pipe").unlink()

    def test_drafts_of_all_but_films_come_first_and_never_replace_finished_pictures(self):
        self.make("first")
        self.assertEqual(self.files(), ["late.png", "needed.png"])
        self.assertIn("3 jobs", self.make("all"))
        self.assertIn("up to date", self.make("first"))
        self.assertEqual(self.make("all", "--behind", self.root / "log"), "")
        self.assertFalse(any(entry["draft"] for entry in json.loads((self.content / ".art.json").read_text()).values()))

    def test_the_ray_tracer_finds_its_parts_wherever_the_game_lies(self):
        shutil.copy(TOOLS / "art/world/tracer.py", self.art / "world")
        (self.art / "world/hull.inc").write_text("sphere { 5*z, 1 pigment { rgb 1 } }")
        (self.art / "world/ship.py").write_text(SHIP)
        self.make("first")
        self.assertIn("ship.png", self.files())

    def test_a_lost_file_and_a_changed_program_are_noticed(self):
        self.make("first")
        for damage in (Path.unlink, empty):
            damage(self.content / "late.png")
            self.assertIn("1 job,", self.make("first"))
        (self.art / "world/small.py").write_text(JOBS + "job(picture, 'new')")
        self.assertIn("3 jobs", self.make("first"))

    def test_finished_pictures_may_move_with_their_programs(self):
        self.make("all")
        moved = self.root / "moved"
        moved.mkdir()
        self.art, self.content = self.art.rename(moved / "art"), self.content.rename(moved / "content")
        self.assertEqual(self.make("all", "--behind", self.root / "log"), "")

    def test_one_draws_behind_and_can_be_stopped_and_taken_up_again(self):
        self.start_behind()
        drawer = (self.content / ".art.json.lock").read_text()
        self.make("all", "--behind", self.root / "log")
        self.assertEqual((self.content / ".art.json.lock").read_text(), drawer)
        self.assertIn("is stopped", self.make("stop"))
        self.assertIn("Nothing", self.make("stop"))
        self.assertNotIn("film.ogv", self.files())
        self.make("all")
        self.assertEqual(self.files(), ["film.ogv", "late.png", "needed.png"])

    def test_a_start_does_not_wait_for_the_drawing_behind(self):
        self.start_behind()
        (self.art / "world/small.py").write_text(JOBS + "job(picture, 'new')")
        self.make("first")
        self.assertEqual(self.files(), ["late.png", "needed.png", "new.png"])


class Starting(unittest.TestCase):
    """With a program of one line in place of the game."""

    def test_starts_take_turns_and_mend_what_a_power_cut_has_emptied_and_the_folder_may_move(self):
        root = Path(self.enterContext(tempfile.TemporaryDirectory()))
        game, moved = root / "Jörgs Spiele", root / "moved"
        copy_drawer(game / "tools/art")
        shutil.copy(TOOLS.parent / "play", game)
        for name in ("progress.sh", "building.sh"):
            shutil.copy(TOOLS / name, game / "tools")
        (game / "tools/packages.sh").write_text("")
        (game / "main.cpp").write_text('#include <cstdio>\nint main() { std::puts("It runs"); }')
        (game / "CMakeLists.txt").write_text(
            "cmake_minimum_required(VERSION 3.25)\nproject(Small CXX)\nadd_executable(Quorvex main.cpp)")
        (game / "build/play").mkdir(parents=True)
        with open(game / "build/play/lock", "w") as lock:
            fcntl.flock(lock, fcntl.LOCK_EX)
            start = subprocess.Popen([game / "play"], stdout=subprocess.PIPE, text=True)
            self.assertIn("Waiting for another start", start.stdout.readline())
        self.assertIn("It runs", start.communicate()[0])
        for name in ("Quorvex", "build.ninja", "CMakeFiles/Quorvex.dir/main.cpp.o"):
            empty(game / "build/play" / name)
        (root / "link").symlink_to(game / "play")
        start = subprocess.run([root / "link"], capture_output=True, text=True)
        self.assertIn("It runs", start.stdout)
        self.assertNotIn("pictures", start.stderr)
        subprocess.run([game / "play", "--stop-drawing"], capture_output=True, check=True)

        unreadable = game.rename(root / "C#")
        refusal = subprocess.run([unreadable / "play"], capture_output=True, text=True).stderr
        self.assertIn("Move or rename the folder", refusal)
        unreadable.rename(moved)
        (moved / "main.cpp").write_text('#include <cstdio>\nint main() { std::puts("It runs here too"); }')
        self.addCleanup(subprocess.run, [moved / "play", "--stop-drawing"], capture_output=True)
        self.assertIn("It runs here too", subprocess.run([moved / "play"], capture_output=True, text=True).stdout)


class WithoutApt(unittest.TestCase):
    def run_without(self, *hidden):
        with tempfile.TemporaryDirectory() as folder:
            for name in set(os.listdir("/usr/bin")) - {"apt-get", "dpkg-query", *hidden}:
                os.symlink(f"/usr/bin/{name}", f"{folder}/{name}")
            return subprocess.run(["bash", TOOLS / "packages.sh"], env={"PATH": folder}, capture_output=True, text=True)

    def test_goes_on_when_all_is_there_and_names_what_is_not(self):
        self.assertEqual(self.run_without().returncode, 0)
        answer = self.run_without("povray")
        self.assertEqual(answer.returncode, 1)
        self.assertEqual(answer.stderr.splitlines()[2:], ["  the program povray"])


class Installing(unittest.TestCase):
    def test_somebody_elses_broken_source_is_no_hindrance(self):
        folder = Path(self.enterContext(tempfile.TemporaryDirectory()))
        apt = 'case "$*" in *update) exit 100 ;; *install*) touch "${0%/*}/installed" ;; esac'
        for name, script in {"dpkg-query": "exit 1", "sudo": '[ "$1" = -v ] || exec "$@"', "apt-get": apt}.items():
            (folder / name).write_text("#!/bin/sh\n" + script)
            (folder / name).chmod(0o755)
        path = {"PATH": f"{folder}:{os.environ['PATH']}"}
        subprocess.run(["bash", TOOLS / "packages.sh"], env=path, capture_output=True, check=True)
        self.assertTrue((folder / "installed").exists())

    def test_ctrl_c_counts_even_when_a_step_has_just_ended(self):
        step = """bash -c 'trap "" INT; echo begun; sleep 0.3'"""
        script = subprocess.Popen(["bash", "-c", f"source '{TOOLS}/progress.sh'; {step}; sleep 5"],
                                  stdout=subprocess.PIPE, text=True, start_new_session=True,
                                  # Whoever runs the tests in the background lets them ignore it.
                                  preexec_fn=lambda: signal.signal(signal.SIGINT, signal.SIG_DFL))
        script.stdout.readline()
        os.killpg(script.pid, signal.SIGINT)
        script.communicate()
        self.assertEqual(script.returncode, 130)


if __name__ == "__main__":
    unittest.main()
