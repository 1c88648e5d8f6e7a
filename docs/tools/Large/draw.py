#!/usr/bin/env python3
"""Draws the icons that some screen shows large a second time, at 512 pixels, into assets/large. The engine uses them where the small ones would blur.
Run "npm install" in docs/tools once, then: python3 docs/tools/Large/draw.py (needs rsvg-convert, cwebp and ImageMagick)."""
import json
import os
import subprocess

HERE = os.path.dirname(os.path.abspath(__file__))
LARGE = os.path.join(HERE, '../../../assets/large')
ICONS = json.load(open(os.path.join(HERE, '../node_modules/@iconify-json/fluent-emoji/icons.json')))['icons']
SIZE = 512

# Icons that have a different name in the icon set.
NAMES = {'die': 'game-die', 'gem': 'gem-stone', 'gift': 'wrapped-gift', 'island': 'desert-island', 'letters': 'input-latin-uppercase'}
SHOWN = '''1st-place-medal bomb bullseye crossed-swords crown die envelope-with-arrow fire flexed-biceps gem gift glowing-star handshake island ladder letters
magic-wand money-bag rocket shield shopping-bags snowflake sports-medal sun trophy'''.split()


def emoji(name):
    return ICONS[NAMES.get(name, name)]['body']


def svg(body, size=32):
    return f'<svg xmlns="http://www.w3.org/2000/svg" xmlns:xlink="http://www.w3.org/1999/xlink" viewBox="0 0 {size} {size}">{body}</svg>'


def save(name, picture, size=SIZE, *changes):
    file = f'{LARGE}/{name}.webp'
    os.makedirs(os.path.dirname(file), exist_ok=True)
    png = subprocess.run(['rsvg-convert', '-w', str(size), '-h', str(size)], input=picture.encode(), stdout=subprocess.PIPE, check=True).stdout
    if changes:
        png = subprocess.run(['/usr/bin/convert', '-', *changes, 'png:-'], input=png, stdout=subprocess.PIPE, check=True).stdout
    subprocess.run(['cwebp', '-quiet', '-q', '86', '-alpha_q', '95', '-m', '6', '-o', file, '--', '-'], input=png, check=True)


if __name__ == '__main__':
    for each in SHOWN:
        save(f'icons/{each}', svg(emoji(each)), 720 if each == 'gift' else SIZE)
    for each in ('fox', 'lion'):
        save(f'avatars/{each}', svg(emoji(each)))
    save('icons/points', svg(emoji('hundred-points')), SIZE, '-modulate', '116,115,136')
    save('icons/no-ads', svg(f'{emoji("television")}<g transform="translate(15.2 15.6) scale(.49)">{emoji("prohibited")}</g>'))
    for file in sorted(os.listdir(HERE)):
        if file.endswith('.svg'):
            save(f'icons/{file[:-4]}', open(os.path.join(HERE, file)).read(), 768 if file.startswith('prize') else SIZE)
