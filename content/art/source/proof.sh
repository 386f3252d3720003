#!/bin/sh
# Puts a world together from its finished files, as the game does: proof.sh EON [OUT.png] [--wide] [--young] [--owned=N] [--at=SECONDS] [--bare] [--crop=X,Y,W,H]
cd "$(dirname "$0")" && exec node tools/proof.mjs "$OLDPWD" "$@"
