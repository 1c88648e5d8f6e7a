// Draws the parts of the dice's looks: the pictures that replace pips, and the patterns of the faces.
// Run "npm install" in docs/tools once, then: node docs/tools/Dice/draw.js
const { icons } = require('@iconify-json/fluent-emoji/icons.json');
const { Resvg } = require('@resvg/resvg-js');
const sharp = require('sharp');
const path = require('path');

const assets = path.join(__dirname, '../../../assets');
const svg = (size, body) => `<svg xmlns="http://www.w3.org/2000/svg" xmlns:xlink="http://www.w3.org/1999/xlink" viewBox="0 0 ${size} ${size}">${body}</svg>`;
const save = (body, size, width, file) =>
  sharp(new Resvg(svg(size, body), { fitTo: { mode: 'width', value: width } }).render().asPng()).webp({ quality: 88 }).toFile(path.join(assets, file));

const pips = [
  'octopus', 'turtle', 'tropical-fish', 'crab', 'spouting-whale', 'spiral-shell',
  'unicorn', 'dragon-face', 'ghost', 'owl',
];

// Everything is white on a transparent background, so that the face's own colours show through.
const times = (n, draw) => [...Array(n).keys()].map(draw).join('');
const grid = (n, draw) => times(n, y => times(n, x => draw(x, y)));
// Five by five objects, each slightly out of line: (x, y, a number for variations).
const scattered = draw => grid(5, (x, y) => draw(x * 54 + 20 + ((x * 7 + y * 13) % 5) * 7 - 14, y * 54 + 20 + ((x * 11 + y * 3) % 5) * 7 - 14, (x * 3 + y * 5) % 7));
const star = (x, y, r, o) => `<path transform="translate(${x} ${y}) scale(${r})" d="M0-1Q.16-.16 1 0 .16.16 0 1-.16.16-1 0-.16-.16 0-1z" fill="#fff" opacity="${o}"/>`;
const patterns = {
  dots: grid(7, (x, y) => `<circle cx="${x * 40 + (y % 2) * 20}" cy="${y * 40 + 8}" r="7" fill="#fff" opacity=".38"/>`),
  stripes: times(9, i => `<path d="M${i * 60 - 200} 260L${i * 60 - 60} -4h28L${i * 60 - 172} 260z" fill="#fff" opacity=".26"/>`),
  waves: times(8, i => `<path d="M-20 ${i * 36 + 10}q20-22 40 0t40 0 40 0 40 0 40 0 40 0 40 0" fill="none" stroke="#fff" stroke-width="8" stroke-linecap="round" opacity=".3"/>`),
  bubbles: scattered((x, y, i) => `<circle cx="${x}" cy="${y}" r="${7 + i * 2}" fill="#fff" fill-opacity=".16" stroke="#fff" stroke-width="3" stroke-opacity=".42"/>`),
  scales: grid(8, (x, y) => `<circle cx="${x * 40 + (y % 2) * 20 - 10}" cy="${y * 34 - 4}" r="21" fill="none" stroke="#fff" stroke-width="5" opacity=".26"/>`),
  sparks: scattered((x, y, i) => star(x, y, 8 + i * 2, 0.45)),
  checks: grid(8, (x, y) => (x + y) % 2 ? '' : `<rect x="${x * 32}" y="${y * 32}" width="32" height="32" fill="#fff" opacity=".2"/>`),
  rays: times(12, i => {
    const [a, b] = [i * 30, i * 30 + 15].map(d => (d * Math.PI) / 180);
    return `<path d="M128 128L${128 + 260 * Math.cos(a)} ${128 + 260 * Math.sin(a)}L${128 + 260 * Math.cos(b)} ${128 + 260 * Math.sin(b)}z" fill="#fff" opacity=".24"/>`;
  }),
};

(async () => {
  for (const name of pips) {
    await save(icons[name].body, 32, 256, `icons/${name}.webp`);
  }

  for (const [name, body] of Object.entries(patterns)) {
    await save(body, 256, 256, `dice/${name}.webp`);
  }
})();
