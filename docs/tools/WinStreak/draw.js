// Draws the background of the win streak's ladder, and the parrot that climbs it, into assets/ladder.
// Run "npm install" in docs/tools once, then: node docs/tools/WinStreak/draw.js
const fs = require('fs');
const path = require('path');
const { icons } = require('@iconify-json/fluent-emoji/icons.json');
const { Resvg } = require('@resvg/resvg-js');
const sharp = require('sharp');

/**
 * Transforms apply from right to left: the 32-unit icon is centred on the origin, scaled and
 * perhaps mirrored, tilted, then moved to (x, y). As the tilt follows the mirroring, a positive
 * tilt turns clockwise either way. A size of 226 gives a scale of 7.0625. A name that the icon set
 * lacks throws here.
 */
const put = (name, x, y, size, { tilt = 0, mirrored = false, opacity = 1 } = {}) =>
  `<g transform="translate(${x} ${y}) rotate(${tilt}) scale(${(mirrored ? -1 : 1) * size / 32} ${size / 32}) translate(-16 -16)" opacity="${opacity}">${icons[name].body}</g>`;

/**
 * The hills have their centre below the picture, so only the crest shows: y 1090 with ry 190 puts
 * the top at 900 of 1040.
 */
const hill = (x, y, rx, ry, color) => `<ellipse cx="${x}" cy="${y}" rx="${rx}" ry="${ry}" fill="${color}"/>`;
/**
 * The sky calculates positions from the star's index, so each run draws the same stars: index 3
 * lands at (485, 142) with radius 4.6.
 */
const star = (x, y, r) => `<circle cx="${x}" cy="${y}" r="${r}" fill="#fff" opacity=".8"/>`;

/**
 * Without a width or height here, fitTo decides the number of pixels. The outline of 3.4 units
 * grows along, to 6.8 pixels when 256 units are drawn 512 wide.
 */
const svg = (w, h, inside) => `<svg xmlns="http://www.w3.org/2000/svg" xmlns:xlink="http://www.w3.org/1999/xlink" viewBox="0 0 ${w} ${h}"><defs>
<linearGradient id="sky" x1="0" y1="0" x2="0" y2="1"><stop offset="0" stop-color="#3B2BB8"/><stop offset=".38" stop-color="#4B86FF"/><stop offset=".78" stop-color="#8FE3FF"/><stop offset="1" stop-color="#FFF3C4"/></linearGradient>
<radialGradient id="glow"><stop offset="0" stop-color="#B9EBFF" stop-opacity=".9"/><stop offset="1" stop-color="#7FC8FF" stop-opacity="0"/></radialGradient>
<filter id="far" x="-10%" y="-10%" width="120%" height="120%"><feGaussianBlur stdDeviation="1.2"/></filter>
<filter id="ink" x="-20%" y="-20%" width="140%" height="140%"><feFlood flood-color="#5B0F45" result="ink"/><feMorphology in="SourceAlpha" operator="dilate" radius="3.4" result="wide"/><feComposite in="ink" in2="wide" operator="in" result="line"/><feMerge><feMergeNode in="line"/><feMergeNode in="SourceGraphic"/></feMerge></filter>
</defs>${inside}</svg>`;

// From the garden up to the stars.
const sky = svg(940, 1040, `<rect width="940" height="1040" fill="url(#sky)"/>
${[...Array(40)].map((_, i) => star((i * i * 53 + i * 311) % 930 + 5, (i * i * 29 + i * 71) % 340 + 8, 1.6 + i % 4)).join('')}
<circle cx="470" cy="60" r="440" fill="url(#glow)"/>
<g filter="url(#far)">${put('cloud', 90, 250, 260, { opacity: 0.75 })}${put('cloud', 872, 400, 300, { opacity: 0.8, mirrored: true })}${put('cloud', 40, 610, 230, { opacity: 0.85, mirrored: true })}${put('cloud', 900, 730, 210, { opacity: 0.9 })}</g>
${hill(140, 1090, 420, 190, '#A6E36B')}${hill(830, 1100, 460, 200, '#7FD05A')}
<g filter="url(#far)">${put('palm-tree', 92, 858, 210, { tilt: -6 })}${put('deciduous-tree', 862, 874, 190)}</g>
${hill(470, 1160, 760, 200, '#5DBB4B')}
${put('tulip', 176, 984, 74, { tilt: -8 })}${put('sunflower', 764, 980, 84, { tilt: 8 })}${put('mushroom', 836, 1004, 56)}${put('tulip', 100, 1008, 60, { tilt: 10 })}`);

/**
 * A size of 226 in 256 leaves 15 units on each side, room for the outline.
 */
const parrot = svg(256, 256, `<g filter="url(#ink)">${put('parrot', 128, 128, 226, { mirrored: true })}</g>`);
/**
 * The droplet stands outside the filtered group, so it gets no outline.
 */
const sad = svg(256, 256, `<g filter="url(#ink)">${put('parrot', 128, 140, 214, { mirrored: true, tilt: 16 })}</g>${put('droplet', 226, 92, 56, { tilt: -8 })}`);

async function main() {
  const folder = path.join(__dirname, '../../../assets/ladder');
  const large = path.join(__dirname, '../../../assets/large/ladder');
  fs.mkdirSync(folder, { recursive: true });
  fs.mkdirSync(large, { recursive: true });
  for (const [name, picture, width] of [['sky', sky, 940], ['parrot', parrot, 256], ['parrot-sad', sad, 256]]) {
    const write = (target, size) => sharp(new Resvg(picture, { fitTo: { mode: 'width', value: size } }).render().asPng()).webp({ quality: 84, effort: 6 }).toFile(path.join(target, `${name}.webp`));
    await write(folder, width);
    // The sky, at 940, gets one file. The parrots are rendered again from the vectors at 512, so
    // the larger copy stays sharp.
    if (width < 512) {
      await write(large, 512);
    }
  }
}

main();
