"""Writes films: Theora in .ogv, 25 pictures a second."""

import os
import subprocess

import files

RATE = 12.5  # frames of people that are drawn for a second; each is shown twice


def save(paths, frames, quality=7, rate=RATE):
    """Paths: {path: (width, height)}; frames: pictures of one size, red, green, blue, as many as they last."""
    command = ["ffmpeg", "-hide_banner", "-loglevel", "error", "-y"]
    process, beside = None, {path: f"{path}.{os.getpid()}.part" for path in paths}
    try:
        for frame in frames:
            frame = files.to_bytes(frame)
            if process is None:
                size = f"{frame.shape[1]}x{frame.shape[0]}"
                command += ["-f", "rawvideo", "-pix_fmt", "rgb24", "-s", size, "-framerate", str(rate), "-i", "-"]
                for path, (width, height) in paths.items():
                    command += [
                        "-an",
                        "-vf",
                        f"scale={width}:{height}:flags=lanczos+accurate_rnd",  # or black comes out purple
                        "-r",
                        "25",
                        "-pix_fmt",
                        "yuv420p",
                        "-c:v",
                        "libtheora",
                        "-q:v",
                        str(quality),
                        "-threads",
                        "1",
                        "-f",
                        "ogg",
                        beside[path],
                    ]
                process = subprocess.Popen(command, stdin=subprocess.PIPE, stderr=subprocess.PIPE)
            process.stdin.write(frame[..., :3].tobytes())
        _, problem = process.communicate()
        if process.returncode != 0:
            raise RuntimeError("ffmpeg can't write the film:\n" + problem.decode(errors="replace")[-800:])
        for path, part in beside.items():
            os.replace(part, path)
    except BrokenPipeError as broken:
        raise RuntimeError(
            "ffmpeg can't write the film:\n" + process.stderr.read().decode(errors="replace")[-800:]
        ) from broken
    finally:
        if process is not None and process.poll() is None:
            process.kill()
        for part in beside.values():
            if os.path.exists(part):
                os.remove(part)
