#!/usr/bin/env python3
"""Draws the shop's gem packs, each larger than the one before: python3 docs/tools/gems.py (needs rsvg-convert, cwebp, dwebp)."""
import base64
import math
import os
import random
import subprocess

ICONS = os.path.join(os.path.dirname(__file__), '../../assets/icons')
SIZE = 384
GOLD = ('#FFE36B', '#FFC02E', '#EE8A2B')
SILVER = ('#FFFFFF', '#D5DCF0', '#98A2CE')
CHESTS = {'silver': ('#8FC6FF', '#4E86F0', '#3553B8', SILVER), 'gold': ('#FF8A9A', '#E8305A', '#9C1C5C', GOLD), 'royal': ('#C79BFF', '#8646F0', '#4F22A8', GOLD)}


def gradient(name, colors):
    stops = ''.join(f'<stop offset="{i / (len(colors) - 1)}" stop-color="{c}"/>' for i, c in enumerate(colors))
    return f'<linearGradient id="{name}" x1="0" y1="0" x2="0" y2="1">{stops}</linearGradient>'


def picture(name):
    png = subprocess.run(['dwebp', '-quiet', f'{ICONS}/{name}.webp', '-o', '-'], stdout=subprocess.PIPE, check=True).stdout
    return 'data:image/png;base64,' + base64.b64encode(png).decode()


def gem(x, y, size, turn=0.0):
    """A gem around a point, with its shadow on those behind it."""
    return (f'<g transform="translate({x:.1f} {y:.1f}) rotate({turn:.0f}) scale({size / 128:.3f})">'
            '<use href="#gem" x="-64" y="-58" filter="url(#dark)" opacity=".35"/><use href="#gem" x="-64" y="-64"/></g>')


def heap(rows, x, y, size, step, seed):
    """Rows of gems, drawn from top to bottom, so that each row covers part of the one behind it."""
    chance = random.Random(seed)
    drawn = ''
    for row, count in enumerate(rows):
        for i in range(count):
            at = x + (i - (count - 1) / 2) * size * 0.62
            drawn += gem(at + chance.uniform(-2, 2), y + row * step, size * chance.uniform(0.94, 1.08), chance.uniform(-24, 24))
    return drawn


def chest(look, inside, front=''):
    light, middle, dark, metal = CHESTS[look]
    defs = gradient('lid', (light, middle, middle)) + gradient('body', (middle, dark)) + gradient('metal', metal) + gradient('in', ('#2C1038', '#5A2450'))
    bands = ''.join(f'<rect x="{x}" y="66" width="13" height="46" rx="4" fill="url(#metal)"/>' for x in (22, 93))
    return defs, (
        '<path d="M12 64 17 24C18 12 28 5 40 5h48c12 0 22 7 23 19l5 40z" fill="url(#lid)"/>'
        '<path d="M20 64 25 27c1-8 7-13 16-13h46c9 0 15 5 16 13l5 37z" fill="url(#in)"/><ellipse cx="64" cy="44" rx="50" ry="32" fill="url(#glow)"/>'
        + inside +
        '<rect x="12" y="64" width="104" height="50" rx="11" fill="url(#body)"/><rect x="12" y="64" width="104" height="14" fill="#000" opacity=".16"/>' + bands +
        '<rect x="8" y="62" width="112" height="11" rx="5" fill="url(#metal)"/><rect x="50" y="64" width="28" height="31" rx="8" fill="#5A2450" opacity=".28"/>'
        '<rect x="50" y="61" width="28" height="31" rx="8" fill="url(#metal)"/><circle cx="64" cy="73" r="5" fill="#5C2A3C"/><path d="M61.500 75h5l2 10h-9z" fill="#5C2A3C"/>' + front)


def pouch(inside):
    defs = gradient('bag', ('#FF8FC2', '#E8307F', '#A3165F')) + gradient('metal', GOLD)
    return defs, (
        '<path d="M30 50C22 38 30 30 40 32l48 0c10-2 18 6 10 18z" fill="#7A0F48"/>' + inside +
        '<path d="M32 52c-18 16-26 34-20 50 5 13 24 18 52 18s47-5 52-18c6-16-2-34-20-50z" fill="url(#bag)"/>'
        '<path d="M28 48c10 6 62 6 72 0 5 3 5 10 0 13-12 6-60 6-72 0-5-3-5-10 0-13z" fill="url(#metal)"/>'
        '<path d="M26 78c-5 8-7 16-5 22" stroke="#fff" stroke-width="7" stroke-linecap="round" fill="none" opacity=".45"/>'
        + gem(64, 90, 40))


def star(x, y, r):
    points = ' '.join(f'{x + (r if k % 2 == 0 else r * .34) * math.sin(k * math.pi / 4):.1f},{y - (r if k % 2 == 0 else r * .34) * math.cos(k * math.pi / 4):.1f}' for k in range(8))
    return f'<polygon points="{points}" fill="#FFF6C9" stroke="#FFF6C9" stroke-width="2" stroke-linejoin="round"/>'


def draw(name, scale, defs, body):
    """Places a pack in the middle of the lower edge, in a size that matches its value."""
    text = (f'<svg xmlns="http://www.w3.org/2000/svg" xmlns:xlink="http://www.w3.org/1999/xlink" viewBox="0 0 128 128" width="{SIZE}" height="{SIZE}"><defs>'
            f'<image id="gem" width="128" height="128" xlink:href="{GEM}"/>'
            '<filter id="dark"><feColorMatrix values="0 0 0 0 .07  0 0 0 0 .1  0 0 0 0 .4  0 0 0 1 0"/></filter>'
            '<radialGradient id="glow"><stop offset="0" stop-color="#B8F4FF"/><stop offset="1" stop-color="#3BC3FF" stop-opacity="0"/></radialGradient>'
            f'{defs}</defs><g transform="translate({64 - 64 * scale} {124 - 122 * scale}) scale({scale})">{body}</g></svg>')
    png = subprocess.run(['rsvg-convert', '-w', str(SIZE), '-h', str(SIZE)], input=text.encode(), stdout=subprocess.PIPE, check=True).stdout
    subprocess.run(['cwebp', '-quiet', '-q', '90', '-alpha_q', '95', '-m', '6', '-o', f'{ICONS}/{name}.webp', '--', '-'], input=png, check=True)


GEM = picture('gem')
draw('gems-1', 0.86, '', gem(40, 84, 62, -14) + gem(90, 86, 58, 16) + gem(64, 66, 72))
draw('gems-2', 0.94, '', heap([1, 2, 3], 64, 50, 56, 23, 3))
draw('gems-3', 0.96, *pouch(heap([2, 3], 64, 24, 38, 14, 5)))
draw('gems-4', 0.94, *chest('silver', heap([3, 4], 64, 40, 34, 13, 2)))
draw('gems-5', 0.96, *chest('gold', heap([2, 4, 4], 64, 26, 36, 14, 4), gem(16, 106, 34, -20) + gem(36, 114, 28, 12) + gem(110, 108, 36, 18)))
draw('gems-6', 0.94, *chest(
    'royal', heap([2, 4, 5, 5], 64, 12, 36, 14, 8),
    gem(8, 92, 32, -24) + gem(120, 92, 34, 22) + gem(20, 110, 38, -8) + gem(106, 110, 38, 10) + gem(44, 118, 30, 14) + gem(84, 118, 30, -10)
    + star(10, 14, 12) + star(118, 22, 10)))
