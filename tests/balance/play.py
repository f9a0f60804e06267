"""Runs the tests that measure: they play the real game."""
import os
import pathlib
import subprocess

ROOT = pathlib.Path(__file__).parents[2]


def build(program):
    subprocess.run(["bash", "-c", "source tools/build.sh; Build build " + program], cwd=ROOT, check=True)


def start(program, test, log, **environment):
    """In a process of its own; what it prints goes to the log."""
    with open(log, "w") as file:
        return subprocess.Popen([ROOT / "build" / program, "--gtest_filter=" + test], cwd=ROOT, stdout=file,
                                stderr=subprocess.STDOUT, env=dict(os.environ, **environment))


def print_table(columns, rows):
    print("| %s |\n|%s" % (" | ".join(columns), "---|" * len(columns)))
    for row in rows:
        print("| %s |" % " | ".join(str(cell) for cell in row))
