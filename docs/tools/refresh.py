#!/usr/bin/env python3
"""Draws assets/icons/refresh.webp: two arrows that follow each other. Needs rsvg-convert and ImageMagick."""
import math, subprocess
RADIUS, MIDDLE = 38, 64

def place(angle):
    return MIDDLE + RADIUS * math.cos(math.radians(angle)), MIDDLE + RADIUS * math.sin(math.radians(angle))

def arrow(start):
    (x0, y0), (x1, y1), (x, y) = place(start), place(start + 96), place(start + 98)
    return (f'<path d="M{x0:.2f} {y0:.2f}A{RADIUS} {RADIUS} 0 0 1 {x1:.2f} {y1:.2f}" fill="none" stroke="#3A78F5" stroke-width="18" stroke-linecap="round"/>'
            f'<path transform="translate({x:.2f} {y:.2f}) rotate({start + 200})" d="M0 -24L32 0L0 24Z" fill="#3A78F5" stroke="#3A78F5" stroke-width="6" stroke-linejoin="round"/>')

svg = f'<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 128 128">{arrow(-165)}{arrow(15)}</svg>'
png = subprocess.run(['rsvg-convert', '-w', '256', '-h', '256'], input=svg.encode(), stdout=subprocess.PIPE, check=True).stdout
subprocess.run(['convert', 'png:-', '-quality', '90', 'assets/icons/refresh.webp'], input=png, check=True)
