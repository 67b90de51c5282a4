"""Runs jobs side by side, each in one of a few processes that end with the program that started them."""

import concurrent.futures
import contextlib
import ctypes
import multiprocessing
import os
import signal
import sys
import traceback
from concurrent.futures.process import BrokenProcessPool as Killed  # noqa: F401

MEMORY_OF_ONE = 1.5e9
ENDING = {signal.SIGINT, signal.SIGTERM}
PR_SET_PDEATHSIG = 1


def fitting(beside_game):
    """As many as there are cores and memory for; beside the game, half of that."""
    memory = os.sysconf("SC_PHYS_PAGES") * os.sysconf("SC_PAGE_SIZE")
    count = min(len(os.sched_getaffinity(0)), int(memory / MEMORY_OF_ONE))
    return max(1, count // 2 if beside_game else count)


def _start():
    signal.signal(signal.SIGINT, signal.SIG_IGN)  # the main process hears it too, and ends the others
    signal.signal(signal.SIGTERM, signal.SIG_DFL)
    ctypes.CDLL(None).prctl(PR_SET_PDEATHSIG, signal.SIGTERM)
    signal.pthread_sigmask(signal.SIG_UNBLOCK, ENDING)


def _processor_seconds():
    """With those of the programs that this process has called."""
    return sum(os.times()[:4])


def _run(index, folder, draft):
    registry = sys.modules["registry"]
    job, out, begin = registry.jobs[index], registry.Output(folder, draft), _processor_seconds()
    try:
        signal.signal(signal.SIGTERM, signal.default_int_handler)  # lets the job end the programs that it has called
        job.draw(out, *job.arguments)
        problem = None if out.saved else "it saved no picture"
    except KeyboardInterrupt:
        os._exit(1)
    except Exception:
        problem = traceback.format_exc()
    finally:
        signal.signal(signal.SIGTERM, signal.SIG_DFL)
    return out.saved, draft and out.asked_draft, _processor_seconds() - begin, problem


@contextlib.contextmanager
def drawing(jobs, folder, draft, count):
    """Gives each job as it ends, with its files, whether they are rough, its processor seconds, and what went wrong."""
    places = {id(job): index for index, job in enumerate(sys.modules["registry"].jobs)}
    with concurrent.futures.ProcessPoolExecutor(count, multiprocessing.get_context("fork"), _start) as pool:
        try:
            # The pool would wait for ever for a process whose start was interrupted.
            signal.pthread_sigmask(signal.SIG_BLOCK, ENDING)
            running = {pool.submit(_run, places[id(job)], folder, draft): job for job in jobs}
            signal.pthread_sigmask(signal.SIG_UNBLOCK, ENDING)
            yield ((running[future], future.result()) for future in concurrent.futures.as_completed(running))
        except BaseException:
            for worker in multiprocessing.active_children():
                worker.terminate()
            raise
