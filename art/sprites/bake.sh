#!/bin/bash
# Photographs the models that sprites show into baked/: all of them, or those named (see bake/pictures.py).
cd "$(dirname "$0")"
all='bosses gadgets hero login parcels weapons world-1 world-2 world-3 world-4 world-5 world-6'
blender -b -noaudio --python-use-system-env --python-exit-code 1 --python bake/pictures.py -- ${@:-$all} |
    grep -E 'Error|Saved'
