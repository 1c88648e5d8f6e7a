#!/usr/bin/env python3
"""Draws the piggy banks, hungry and full, and the pieces they break into: python3 docs/tools/PiggyBank/draw.py (needs rsvg-convert, cwebp, dwebp)."""
import base64
import math
import os
import subprocess

ASSETS = os.path.join(os.path.dirname(__file__), '../../../assets')
FOLDER = f'{ASSETS}/piggy'
GOLD = ('#FFF0A0', '#FFC02E', '#D9771C')

# Colours from light to dark, then those of the shaded parts, the inside, and the cheeks.
BANKS = {
    1: ('#FFD5E6', '#FF8DB8', '#DB4A8C', '#B93A77', '#7D1F50', '#FF4F8A'),
    2: ('#D6FFF4', '#4FDCC8', '#1193A6', '#0B7389', '#064A5E', '#FF9BB5'),
    3: ('#FFF3B0', '#FFC22E', '#DE7A17', '#B85A10', '#7A3608', '#FF6A3D'),
}


def stops(colors):
    return ''.join(f'<stop offset="{i / (len(colors) - 1)}" stop-color="{c}"/>' for i, c in enumerate(colors))


def down(name, colors):
    return f'<linearGradient id="{name}" x1="0" y1="0" x2="0" y2="1">{stops(colors)}</linearGradient>'


def ball(name, colors):
    return f'<radialGradient id="{name}" cx=".38" cy=".22" r=".9">{stops(colors)}</radialGradient>'


def gem(x, y, size, turn):
    return f'<g transform="translate({x} {y}) rotate({turn}) scale({size / 128:.3f})"><use href="#gem" x="-64" y="-64"/></g>'


def star(x, y, r, color='#fff'):
    points = ' '.join(
        f'{x + (r if k % 2 == 0 else r * .34) * math.sin(k * math.pi / 4):.1f},{y - (r if k % 2 == 0 else r * .34) * math.cos(k * math.pi / 4):.1f}' for k in range(8))
    return f'<polygon points="{points}" fill="{color}"/>'


def marks(tier):
    """Distinguishes the banks by more than their colour: dots on the second one, stars on the third."""
    if tier == 2:
        return ''.join(f'<circle cx="{x}" cy="{y}" r="{r}" fill="#fff" opacity=".42"/>' for x, y, r in ((26, 72, 5), (38, 92, 6), (45, 66, 4.5), (58, 84, 5), (61, 102, 4), (24, 92, 3.5)))
    if tier == 3:
        return ''.join(star(x, y, r, '#FFFBE0') for x, y, r in ((30, 78, 8), (48, 94, 9), (56, 70, 6), (28, 98, 5)))
    return ''


def crown():
    return ('<g transform="translate(88 30) rotate(16)"><path d="M-15 10-19-9l10 7L0-15 9-2l10-7-4 19z" fill="url(#metal)" stroke="#B9550A" stroke-width="1.500" stroke-linejoin="round"/>'
            '<circle cy="3" r="3.500" fill="#FF4F8A"/><circle cx="-9" cy="4" r="2.300" fill="#3BC3FF"/><circle cx="9" cy="4" r="2.300" fill="#3BC3FF"/></g>')


def pig(tier, is_full):
    light, middle, dark, shade, inside, cheek = BANKS[tier]
    defs = ball('body', (light, middle, dark)) + down('leg', (dark, shade)) + down('ear', (middle, dark)) + down('snout', (light, middle)) + down('metal', GOLD)
    heap = gem(44, 27, 26, -20) + gem(72, 27, 25, 22) + gem(58, 20, 31, 4) if is_full else ''
    eye = ('<path d="M80 63c2.500-6 9.500-6 12 0" fill="none" stroke="#3A2145" stroke-width="3.600" stroke-linecap="round"/>' if is_full else
           '<ellipse cx="86" cy="61" rx="5.400" ry="7.400" fill="#3A2145"/><circle cx="88" cy="58" r="2.400" fill="#fff"/><circle cx="84.500" cy="64.500" r="1.200" fill="#fff" opacity=".8"/>')
    mouth = (f'<path d="M84 86c3 9 13 9 16 2-5 2-11 1-16-2z" fill="{inside}"/>' if is_full else
             f'<path d="M86 87c3 4 8 5 12 2" fill="none" stroke="{inside}" stroke-width="2.600" stroke-linecap="round"/>')
    rx, ry = (52, 40) if is_full else (48, 37)
    return defs, (
        f'<path d="M{62 - rx + 3} 66c-9-1-9-13-1.500-12.500 5.500 1 4 7.500-.5 6.500" fill="none" stroke="{dark}" stroke-width="4.600" stroke-linecap="round"/>'
        f'<path d="M62 41c1-10 8-15 15-14 1 7-1 13-6 17z" fill="{shade}"/>'
        f'<rect x="43" y="96" width="15" height="24" rx="7" fill="{shade}"/><rect x="82" y="96" width="15" height="23" rx="7" fill="{shade}"/>'
        '<rect x="27" y="98" width="18" height="26" rx="8" fill="url(#leg)"/><rect x="67" y="99" width="18" height="26" rx="8" fill="url(#leg)"/>'
        + heap +
        f'<ellipse cx="62" cy="74" rx="{rx}" ry="{ry}" fill="url(#body)"/>'
        f'<clipPath id="round"><ellipse cx="62" cy="74" rx="{rx}" ry="{ry}"/></clipPath><g clip-path="url(#round)">{marks(tier)}'
        f'<path d="M10 88c22 24 82 26 106-6v40H10z" fill="{shade}" opacity=".25" filter="url(#soft)"/></g>'
        f'<rect x="37" y="{75 - ry}" width="42" height="8" rx="4" fill="{inside}"/><path d="M40 {82.300 - ry}h36" stroke="#fff" stroke-width="1.600" stroke-linecap="round" opacity=".4"/>'
        + (gem(58, 33.500, 20, -6) if is_full else '') +
        '<path d="M77 46c1-13 14-18 24-15 2 10-2 19-10 24z" fill="url(#ear)"/>' f'<path d="M82 46c2-7 8-10 14-9 1 6-1 10-6 13z" fill="{cheek}" opacity="{.8 if tier == 2 else .45}"/>'
        f'<ellipse cx="80" cy="78" rx="8" ry="5" fill="{cheek}" opacity="{.85 if tier == 2 else .5}"/>' + eye + mouth +
        f'<rect x="96" y="60" width="26" height="28" rx="12" fill="{shade}" opacity=".35" transform="translate(-1.500 2.500)"/>'
        f'<rect x="96" y="59" width="26" height="28" rx="12" fill="url(#snout)"/><ellipse cx="105" cy="73" rx="2.800" ry="5" fill="{inside}"/><ellipse cx="114" cy="73" rx="2.800" ry="5" fill="{inside}"/>'
        '<path d="M101 64c4-2.500 10-2.500 14 0" stroke="#fff" stroke-width="2.400" stroke-linecap="round" fill="none" opacity=".6"/>'
        '<path d="M22 62c3-9 8-14 15-17" stroke="#fff" stroke-width="7" stroke-linecap="round" fill="none" opacity=".7" filter="url(#soft)" clip-path="url(#round)"/>'
        + (crown() if tier == 3 else ''))


def shard(tier, outline, thickness):
    """A piece of the wall with its bright outside and the dark edge of the break."""
    light, middle, dark, shade, *_ = BANKS[tier]
    return (down('face', (light, middle, dark)),
            f'<path d="{outline}" fill="{shade}" stroke="{shade}" stroke-width="6" stroke-linejoin="round" transform="translate(0 {thickness})"/>'
            f'<path d="{outline}" fill="url(#face)" stroke="url(#face)" stroke-width="6" stroke-linejoin="round"/>'
            '<path d="M44 46c8-7 18-10 28-9" stroke="#fff" stroke-width="7" stroke-linecap="round" fill="none" opacity=".55" filter="url(#soft)"/>')


def picture(name):
    png = subprocess.run(['dwebp', '-quiet', f'{ASSETS}/icons/{name}.webp', '-o', '-'], stdout=subprocess.PIPE, check=True).stdout
    return 'data:image/png;base64,' + base64.b64encode(png).decode()


def draw(name, size, defs, body):
    text = (f'<svg xmlns="http://www.w3.org/2000/svg" xmlns:xlink="http://www.w3.org/1999/xlink" viewBox="0 0 128 128"><defs>{defs}'
            f'<image id="gem" width="128" height="128" xlink:href="{GEM}"/>'
            f'<filter id="soft" x="-50%" y="-50%" width="200%" height="200%"><feGaussianBlur stdDeviation="2"/></filter></defs>{body}</svg>')
    png = subprocess.run(['rsvg-convert', '-w', str(size), '-h', str(size)], input=text.encode(), stdout=subprocess.PIPE, check=True).stdout
    subprocess.run(['cwebp', '-quiet', '-q', '90', '-alpha_q', '95', '-m', '6', '-o', f'{FOLDER}/{name}.webp', '--', '-'], input=png, check=True)


GEM = picture('gem')
os.makedirs(FOLDER, exist_ok=True)
for bank in BANKS:
    draw(f'pig-{bank}', 512, *pig(bank, False))
    draw(f'pig-{bank}-full', 512, *pig(bank, True))
    draw(f'shard-{bank}-a', 128, *shard(bank, 'M24 60 52 24l44 12 10 34-32 30-36-8z', 8))
    draw(f'shard-{bank}-b', 128, *shard(bank, 'M34 34 92 28l8 40-46 34z', 7))


def crack(points, width):
    """A jagged crack that gets thinner towards its end."""
    last = len(points) - 1
    side = [(x + width * (1 - i / last) * (1 if i % 2 else .6), y + width * .4 * (1 - i / last)) for i, (x, y) in enumerate(points)]
    return 'M' + 'L'.join(f'{x:.1f} {y:.1f}' for x, y in points + side[::-1]) + 'z'


CRACKS = ''.join(crack(points, width) for points, width in (
    ([(54, 42), (48, 54), (57, 61), (47, 74), (56, 82), (49, 95), (53, 104)], 6),
    ([(56, 62), (68, 66), (72, 76), (82, 79)], 3.5), ([(48, 74), (36, 72), (32, 82), (20, 83)], 3.5), ([(49, 55), (39, 53), (31, 59)], 3), ([(55, 83), (66, 89), (69, 99)], 3)))
draw('cracks', 512, '', f'<path d="{CRACKS}" fill="#3A1030" stroke="#FFFBE0" stroke-width="1.600" stroke-linejoin="round" paint-order="stroke"/>')
