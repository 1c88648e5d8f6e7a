#!/usr/bin/env python3
"""Draws the badges of the leagues and the frames for their players' avatars: python3 docs/tools/leagues.py (needs rsvg-convert, cwebp, dwebp)."""
import base64
import math
import os
import subprocess

ASSETS = os.environ.get('ASSETS') or os.path.join(os.path.dirname(__file__), '../../assets')
BRONZE = ('#FFD3A8', '#E08A4B', '#9C4F22')
SILVER = ('#FFFFFF', '#C9D4F0', '#8794C4')
GOLD = ('#FFF0A0', '#FFC02E', '#D9771C')
FAMILIES = {
    # For each family: its metal, the field's colours from top to bottom, the dark edge, and the picture on it.
    'Beginner': (BRONZE, ('#7ED9FF', '#2F86E8', '#1B4FB0'), '#6B3314', 'die'),
    'Rookie': (SILVER, ('#A6F08A', '#35B875', '#0E7A5E'), '#4A5690', 'rocket'),
    'Pro': (GOLD, ('#FF9AA8', '#EB3560', '#9C1250'), '#9A4A0C', 'fire'),
    'Genius': (GOLD, ('#D3B4FF', '#8A4DF5', '#4A1FB0'), '#9A4A0C', 'gem'),
    'Champion': (GOLD, ('#7ED0FF', '#3A6BF0', '#2B1F9C'), '#9A4A0C', 'trophy'),
}
TIERS = [('Beginner1', 1), ('Beginner2', 2), ('Beginner3', 3), ('Rookie1', 1), ('Rookie2', 2), ('Rookie3', 3), ('Pro1', 1), ('Pro2', 2), ('Pro3', 3),
         ('Genius', 1), ('Genius2', 2), ('Genius3', 3), ('Champion', 0)]
SHIELD = 'M128 34C150 50 178 56 206 54C212 120 196 184 128 224C60 184 44 120 50 54C78 56 106 50 128 34Z'
LEAF = 'M0 0C10 -14 10 -34 0 -50C-10 -34 -10 -14 0 0Z'


def gradient(name, colors, way='x1="0" y1="0" x2="0" y2="1"'):
    stops = ''.join(f'<stop offset="{i / (len(colors) - 1)}" stop-color="{c}"/>' for i, c in enumerate(colors))
    return f'<linearGradient id="{name}" {way}>{stops}</linearGradient>'


def picture(name):
    png = subprocess.run(['dwebp', '-quiet', f'{ASSETS}/icons/{name}.webp', '-o', '-'], stdout=subprocess.PIPE, check=True).stdout
    return 'data:image/png;base64,' + base64.b64encode(png).decode()


def star(x, y, r, turn=0.0):
    """A star with rounded tips, lit from above."""
    points = ' '.join(f'{x + (r if k % 2 == 0 else r * .5) * math.sin(k * math.pi / 5):.1f},{y - (r if k % 2 == 0 else r * .5) * math.cos(k * math.pi / 5):.1f}' for k in range(10))
    return (f'<g transform="rotate({turn} {x} {y})"><polygon points="{points}" fill="{{edge}}" stroke="{{edge}}" stroke-width="{r * .62:.1f}" stroke-linejoin="round"/>'
            f'<polygon points="{points}" fill="url(#star)" stroke="url(#star)" stroke-width="{r * .2:.1f}" stroke-linejoin="round"/></g>')


def stars(count, x, y, r, step):
    """A curved row of stars with the middle ones lower, as on a ribbon."""
    return ''.join(star(x + (i - (count - 1) / 2) * step, y - abs(i - (count - 1) / 2) * r * .32, r, (i - (count - 1) / 2) * -10) for i in range(count))


def leaves(count, radius, y=128, first=16, step=19, size=1.0):
    """Laurel branches that grow up on both sides."""
    branch = ''
    for i in range(count):
        angle = first + i * step
        x, down = 128 + radius * math.sin(math.radians(angle)), y + radius * math.cos(math.radians(angle))
        for tilt in (26, -16):
            branch += f'<path d="{LEAF}" transform="translate({x:.1f} {down:.1f}) rotate({90 - angle + tilt:.1f}) scale({size})" fill="url(#metal)" stroke="{{edge}}" stroke-width="4" stroke-linejoin="round"/>'
    return branch + f'<g transform="translate(256 0) scale(-1 1)">{branch}</g>'


def wings(spread=1.0):
    feathers = ''
    for i, (length, angle) in enumerate(((98, -62), (90, -80), (76, -98), (58, -118))):
        feathers += f'<path d="M0 0C{length * .3:.0f} -22 {length * .8:.0f} -20 {length} -4C{length * .8:.0f} 12 {length * .3:.0f} 16 0 14Z" transform="rotate({-angle - 90})" fill="url(#wing)" stroke="{{edge}}" stroke-width="4" stroke-linejoin="round"/>'
    wing = f'<g transform="translate(186 122) scale({spread})">{feathers}</g>'
    return wing + f'<g transform="translate(256 0) scale(-1 1)">{wing}</g>'


def crown(x, y, scale):
    return (f'<g transform="translate({x} {y}) scale({scale})"><path d="M-44 20L-54 -22L-26 -4L0 -36L26 -4L54 -22L44 20Z" fill="url(#metal)" stroke="{{edge}}" stroke-width="6" stroke-linejoin="round"/>'
            '<rect x="-46" y="14" width="92" height="15" rx="7" fill="url(#metal)" stroke="{edge}" stroke-width="5"/>'
            '<circle cx="0" cy="-36" r="8" fill="#FF5C8A" stroke="{edge}" stroke-width="4"/><circle cx="-54" cy="-22" r="7" fill="#5FC4FF" stroke="{edge}" stroke-width="4"/><circle cx="54" cy="-22" r="7" fill="#5FC4FF" stroke="{edge}" stroke-width="4"/>'
            '<path d="M-34 16L-39 -6" stroke="#fff" stroke-width="5" stroke-linecap="round" opacity=".6"/></g>')


def badge(family, count):
    metal, field, edge, icon = FAMILIES[family]
    back = {'Rookie': '', 'Pro': leaves(6, 108, 118), 'Genius': wings(), 'Champion': wings(1.08)}.get(family, '')
    body = (back +
            f'<path d="{SHIELD}" fill="{{edge}}" stroke="{{edge}}" stroke-width="24" stroke-linejoin="round" transform="translate(0 5)"/>'
            f'<path d="{SHIELD}" fill="url(#metal)" stroke="url(#metal)" stroke-width="16" stroke-linejoin="round"/>'
            f'<path d="{SHIELD}" fill="{{edge}}" transform="translate(128 128) scale(.9) translate(-128 -127)"/>'
            f'<g transform="translate(128 128) scale(.86) translate(-128 -127)"><path d="{SHIELD}" fill="url(#field)"/><g clip-path="url(#shield)">'
            + ''.join(f'<path d="M128 122L{128 + 190 * math.sin(a):.0f} {122 - 190 * math.cos(a):.0f}L{128 + 190 * math.sin(a + .22):.0f} {122 - 190 * math.cos(a + .22):.0f}Z" fill="#fff" opacity=".16"/>' for a in (k * math.pi / 6 for k in range(12)))
            + '<path d="M40 30H216V92C170 116 86 116 40 92Z" fill="#fff" opacity=".2"/></g></g>'
            f'<use href="#icon" x="{128 - 48}" y="{72 if count else 74}" filter="url(#dark)" opacity=".4" transform="translate(0 6)"/><use href="#icon" x="{128 - 48}" y="{72 if count else 74}"/>'
            + (stars(count, 128, 204, 21, 46) if count else crown(128, 26, .86)))
    view = {'Pro': '-14 -8 284 284', 'Genius': '-24 -14 304 304', 'Champion': '-30 -36 316 316'}.get(family, '4 6 248 248')
    return finish(family, body, '<clipPath id="shield"><path d="' + SHIELD + '"/></clipPath>', view)


def frame(family, count):
    """A ring for a round avatar: its hole is 180 of 320 wide."""
    metal, field, edge, _ = FAMILIES[family]
    back = {'Pro': leaves(6, 108, 128, 22, 18, .6), 'Genius': f'<g transform="translate(0 24)">{wings(.98)}</g>', 'Champion': f'<g transform="translate(0 24)">{wings(1.02)}</g>'}.get(family, '')
    ring = (f'<circle cx="128" cy="131" r="98" fill="none" stroke="{{edge}}" stroke-width="26"/><circle cx="128" cy="128" r="98" fill="none" stroke="url(#metal)" stroke-width="20"/>'
            '<circle cx="128" cy="128" r="98" fill="none" stroke="url(#field)" stroke-width="9"/>'
            '<path d="M52 74A94 94 0 0 1 112 33" fill="none" stroke="#fff" stroke-width="5" stroke-linecap="round" opacity=".75"/>')
    return finish(family, hole(back) + ring + (stars(count, 128, 228, 22, 48) if count else crown(128, 22, .8)), '', '-32 -32 320 320')


def hole(drawn):
    return f'<g mask="url(#outside)">{drawn}</g>' if drawn else ''


def finish(family, body, defs, view):
    metal, field, edge, icon = FAMILIES[family]
    return ('<svg xmlns="http://www.w3.org/2000/svg" xmlns:xlink="http://www.w3.org/1999/xlink" viewBox="' + view + '"><defs>'
            + gradient('metal', (metal[0], metal[1], metal[2], metal[1])) + gradient('field', field) + gradient('star', ('#FFF9D0', '#FFD23C', '#FF9E1B')) + gradient('wing', ('#FFFFFF', '#E4DAFF', '#B39BF0'))
            + f'<image id="icon" width="96" height="96" xlink:href="{picture(icon)}"/>'
            '<filter id="dark"><feColorMatrix values="0 0 0 0 .07  0 0 0 0 .04  0 0 0 0 .25  0 0 0 1 0"/></filter>'
            '<mask id="outside" maskUnits="userSpaceOnUse" x="-32" y="-32" width="320" height="320"><rect x="-32" y="-32" width="320" height="320" fill="#fff"/><circle cx="128" cy="128" r="92" fill="#000"/></mask>'
            f'{defs}</defs>{body.replace("{edge}", edge)}</svg>')


def save(svg, folder, name, size):
    """Also writes the larger version for screens that show the picture large."""
    write(svg, f'{ASSETS}/UI/Leagues/{folder}', name, size)
    write(svg, f'{ASSETS}/large/UI/Leagues/{folder}', name, 512)


def write(svg, folder, name, size, environment=None):
    os.makedirs(folder, exist_ok=True)
    png = subprocess.run(['rsvg-convert', '-w', str(size), '-h', str(size)], input=svg.encode(), stdout=subprocess.PIPE, env=environment, check=True).stdout
    subprocess.run(['cwebp', '-quiet', '-q', '90', '-alpha_q', '95', '-m', '6', '-o', f'{folder}/{name}.webp', '--', '-'], input=png, check=True)


if __name__ == '__main__':
    for tier, count in TIERS:
        family = tier.rstrip('123')
        save(badge(family, count), 'Badges', tier, 320)
        save(frame(family, count), 'ProfileFrames', tier, 256)
