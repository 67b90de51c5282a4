"""Only one program draws into a folder at a time. It holds a lock on a file, which names its process."""

import contextlib
import fcntl
import glob
import math
import os
import signal
import sys
import time


class Turn:
    def __init__(self, folder):
        self.folder, self.file, self.taken = folder, open(os.path.join(folder, ".art.json.lock"), "a+"), False

    def _try(self):
        try:
            fcntl.flock(self.file, fcntl.LOCK_EX | fcntl.LOCK_NB)
        except BlockingIOError:
            return False
        self.file.truncate(0)
        return True

    def _sign(self, place):
        self.file.write(f"{os.getpid()} {place}")
        self.file.flush()
        self.taken = True
        for leftover in glob.glob(os.path.join(glob.escape(self.folder), "**", "*.part"), recursive=True):
            os.remove(leftover)

    def _wait(self, places):
        """Until the lock is ours. Asks its holder to end, if that draws in one of these places, and again if it doesn't."""
        asked = {}
        while not self._try():
            self.file.seek(0)
            process, _, place = self.file.read().partition(" ")
            if place in places and time.monotonic() - asked.get(process, -math.inf) > 5:
                asked[process] = time.monotonic()
                with contextlib.suppress(ProcessLookupError):
                    os.kill(int(process), signal.SIGTERM)
            time.sleep(0.1)

    def take(self):
        """Somebody waits for these pictures, so a drawing in the background is ended for them."""
        if self.taken:
            return
        if not self._try():
            print("Waiting for another drawing to end", flush=True)
            self._wait(("behind",))
        self._sign("before")

    def stop_other(self):
        """Answers whether there was one."""
        if self._try():
            return False
        self._wait(("behind", "before"))
        return True

    def go_behind(self, log):
        """True in a new process in the background, which has the turn. False in this one, and when another one draws."""
        if not self._try():
            return False
        with open(log, "w", encoding="utf-8") as output, open(os.devnull) as nothing:
            if os.fork():
                return False
            os.setsid()
            for stream, file in ((sys.stdin, nothing), (sys.stdout, output), (sys.stderr, output)):
                os.dup2(file.fileno(), stream.fileno())
        self._sign("behind")
        os.nice(19)
        # Where Linux shares the processors out by session, the session has to be nice too.
        with contextlib.suppress(OSError), open("/proc/self/autogroup", "w") as group:
            group.write("19")
        return True
