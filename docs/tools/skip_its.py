#!/usr/bin/env python3
"""Draws a Skip-It and the packs of them in the shop: python3 docs/tools/skip_its.py (needs rsvg-convert, cwebp)."""
import os
import subprocess

ICONS = os.path.join(os.path.dirname(__file__), '../../assets/icons')
DEFS = (
    '<linearGradient id="rim" x1="0" y1="0" x2="0" y2="1"><stop offset="0" stop-color="#FFF08A"/><stop offset=".5" stop-color="#FFC02E"/><stop offset="1" stop-color="#EE8A2B"/></linearGradient>'
    '<linearGradient id="face" x1="0" y1="0" x2="0" y2="1"><stop offset="0" stop-color="#FF8AC4"/><stop offset="1" stop-color="#D4246F"/></linearGradient>'
    '<filter id="soft" x="-50%" y="-50%" width="200%" height="200%"><feGaussianBlur stdDeviation="2"/></filter>')

# Two arrows pointing forward, on a token with a thick edge.
ARROWS = '<path d="M35 42v40c0 3 3 4 5 3l24-20c2-1 2-4 0-5L40 39c-2-1-5 0-5 3zM67 42v40c0 3 3 4 5 3l24-20c2-1 2-4 0-5L72 39c-2-1-5 0-5 3z"'
TOKEN = (
    '<circle cx="64" cy="70" r="55" fill="#A8480F"/><circle cx="64" cy="61" r="55" fill="url(#rim)"/><circle cx="64" cy="63" r="43" fill="#A3165F"/><circle cx="64" cy="61" r="43" fill="url(#face)"/>'
    f'{ARROWS} fill="#8E1250" transform="translate(0 4)"/>{ARROWS} fill="#fff"/>'
    '<path d="M18 48c5-16 17-28 33-32" stroke="#fff" stroke-width="5" stroke-linecap="round" fill="none" opacity=".8" filter="url(#soft)"/>')


def token(x, y, size, turn=0):
    return (f'<g transform="translate({x} {y}) rotate({turn}) scale({size / 128:.3f}) translate(-64 -64)"><circle cx="64" cy="74" r="56" fill="#1B0F4D" opacity=".3" filter="url(#soft)"/>'
            '<use href="#token"/></g>')


def draw(name, body):
    text = f'<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 128 128"><defs>{DEFS}<g id="token">{TOKEN}</g></defs>{body}</svg>'
    for folder, size in ((ICONS, '256'), (f'{ICONS}/../large/icons', '512')):
        png = subprocess.run(['rsvg-convert', '-w', size, '-h', size], input=text.encode(), stdout=subprocess.PIPE, check=True).stdout
        subprocess.run(['cwebp', '-quiet', '-q', '90', '-alpha_q', '95', '-m', '6', '-o', f'{folder}/{name}.webp', '--', '-'], input=png, check=True)


draw('skip-it', '<use href="#token"/>')
draw('skip-its-1', token(42, 74, 70, -14) + token(84, 66, 82, 10))
draw('skip-its-2', token(36, 46, 56, -18) + token(92, 44, 56, 16) + token(64, 36, 62) + token(30, 86, 62, -12) + token(98, 86, 62, 14) + token(64, 82, 78, 4))
draw('skip-its-3', ''.join(token(x, y, 48, turn) for x, y, turn in (
    (64, 24, 4), (40, 36, -16), (88, 36, 18), (24, 60, -20), (104, 60, 20), (64, 46, -6), (44, 66, 10), (84, 66, -10), (20, 92, -14), (108, 92, 14), (64, 78, 6),
    (42, 98, -8), (86, 98, 10))) + token(64, 98, 58, -4))
