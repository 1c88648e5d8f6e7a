#!/usr/bin/env python3
"""Draws the path between the collection's levels, both completed and still to come: python3 docs/tools/Collection/draw.py (needs rsvg-convert, cwebp)."""
import os
import subprocess

FOLDER = os.path.join(os.path.dirname(os.path.abspath(__file__)), '../../../assets/UI/DiceCollection')
# The path from one level down to the next one on the other side.
WAY = 'M310 0C310 120 90 140 90 260'
LOOKS = {
    # For each path: the edge, the ground seen from above, its lighter middle, and the stones.
    'path': ('#2B2A8C', '#5A62D8', '#6C78EA', '#8C9BFF'),
    'path-done': ('#A8480F', '#FFB42E', '#FFD75A', '#FFF6C4'),
}


def point(t):
    a, b, c, d = (1 - t) ** 3, 3 * t * (1 - t) ** 2, 3 * t * t * (1 - t), t ** 3
    return 310 * (a + b) + 90 * (c + d), 120 * b + 140 * c + 260 * d


for name, (edge, ground, middle, stone) in LOOKS.items():
    stones = ''.join(
        f'<ellipse cx="{x:.0f}" cy="{y + 3:.0f}" rx="15" ry="11" fill="{edge}" opacity=".45"/><ellipse cx="{x:.0f}" cy="{y:.0f}" rx="15" ry="11" fill="{stone}"/>'
        for x, y in (point(t) for t in (.3, .42, .58, .7)))
    svg = (f'<svg xmlns="http://www.w3.org/2000/svg" width="400" height="260" viewBox="0 0 400 260"><g fill="none">'
           f'<path d="{WAY}" stroke="{edge}" stroke-width="74"/><path d="{WAY}" stroke="{ground}" stroke-width="58"/><path d="{WAY}" stroke="{middle}" stroke-width="34"/></g>{stones}</svg>')
    png = subprocess.run(['rsvg-convert'], input=svg.encode(), stdout=subprocess.PIPE, check=True).stdout
    subprocess.run(['cwebp', '-quiet', '-q', '90', '-alpha_q', '95', '-m', '6', '-o', f'{FOLDER}/{name}.webp', '--', '-'], input=png, check=True)
