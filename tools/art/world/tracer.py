"""Ray-traced pictures: writes a scene, has povray draw it, and answers its pixels."""

import os
import subprocess
import tempfile

import numpy
from PIL import Image

HERE = os.path.dirname(os.path.abspath(__file__))


def run(scene, folder, *options):
    """Has povray read and draw a scene; answers what it says."""
    with open(os.path.join(folder, "scene.pov"), "w", encoding="utf-8") as file:
        file.write(scene)
    # Its arguments can't hold a path with a blank or an umlaut, so it runs in the folder and finds the parts by a link.
    os.symlink(HERE, os.path.join(folder, "parts"))
    command = ["povray", "+Iscene.pov", "+Lparts", "-D", "+WT1", *options]
    for _ in range(5):
        answer = subprocess.run(
            command,
            cwd=folder,
            stdout=subprocess.PIPE,
            stderr=subprocess.STDOUT,
            text=True,
            errors="replace",
            env={**os.environ, "HOME": folder},
        )
        if "worker thread startup" not in answer.stdout:  # povray gives up when the machine is very busy
            break
    if answer.returncode != 0:
        lines = answer.stdout.splitlines()
        wrong = next((index for index, line in enumerate(lines) if line.startswith("File '")), max(0, len(lines) - 9))
        raise RuntimeError("povray can't draw the scene:\n" + "\n".join(lines[wrong : wrong + 9]))
    return answer.stdout


def trace(*scene_and_size, **options):
    """Rows of red, green, blue, alpha from 0 to 1; alpha isn't multiplied in. The arguments are those of trace_telling."""
    return trace_telling("", *scene_and_size, **options)[0]


def trace_telling(word, scene, width, height, smooth=True, quality=9, ground=None, sky=False, pictures=()):
    """The picture, and the numbers of each line that the scene's #debug writes after the word. With a sky nothing is clear.

    The scene may include the .inc files of this folder. It reads `ground` (rows of heights from 0 to 1) as the height
    field "ground.png", and each of the pictures (name: rows of red, green, blue from 0 to 1) as a .png of that name."""
    with tempfile.TemporaryDirectory(prefix="quorvex-art-") as folder:
        if ground is not None:
            Image.fromarray((numpy.clip(ground, 0, 1) * 65535).astype(numpy.uint16)).save(
                os.path.join(folder, "ground.png")
            )
        for name, rows in dict(pictures).items():
            Image.fromarray((rows * 255).astype(numpy.uint8)).save(os.path.join(folder, name + ".png"))
        text = run(
            scene,
            folder,
            "+Oscene.png",
            f"+W{width}",
            f"+H{height}",
            "+FN",
            "-UA" if sky else "+UA",
            f"+Q{quality}",
            *(["+A0.12", "+AM2", "+R1"] if smooth else ["-A"]),
        )
        told = [line.split()[1:] for line in text.splitlines() if word and line.startswith(word + " ")]
        return (
            numpy.asarray(Image.open(os.path.join(folder, "scene.png")).convert("RGBA"), numpy.float32) / 255,
            [[float(value) for value in numbers] for numbers in told],
        )


def vector(*values):
    return "<" + ", ".join(f"{value:.5g}" for value in values) + ">"


def colour(name, brightness=1.0):
    """A colour such as "#43C161" in povray's language."""
    return "srgb " + vector(*(int(name[index : index + 2], 16) / 255 * brightness for index in (1, 3, 5)))
