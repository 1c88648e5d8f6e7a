#!/bin/sh
# Turns the red 100 to gold, which also stands out on pink and orange cards: sh docs/tools/points.sh (needs ImageMagick).
cd "$(dirname "$0")/../../assets/icons" && convert hundred-points.webp -modulate 116,115,136 -quality 92 points.webp
