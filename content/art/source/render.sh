#!/bin/sh
# Paints all sets again, or only the named ones: render.sh [NAME...] [--keep] (sets/NAME.js)
cd "$(dirname "$0")" && exec node tools/render.mjs "$@"
