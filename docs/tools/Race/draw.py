#!/usr/bin/env python3
"""Draws the race: the sky, its balloons and the finish: python3 docs/tools/Race/draw.py (needs rsvg-convert and cwebp)."""
import math
import os
import subprocess

FOLDER = os.path.join(os.path.dirname(__file__), '../../../assets/race')

# The light, middle and dark colours of each balloon's two fabrics, then the colour of the outline. The first balloon is the player's.
BALLOONS = [
    (('#FFF6B8', '#FFD23A', '#F09A12'), ('#FFB0A0', '#FF5A4A', '#C9263B'), '#7A2410'),
    (('#D8F1FF', '#6CC4FF', '#2E7FE8'), ('#FFFFFF', '#E6F1FF', '#A9C4F2'), '#1B3F9C'),
    (('#E4FFC9', '#8BE04E', '#2F9E38'), ('#FFFBD6', '#FFE98A', '#E0B63A'), '#17602C'),
    (('#F0DFFF', '#B07BFF', '#6D35D6'), ('#FFD9F3', '#FF9BDA', '#D24CA8'), '#3D1691'),
    (('#FFE0EC', '#FF7FB2', '#D93A7F'), ('#FFF2E0', '#FFC48A', '#E68436'), '#8E1250'),
]


def gradient(name, colors, kind='linear', more='x1="0" y1="0" x2="0" y2="1"'):
    stops = ''.join(f'<stop offset="{i / (len(colors) - 1):.3f}" stop-color="{c}"/>' for i, c in enumerate(colors))
    return f'<{kind}Gradient id="{name}" {more}>{stops}</{kind}Gradient>'


def write(name, width, height, body, quality=90, scale=1.0):
    svg = f'<svg xmlns="http://www.w3.org/2000/svg" width="{round(width * scale)}" height="{round(height * scale)}" viewBox="0 0 {width} {height}">{body}</svg>'
    png = f'/tmp/race-{name}.png'
    subprocess.run(['rsvg-convert', '-o', png], input=svg.encode(), check=True)
    subprocess.run(['cwebp', '-quiet', '-q', str(quality), '-alpha_q', '95', png, '-o', f'{FOLDER}/{name}.webp'], check=True)
    os.remove(png)


def gore(left, right):
    """A strip of the envelope between two longitudes, from -1 to 1. The strips meet at the top, and run together at the mouth."""
    def side(at):
        x, mouth = 150 + 136 * at, 150 + 40 * at
        return x, mouth

    (l, lm), (r, rm) = side(left), side(right)
    return (f'M150 10 C{150 + (l - 150) * .62:.1f} 10 {l:.1f} 66 {l:.1f} 138 C{l:.1f} 208 {lm - (150 - lm) * .5:.1f} 248 {lm:.1f} 296 '
            f'L{rm:.1f} 296 C{rm + (rm - 150) * .5:.1f} 248 {r:.1f} 208 {r:.1f} 138 C{r:.1f} 66 {150 + (r - 150) * .62:.1f} 10 150 10Z')


def balloon(number, first, second, ink):
    defs = gradient('a', first) + gradient('b', second) + gradient('straw', ('#F5C07A', '#B86B2A')) + (
        '<radialGradient id="light" cx=".34" cy=".24" r=".75"><stop offset="0" stop-color="#FFF" stop-opacity=".62"/>'
        '<stop offset=".45" stop-color="#FFF" stop-opacity=".08"/><stop offset="1" stop-color="#1B0F4D" stop-opacity=".3"/></radialGradient>')
    edges = [math.sin(math.radians(-90 + 180 * i / 7)) for i in range(8)]
    cloth = ''.join(f'<path d="{gore(edges[i], edges[i + 1])}" fill="url(#{"a" if i % 2 == 0 else "b"})"/>' for i in range(7))
    whole = gore(-1, 1)
    ropes = ''.join(f'<path d="M{150 + 36 * s} 304 L{150 + 30 * s} 352" stroke="{ink}" stroke-width="5"/>' for s in (-1, -.34, .34, 1))
    weave = ''.join(f'<path d="M118 {y}h64" stroke="#8A4A1A" stroke-width="3" opacity=".55"/>' for y in (368, 380))
    write(f'balloon-{number}', 300, 410, f'''<defs>{defs}</defs>
<path d="{whole}" fill="none" stroke="{ink}" stroke-width="14" stroke-linejoin="round"/>{cloth}<path d="{whole}" fill="url(#light)"/>
<path d="M104 292h92l-6 16h-80z" fill="{ink}"/>{ropes}
<path d="M112 350h76l-7 42q-1 8-10 8h-42q-9 0-10-8z" fill="url(#straw)" stroke="{ink}" stroke-width="7" stroke-linejoin="round"/>{weave}
<rect x="106" y="344" width="88" height="15" rx="7" fill="#FFD89A" stroke="{ink}" stroke-width="6"/>''', scale=1.3)


def puff(x, y, size, color='#FFF', opacity=1):
    """A cloud with a flat bottom."""
    parts = ((-1.5, -.28, .42), (-.85, -.62, .62), (0, -.86, .86), (.9, -.55, .62), (1.55, -.26, .4))
    circles = ''.join(f'<circle cx="{x + dx * size:.0f}" cy="{y + dy * size:.0f}" r="{r * size:.0f}"/>' for dx, dy, r in parts)
    foot = f'<rect x="{x - 1.9 * size:.0f}" y="{y - .55 * size:.0f}" width="{3.8 * size:.0f}" height="{.69 * size:.0f}" rx="{.34 * size:.0f}"/>'
    return f'<g fill="{color}" opacity="{opacity}">{circles}{foot}</g>'


def tree(x, y, size):
    return (f'<rect x="{x - size * .1}" y="{y - size * .5}" width="{size * .2}" height="{size * .5}" fill="#8A5A2E"/>'
            f'<circle cx="{x}" cy="{y - size * .85}" r="{size * .5}" fill="#2E9B4A"/><circle cx="{x - size * .14}" cy="{y - size * .98}" r="{size * .3}" fill="#56C75E"/>')


def sky():
    clouds = ''.join(puff(*c) for c in (
        (130, 250, 62, '#FFF', .5), (840, 190, 78, '#FFF', .45), (500, 420, 54, '#FFF', .38), (880, 640, 84, '#FFF', .55), (90, 700, 70, '#FFF', .5),
        (480, 860, 60, '#FFF', .45)))
    stars = ''.join(f'<circle cx="{(i * 197) % 940}" cy="{(i * 61) % 170 + 8}" r="{2 + i % 3}" fill="#FFF" opacity="{.35 + .1 * (i % 5)}"/>' for i in range(34))
    trees = ''.join(tree(*t) for t in ((70, 996, 60), (124, 1010, 46), (690, 990, 52), (864, 1000, 66), (812, 1014, 44), (330, 1030, 40)))
    write('sky', 940, 1100, f'''<defs>{gradient('s', ('#3A2BC4', '#3F6BF2', '#53AEFF', '#A5E4FF', '#FFE9C4'))}{gradient('h1', ('#8EE06A', '#3EAE52'))}
{gradient('h2', ('#6ACB62', '#2B8F4C'))}{gradient('h3', ('#9FD8E8', '#6FB9C9'))}</defs><rect width="940" height="1100" fill="url(#s)"/>{stars}
<circle cx="740" cy="960" r="74" fill="#FFF6CF"/><circle cx="740" cy="960" r="120" fill="#FFF6CF" opacity=".35"/>{clouds}
<path d="M0 980 Q120 880 260 950 T520 930 T760 950 T940 900 V1100 H0Z" fill="url(#h3)"/>
<path d="M0 1000 Q200 920 420 1000 T940 970 V1100 H0Z" fill="url(#h2)"/>{trees}<path d="M0 1040 Q240 980 500 1040 T940 1024 V1100 H0Z" fill="url(#h1)"/>''', 88)


def finish():
    """A checkered ribbon, as wide as the sky."""
    size, rows = 26, 2
    squares = ''.join(
        f'<rect x="{i * size}" y="{12 + r * size}" width="{size}" height="{size}" fill="{"#FFF" if (i + r) % 2 else "#2D1B69"}"/>' for i in range(37) for r in range(rows))
    write('finish', 940, 76, f'''<defs>{gradient('e', ('#FFE552', '#FFA31A'))}</defs><rect y="0" width="940" height="76" fill="url(#e)"/>{squares}
<rect y="12" width="940" height="10" fill="#FFF" opacity=".25"/>''')


os.makedirs(FOLDER, exist_ok=True)
for index, colors in enumerate(BALLOONS):
    balloon(index + 1, *colors)
sky()
finish()
