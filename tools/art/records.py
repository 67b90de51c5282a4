"""Tells what has to be drawn: what made each file is kept beside the pictures, and compared with what would make it now."""

import ast
import functools
import glob
import hashlib
import json
import os
import sys

HERE = os.path.dirname(os.path.abspath(__file__))


def write_json(path, value):
    beside = f"{path}.{os.getpid()}.part"
    with open(beside, "w", encoding="utf-8") as file:
        json.dump(value, file, indent=0)
    os.replace(beside, path)


def read_json(path):
    try:
        with open(path, encoding="utf-8") as file:
            return json.load(file)
    except (FileNotFoundError, ValueError):
        return {}  # then all is drawn again


@functools.cache
def imports_of(path):
    with open(path, encoding="utf-8") as file:
        tree = ast.parse(file.read())
    names = []
    for node in ast.walk(tree):
        if isinstance(node, ast.Import):
            names += [alias.name for alias in node.names]
        elif isinstance(node, ast.ImportFrom) and node.module:
            names += [node.module, *(f"{node.module}.{alias.name}" for alias in node.names)]
    return [os.path.join(HERE, *name.split(".")) + ".py" for name in names]


def imported_by(path):
    """The files of our own modules that a module needs, itself included."""
    found, open_files = set(), [path]
    while open_files:
        path = open_files.pop()
        if path not in found and os.path.exists(path):
            found.add(path)
            open_files += imports_of(path)
    return found


class Fingerprints:
    """Tells whether a job would still draw the same."""

    def __init__(self):
        self.of_file, self.of_module = {}, {}

    def file(self, path):
        if path not in self.of_file:
            with open(path, "rb") as file:
                self.of_file[path] = hashlib.sha1(file.read()).hexdigest()
        return self.of_file[path]

    def module(self, module):
        if module.__name__ not in self.of_module:
            paths = sorted(imported_by(module.__file__))
            loaded = {os.path.abspath(m.__file__): m for m in list(sys.modules.values()) if getattr(m, "__file__", None)}
            reads = [os.path.join(HERE, name) for path in paths for name in getattr(loaded.get(path), "reads", ())]
            self.of_module[module.__name__] = "".join(self.file(path) for path in paths + sorted(reads))
        return self.of_module[module.__name__]

    def job(self, job):
        text = self.module(sys.modules[job.draw.__module__]) + repr(job.arguments)
        text += "".join(self.file(os.path.join(HERE, table)) for table in job.tables)
        return hashlib.sha1(text.encode()).hexdigest()


def all_there(folder, names):
    """A power cut can leave files empty."""
    paths = [os.path.join(folder, name) for name in names]
    return all(os.path.exists(path) and os.path.getsize(path) for path in paths)


class Records:
    """Remembers beside the pictures what made them."""

    def __init__(self, folder):
        self.folder, self.path = folder, os.path.join(folder, ".art.json")
        self.entries = read_json(self.path)

    def is_fresh(self, job, fingerprint, draft):
        entry = self.entries.get(job.name)
        return (entry is not None and entry["made by"] == fingerprint and (draft or not entry["draft"])
                and all_there(self.folder, entry["files"]))

    def save(self):
        write_json(self.path, self.entries)


class Receipt:
    """Says that a whole run has nothing to do, without loading the drawing modules, which takes seconds."""

    def __init__(self, folder, what):
        self.folder, self.path = folder, os.path.join(folder, f".art.json.{what}")
        self.programs = self.times(glob.glob(os.path.join(HERE, "**", "*.py"), recursive=True))

    @staticmethod
    def times(paths):
        """By their paths from here, so that the game's folder may move."""
        paths = [os.path.join(HERE, path) for path in paths]
        return {os.path.relpath(path, HERE): os.stat(path).st_mtime_ns for path in paths if os.path.exists(path)}

    def holds(self):
        kept = read_json(self.path)
        return (kept.get("programs") == self.programs and self.times(kept["read"]) == kept["read"]
                and all_there(self.folder, kept["files"]))

    def write(self, read, files):
        """Read: the times of the data files, from before the drawing."""
        write_json(self.path, {"programs": self.programs, "read": read, "files": files})
