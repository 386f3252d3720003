#!/usr/bin/env bash
# Puts the game's picture together from its art, in the forms in which systems want it. Needs Debian's imagemagick.
set -euo pipefail
cd "$(dirname "$0")"
art=../art
large=$(mktemp --suffix=.png)
convert -size 1024x1024 radial-gradient:'#8E6AF0'-'#24125E' \
  \( -size 1100x1100 radial-gradient:'#FFD27AC8'-'#FFD27A00' \) -geometry -38+60 -composite \
  \( $art/things/loading/sun.webp -resize 190x \) -geometry +770+110 -composite \
  \( $art/things/loading/planet.webp -resize 900x \) -geometry +62+560 -composite \
  \( $art/worlds/jurassic/longneck.webp -resize 620x \) -geometry +150+50 -composite \
  -alpha set \( -size 1024x1024 xc:none -draw 'roundrectangle 24,24 999,999 210,210' \) -compose DstIn -composite "$large"
# Windows may not show more than 8 bits a channel.
convert "$large" -depth 8 -define icon:auto-resize=256,128,64,48,32,24,16 tarvello.ico
convert "$large" -resize 512x512 -define webp:method=6 -quality 90 tarvello.webp
# Apple's form is a list of pictures with their names and lengths.
python3 - "$large" <<'PY'
import struct, subprocess, sys
parts = b""
for name, size in (("icp5", 32), ("ic07", 128), ("ic08", 256), ("ic09", 512)):
    picture = subprocess.run(["convert", sys.argv[1], "-resize", f"{size}x{size}", "-depth", "8", "-strip", "png:-"], check=True, capture_output=True).stdout
    parts += name.encode() + struct.pack(">I", len(picture) + 8) + picture
open("tarvello.icns", "wb").write(b"icns" + struct.pack(">I", len(parts) + 8) + parts)
PY
rm "$large"
