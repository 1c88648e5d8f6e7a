// Draws the scenes of the seasons into assets/seasons: a wide one for the card, a higher one for the dialogs, and an icon without a background.
// Run "npm install" in docs/tools once, then: node docs/tools/Seasons/draw.js
const fs = require('fs');
const path = require('path');
const { icons, aliases = {} } = require('@iconify-json/fluent-emoji/icons.json');
const { Resvg } = require('@resvg/resvg-js');
const sharp = require('sharp');

const hill = (x, y, rx, ry, color) => `<ellipse cx="${x}" cy="${y}" rx="${rx}" ry="${ry}" fill="${color}"/>`;
/**
 * Looks random but has no random source, so a new run draws the same picture: item 3 lands at 1191
 * % 1016 = 175 and 633 % 470 = 163. The range is wider than the scene and higher than the card;
 * what falls outside the view box is cut off.
 */
const scatter = (count, draw) => [...Array(count)].map((_, i) => draw((i * 397) % 1016, (i * 211) % 470, i)).join('');
/**
 * Eight arcs of 127 make 1016, the width of the card. Each t mirrors the arc before it, so crests
 * and troughs alternate. The fill reaches down to 520, the height of the scene, so a larger format
 * would need larger numbers.
 */
const wave = (y, color) => `<path d="M0 ${y}q64-26 127 0t127 0 127 0 127 0 127 0 127 0 127 0 127 0V520H0z" fill="${color}"/>`;

// Shared by all pictures of a season: the sky, the ground from y = 0 down to the objects, and the ink of the outlines.
const seasons = {
  spring: {
    top: '#8FE3FF', bottom: '#FFD3EC', ink: '#7A1F5C', hero: 'rabbit', front: ['tulip', 'game-die'], back: ['blossom', 'hatching-chick', 'butterfly'],
    // A function, as y depends on the format, while air is built once for the whole season. A hill
    // peaks at its centre minus ry: with y = 118 at 98, 88 and 168. The lowest one is painted
    // last, in front of the others.
    ground: y => hill(180, y + 150, 420, 170, '#A6E36B') + hill(840, y + 160, 480, 190, '#7FD05A') + hill(500, y + 230, 760, 180, '#5DBB4B'),
    air: scatter(26, (x, y, i) => `<ellipse cx="${x}" cy="${y}" rx="9" ry="5" fill="#FF9CCB" opacity=".8" transform="rotate(${i * 47} ${x} ${y})"/>`),
  },
  summer: {
    top: '#37B9FF', bottom: '#BDF3FF', ink: '#0B3C7A', hero: 'flamingo', front: ['watermelon', 'game-die'], back: ['palm-tree', 'sailboat', 'sun-with-face'],
    // The sand peaks at y + 60, below both wave lines, and has to come last because each wave is
    // filled down to the bottom.
    ground: y => wave(y + 10, '#2E9BEA') + wave(y + 44, '#1C74CF') + hill(508, y + 240, 820, 180, '#FFE0A0'),
    air: scatter(5, (x, y) => `<g fill="#fff" opacity=".75"><ellipse cx="${x}" cy="${y % 90 + 24}" rx="62" ry="17"/><ellipse cx="${x + 16}" cy="${y % 90 + 10}" rx="32" ry="18"/></g>`),
  },
  autumn: {
    top: '#FFB84D', bottom: '#FFE7B0', ink: '#6B2410', hero: 'hedgehog', front: ['mushroom', 'game-die'], back: ['deciduous-tree', 'jack-o-lantern', 'kite'],
    ground: y => hill(160, y + 150, 420, 170, '#E58A35') + hill(860, y + 160, 480, 190, '#D06A2A') + hill(500, y + 230, 760, 180, '#A9481F'),
    air: scatter(18, (x, y, i) => `<g transform="translate(${x} ${y}) rotate(${i * 53}) scale(.8) translate(-16 -16)" opacity=".85">${icons[i % 2 ? 'maple-leaf' : 'fallen-leaf'].body}</g>`),
  },
  winter: {
    top: '#2C3FA8', bottom: '#8FD0FF', ink: '#14215E', hero: 'snowman', front: ['wrapped-gift', 'game-die'], back: ['evergreen-tree', 'evergreen-tree', 'full-moon-face'],
    // The ellipses are those of spring in other colours, so a new shape there has to be repeated
    // here to keep them alike.
    ground: y => hill(180, y + 150, 420, 170, '#CFE9FF') + hill(840, y + 160, 480, 190, '#B4DAFF') + hill(500, y + 230, 760, 180, '#F4FBFF'),
    air: scatter(44, (x, y, i) => `<circle cx="${x}" cy="${y}" r="${3 + i % 3 * 1.6}" fill="#fff" opacity="${0.55 + i % 3 * 0.15}"/>`),
  },
};

// The positions of the objects: x, y, size and tilt. The last one in the background is in the air. The card keeps its left side free for text, and its right end for a chest.
const formats = {
  card: { w: 1016, h: 248, ground: 118, hero: [664, 126, 178, -4], front: [[560, 186, 84, -10], [770, 192, 74, 14]], back: [[514, 112, 144, -4], [786, 124, 92, 6], [800, 42, 66, 10]] },
  scene: { w: 880, h: 520, ground: 330, hero: [440, 286, 330, -4], front: [[218, 410, 150, -10], [664, 424, 132, 14]], back: [[136, 262, 250, -4], [742, 302, 180, 6], [640, 92, 120, 10]] },
  icon: { w: 256, h: 256, isBare: true, hero: [128, 112, 204, -4], front: [[62, 192, 100, -10], [194, 194, 96, 14]] },
};

/**
 * x and y are the middle of the object. A size of 330 scales the 32-unit icon by 330 / 32 = 10.3
 * around its own middle, before it is tilted and moved. A name found neither directly nor as an
 * alias throws.
 */
const put = (name, [x, y, size, tilt]) =>
  `<g transform="translate(${x} ${y}) rotate(${tilt}) scale(${size / 32}) translate(-16 -16)">${(icons[name] ?? icons[aliases[name]?.parent]).body}</g>`;

/** The background, hazy objects behind, and the others with a shared outline in the season's ink and a shadow below. */
function draw(season, format) {
  const { w, h } = format;
  // Names are matched with places by index, so a season can't have more front objects than a
  // format has places. The hero comes first and is therefore painted beneath them.
  const things = [[season.hero, format.hero], ...season.front.map((name, i) => [name, format.front[i]])];
  // The light is centred a tenth of the height above the hero's middle: in the card at 126 - 24.8
  // = 101.2, with a radius of 186.
  const [x, y] = format.hero;
  // A bare format skips the sky, air, ground, light, back objects, shadows and shade, which leaves
  // transparency around the outlined objects. That is why icon needs neither ground nor back.
  return `<svg xmlns="http://www.w3.org/2000/svg" xmlns:xlink="http://www.w3.org/1999/xlink" viewBox="0 0 ${w} ${h}"><defs>
<linearGradient id="sky" x1="0" y1="0" x2="0" y2="1"><stop offset="0" stop-color="${season.top}"/><stop offset="1" stop-color="${season.bottom}"/></linearGradient>
<radialGradient id="light" gradientUnits="userSpaceOnUse" cx="${x}" cy="${y - h * 0.1}" r="${h * 0.75}"><stop offset="0" stop-color="#fff" stop-opacity=".7"/><stop offset="1" stop-color="#fff" stop-opacity="0"/></radialGradient>
<linearGradient id="shade" x1="0" y1="0" x2="0" y2="1"><stop offset=".6" stop-color="${season.ink}" stop-opacity="0"/><stop offset="1" stop-color="${season.ink}" stop-opacity=".35"/></linearGradient>
<filter id="soft" x="-30%" y="-30%" width="160%" height="160%"><feGaussianBlur stdDeviation="6"/></filter>
<filter id="haze" x="-10%" y="-10%" width="120%" height="120%"><feGaussianBlur stdDeviation=".5"/><feComponentTransfer><feFuncA type="linear" slope=".85"/></feComponentTransfer></filter>
<filter id="ink" x="-20%" y="-20%" width="140%" height="140%"><feFlood flood-color="${season.ink}" result="ink"/><feMorphology in="SourceAlpha" operator="dilate" radius="1.8" result="wide"/><feComposite in="ink" in2="wide" operator="in" result="line"/><feMerge><feMergeNode in="line"/><feMergeNode in="SourceGraphic"/></feMerge></filter>
</defs>${format.isBare ? '' : `<rect width="${w}" height="${h}" fill="url(#sky)"/>${season.air}${season.ground(format.ground)}<rect width="${w}" height="${h}" fill="url(#light)"/>
${season.back.map((name, i) => `<g filter="url(#haze)">${put(name, format.back[i])}</g>`).join('')}
${things.map(([, [tx, ty, size]]) => `<ellipse cx="${tx}" cy="${ty + size * 0.45}" rx="${size * 0.42}" ry="${size * 0.08}" fill="${season.ink}" opacity=".45" filter="url(#soft)"/>`).join('')}`}
${things.map(([name, place]) => `<g filter="url(#ink)">${put(name, place)}</g>`).join('')}${format.isBare ? '' : `<rect width="${w}" height="${h}" fill="url(#shade)"/>`}</svg>`;
}

async function main() {
  const folder = path.join(__dirname, '../../../assets/seasons');
  fs.mkdirSync(folder, { recursive: true });
  for (const [name, season] of Object.entries(seasons)) {
    for (const [kind, format] of Object.entries(formats)) {
      // The two keys make the file name, such as spring-card.webp. Resvg gets no width, so a
      // picture has the pixel size of its view box, 1016 by 248 for the card.
      await sharp(new Resvg(draw(season, format)).render().asPng()).webp({ quality: 82, effort: 6 }).toFile(path.join(folder, `${name}-${kind}.webp`));
    }
  }
}

main();
