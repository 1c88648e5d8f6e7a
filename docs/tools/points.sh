#!/bin/sh
# Recolours the red 100 to gold, which is also visible on pink and orange cards: sh docs/tools/points.sh (needs ImageMagick).
cd "$(dirname "$0")/../../assets/icons" && convert hundred-points.webp -modulate 116,115,136 -quality 92 points.webp
