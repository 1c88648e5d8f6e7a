#!/usr/bin/env python3
"""Draws the badges of the ten divisions from the parts of the leagues' badges: python3 docs/tools/divisions.py (needs rsvg-convert, cwebp)."""
import os
import tempfile

from leagues import ASSETS, BRONZE, GOLD, SILVER, crown, gradient, leaves, star, wings, write

WHITE_GOLD = ('#FFFFFF', '#FFE58A', '#E89A24')
DIVISIONS = {
    # Each division: its metal, the field from top to bottom, the dark edge, and the number of stars.
    10: (BRONZE, ('#B6E86A', '#5DB53A', '#2B7A22'), '#6B3314', 0),
    9: (BRONZE, ('#6FE3D2', '#1FA8A0', '#0B6B74'), '#6B3314', 1),
    8: (BRONZE, ('#7ED9FF', '#2F86E8', '#1B4FB0'), '#6B3314', 2),
    7: (SILVER, ('#9DB4FF', '#4C63E8', '#2A2FA8'), '#4A5690', 0),
    6: (SILVER, ('#C9A6FF', '#8A4DF5', '#4A1FB0'), '#4A5690', 1),
    5: (SILVER, ('#FF9BE0', '#D63BB0', '#861278'), '#4A5690', 2),
    4: (GOLD, ('#FF9AA8', '#EB3560', '#9C1250'), '#9A4A0C', 0),
    3: (GOLD, ('#FFB27A', '#F0622A', '#A62A12'), '#9A4A0C', 1),
    2: (GOLD, ('#7A6BFF', '#3B2BC8', '#1D1463'), '#9A4A0C', 2),
    1: (WHITE_GOLD, ('#FFF3A0', '#FFB81F', '#E0700C'), '#8A3A0A', 3),
}
HEXAGON = 'M128 26L214 76V176L128 226L42 176V76Z'


def number(division):
    size, y = (112, 166) if division < 10 else (96, 160)
    text = f'x="128" y="{y}" text-anchor="middle" font-family="Lilita One" font-size="{size}"'
    return (f'<text {text} fill="{{ink}}" stroke="{{ink}}" stroke-width="17" stroke-linejoin="round" transform="translate(0 7)">{division}</text>'
            f'<text {text} fill="{{ink}}" stroke="{{ink}}" stroke-width="17" stroke-linejoin="round">{division}</text>'
            f'<text {text} fill="url(#digit)">{division}</text>')


def badge(division):
    metal, field, edge, count = DIVISIONS[division]
    back = leaves(6, 112, 122, 18, 18) if 2 <= division <= 4 else f'<g transform="translate(0 8)">{wings(1.06)}</g>' if division == 1 else ''
    rays = ''.join(f'<path d="M128 126L{x1} {y1}L{x2} {y2}Z" fill="#fff" opacity=".17"/>' for x1, y1, x2, y2 in
                   ((98, -40, 158, -40), (250, -20, 320, 40), (330, 100, 330, 170), (270, 260, 210, 310), (150, 330, 100, 330), (30, 310, -20, 250), (-70, 160, -70, 90), (-50, 20, 10, -30)))
    body = (back
            + f'<path d="{HEXAGON}" fill="{{edge}}" stroke="{{edge}}" stroke-width="36" stroke-linejoin="round" transform="translate(0 6)"/>'
            + f'<path d="{HEXAGON}" fill="url(#metal)" stroke="url(#metal)" stroke-width="26" stroke-linejoin="round"/>'
            + f'<path d="{HEXAGON}" fill="{{edge}}" stroke="{{edge}}" stroke-width="8" stroke-linejoin="round" transform="translate(128 126) scale(.92) translate(-128 -126)"/>'
            + f'<g transform="translate(128 126) scale(.9) translate(-128 -126)"><path d="{HEXAGON}" fill="url(#field)" stroke="url(#field)" stroke-width="4" stroke-linejoin="round"/>'
            + f'<g clip-path="url(#hexagon)">{rays}<path d="M20 0H236V92C176 120 80 120 20 92Z" fill="#fff" opacity=".2"/></g></g>'
            + '<path d="M40 92V76L112 33" fill="none" stroke="#fff" stroke-width="6" stroke-linecap="round" stroke-linejoin="round" opacity=".7"/>'
            + number(division)
            + ''.join(star(128 + (i - (count - 1) / 2) * 50, 222 - abs(i - (count - 1) / 2) * 14, 23, (i - (count - 1) / 2) * -12) for i in range(count))
            + (crown(128, 16, .92) if division == 1 else ''))
    view = '-34 -44 324 324' if division == 1 else '-18 -14 292 292' if division <= 4 else '0 0 256 256'
    svg = ('<svg xmlns="http://www.w3.org/2000/svg" viewBox="' + view + '"><defs>'
           + gradient('metal', (metal[0], metal[1], metal[2], metal[1])) + gradient('field', field) + gradient('star', ('#FFF9D0', '#FFD23C', '#FF9E1B'))
           + gradient('wing', ('#FFFFFF', '#FFF0D0', '#F2BE6A')) + gradient('digit', ('#FFFFFF', '#FFFFFF', '#E4E9FF'))
           + f'<clipPath id="hexagon"><path d="{HEXAGON}"/></clipPath></defs>{body}</svg>')
    return svg.replace('{edge}', edge).replace('{ink}', field[2])


def arrow(colors, ink, turn):
    """The result of a season."""
    way = 'M128 30L214 126H166V220H90V126H42Z'
    return ('<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 256 256"><defs>' + gradient('face', colors if turn == 0 else colors[::-1]) + '</defs>'
            f'<g transform="translate(0 6) rotate({turn} 128 125)"><path d="{way}" fill="{ink}" stroke="{ink}" stroke-width="44" stroke-linejoin="round"/></g><g transform="rotate({turn} 128 125)">'
            f'<path d="{way}" fill="#fff" stroke="#fff" stroke-width="32" stroke-linejoin="round"/><path d="{way}" fill="url(#face)" stroke="url(#face)" stroke-width="12" stroke-linejoin="round"/></g></svg>')


def save(svg, name, environment):
    write(svg, f'{ASSETS}/UI/ZomperSeasons/Badges', name, 320, environment)
    write(svg, f'{ASSETS}/large/UI/ZomperSeasons/Badges', name, 512, environment)


with tempfile.NamedTemporaryFile('w', suffix='.conf') as fonts:
    fonts.write(f'<fontconfig><dir>{os.path.abspath(ASSETS)}/fonts</dir><cachedir>{tempfile.gettempdir()}/division-fonts</cachedir></fontconfig>')
    fonts.flush()
    surroundings = {**os.environ, 'FONTCONFIG_FILE': fonts.name}
    for each in DIVISIONS:
        save(badge(each), f'Division{each}', surroundings)
    save(arrow(('#B5F57A', '#4CC934', '#23A514'), '#0E6B2A', 0), '../Up', surroundings)
    save(arrow(('#FF9AA8', '#F0385F', '#C9164A'), '#7A0E38', 180), '../Down', surroundings)
