// Draws the space background of pick-a-prize: the sky from the earth to the far stars, the moon, an asteroid, the broken glass, and the
// pips of the dice that can be won there.
// Run "npm install" in docs/tools once, then: node docs/tools/Space/draw.js
const { icons } = require('@iconify-json/fluent-emoji/icons.json');
const { Resvg } = require('@resvg/resvg-js');
const sharp = require('sharp');
const path = require('path');

const assets = path.join(__dirname, '../../../assets/space');
/**
 * Rendering sets only the width, and the height follows from the viewBox: the asteroid, 440 by
 * 420, becomes 500 by about 477. Body and defs go in unchanged, so each url(#id) needs its
 * gradient or clip path in one of them. The returned promise settles once the file is written or
 * has failed.
 */
const save = (name, w, h, width, defs, body) => {
  const svg = `<svg xmlns="http://www.w3.org/2000/svg" xmlns:xlink="http://www.w3.org/1999/xlink" viewBox="0 0 ${w} ${h}"><defs>${defs}</defs>${body}</svg>`;
  return sharp(new Resvg(svg, { fitTo: { mode: 'width', value: width } }).render().asPng()).webp({ quality: name === 'sky' ? 82 : 90 }).toFile(path.join(assets, `${name}.webp`));
};

/**
 * Shared by sky and glass, so the order of the calls matters: one more star in the sky also
 * changes the cracks in the glass. The fixed start gives the same pictures on each run. It must
 * not be zero, because multiplying would never leave zero again.
 */
let seed = 11;
/**
 * Stores the new seed and scales it to a number strictly between from and to. The first call turns
 * 11 into 530981, so next(0, 1080) gives about 0.27.
 */
const next = (from = 0, to = 1) => from + (seed = (seed * 48271) % 2147483647) / 2147483647 * (to - from);
const times = (n, draw) => [...Array(n).keys()].map(draw).join('');
const stops = colors => colors.map(([at, color, opacity = 1]) => `<stop offset="${at}" stop-color="${color}" stop-opacity="${opacity}"/>`).join('');
const linear = (id, colors, more = 'x2="0" y2="1"') => `<linearGradient id="${id}" ${more}>${stops(colors)}</linearGradient>`;
const radial = (id, colors, more = '') => `<radialGradient id="${id}" ${more}>${stops(colors)}</radialGradient>`;
const oval = (x, y, rx, ry, fill, more = '') => `<ellipse cx="${x}" cy="${y}" rx="${rx}" ry="${ry}" fill="${fill}" ${more}/>`;
/**
 * The rightmost step applies first: it moves the middle of the 32-unit icon to the origin, so that
 * turning and scaling leave the middle in place and (x, y) becomes the center. A size of 150
 * scales by about 4.7.
 */
const icon = (name, x, y, size, turn = 0) =>
  `<g transform="translate(${x} ${y}) rotate(${turn}) scale(${size / 32}) translate(-16 -16)">${icons[name].body}</g>`;
const spark = (x, y, r, color = '#fff', o = 1) =>
  `<path transform="translate(${x} ${y}) scale(${r})" d="M0-1Q.1-.1 1 0 .1.1 0 1-.1.1-1 0-.1-.1 0-1z" fill="${color}" opacity="${o}"/>`;

/** A round body, lit from above left. */
const ball = (id, x, y, r, [light, middle, dark], marks = '') => ({
  defs: radial(id, [[0, light], [0.55, middle], [1, dark]], 'cx=".34" cy=".28" r=".85"') + `<clipPath id="${id}c"><circle cx="${x}" cy="${y}" r="${r}"/></clipPath>`,
  body: oval(x, y, r, r, `url(#${id})`) + `<g clip-path="url(#${id}c)">${marks}</g>`,
});

const sky = () => {
  const [w, h] = [1080, 2600];
  const clouds = [
    ['#FF7AD9', 300, 1900, 620, 190, -24], ['#43E0FF', 860, 1560, 560, 170, 20], ['#B07BFF', 240, 1180, 640, 220, -16],
    ['#FF9D5C', 800, 800, 620, 200, 26], ['#FF5DA8', 320, 470, 640, 210, -20], ['#FFD84A', 560, 130, 720, 230, 0],
  ];
  const ringed = ball('ringed', 850, 1330, 92, ['#FFE3A0', '#FF9F4A', '#C2452F'], times(4, i => oval(850, 1270 + i * 42, 110, 9, '#fff', 'opacity=".22"')));
  const ice = ball('ice', 190, 830, 66, ['#E6FFFB', '#5CE0DA', '#1C7FB5'], oval(160, 850, 40, 12, '#fff', 'opacity=".4"') + oval(220, 800, 26, 8, '#fff', 'opacity=".35"'));
  const candy = ball('candy', 880, 520, 54, ['#FFE0F3', '#FF7AB8', '#A0226B'], times(5, i => `<path d="M800 ${480 + i * 26}q80 30 160 0" stroke="#fff" stroke-width="7" fill="none" opacity=".45"/>`));
  // The center at 3330 and the radius of 1000 put the top of the earth at 2330, so a cap of 270
  // units shows above the lower edge of the picture.
  const earth = ball('earth', 540, 3330, 1000, ['#A8F4FF', '#3FB2FF', '#1D5BD8'], [
    ['M60 2600q160-110 300-40 90 50 40 120-130 90-260 60-120-40-80-140z', '#6FE05A'], ['M600 2420q150-50 270 30 90 80 10 150-120 60-220 0-150-90-60-180z', '#6FE05A'],
    ['M300 2410q80-34 150-8 30 22-12 40-80 20-130 2-30-16-8-34z', '#8BEB6A'],
  ].map(([d, fill]) => `<path d="${d}" fill="${fill}"/>`).join('') + [[180, 2540, 130], [480, 2490, 150], [820, 2510, 140], [650, 2390, 90], [330, 2380, 70]].map(([x, y, r]) =>
    oval(x, y, r, 17, '#fff', 'opacity=".85"') + oval(x + r * 0.3, y - 14, r * 0.55, 17, '#fff', 'opacity=".85"')).join(''));
  // Later parts cover earlier ones. The ring is drawn as a half ellipse after its planet, so it
  // passes in front. The air comes before the earth: its glow begins to fade at 0.9 of 1110, which
  // is 999, right at the earth's edge. Stars end at 2250, above the horizon.
  return save('sky', w, h, 1080,
    linear('deep', [[0, '#7A2BC9'], [0.14, '#4C1FB0'], [0.4, '#2A1787'], [0.66, '#2D2AA8'], [0.86, '#3A6BEB'], [1, '#59D3FF']])
      + clouds.map(([color], i) => radial(`c${i}`, [[0, color, 0.62], [0.5, color, 0.24], [1, color, 0]])).join('')
      + radial('air', [[0.9, '#9BF1FF', 0.9], [0.94, '#6FD9FF', 0.5], [1, '#6FD9FF', 0]]) + radial('gold', [[0, '#FFF9D0'], [0.2, '#FFE45C', 0.9], [1, '#FFB629', 0]])
      + ringed.defs + ice.defs + candy.defs + earth.defs,
    `<rect width="${w}" height="${h}" fill="url(#deep)"/>`
      + clouds.map(([, x, y, rx, ry, turn], i) => `<g transform="rotate(${turn} ${x} ${y})">${oval(x, y, rx, ry, `url(#c${i})`)}${oval(x + rx * 0.3, y + ry * 0.4, rx * 0.6, ry * 0.6, `url(#c${i})`)}</g>`).join('')
      + times(330, () => oval(next(0, w).toFixed(1), next(0, 2250).toFixed(1), 1, 1, '#fff', `opacity="${next(0.35, 1).toFixed(2)}" transform-origin="center" stroke="#fff" stroke-width="${next(0.5, 4).toFixed(1)}"`))
      + times(46, () => spark(next(20, w - 20), next(20, 2200), next(12, 30), ['#fff', '#FFF3B0', '#BFF3FF', '#FFD0F0'][Math.floor(next(0, 4))], 0.95))
      + ringed.body
      + '<g transform="rotate(-18 850 1330)"><path d="M700 1322a158 34 0 1 0 300 0" fill="none" stroke="#FFE9B8" stroke-width="20" stroke-linecap="round"/><path d="M712 1328a146 26 0 0 0 276 0" fill="none" stroke="#FF7F6B" stroke-width="6"/></g>'
      + ice.body + candy.body + icon('satellite', 760, 2010, 150, -12)
      + oval(540, 120, 330, 330, 'url(#gold)') + icon('glowing-star', 540, 130, 190, 8)
      + oval(540, 3330, 1110, 1110, 'url(#air)') + earth.body);
};

const moon = () => {
  const craters = [[190, 170, 46], [330, 130, 28], [300, 270, 62], [150, 320, 34], [400, 230, 24], [390, 370, 40], [240, 410, 30], [110, 230, 20]];
  // The lighter oval is smaller and shifted to the lower right, which leaves the dark rim widest
  // at the upper left. With a radius of 46, the rim is about 12 wide on the left and 3 on the
  // right.
  const body = ball('moon', 256, 256, 206, ['#FFFDF0', '#F3E3B8', '#B79BD8'], craters.map(([x, y, r]) =>
    oval(x, y, r, r * 0.9, '#C9AE93', 'opacity=".62"') + oval(x + r * 0.1, y + r * 0.14, r * 0.84, r * 0.74, '#E4CFA6', 'opacity=".9"')).join(''));
  // The glow starts to fade at 0.76 of 256, about 195, still behind the moon with its radius of
  // 206, and is gone at the edge of the picture.
  return save('moon', 512, 512, 560, body.defs + radial('halo', [[0.76, '#FFF6C9', 0.75], [1, '#FFF6C9', 0]]), oval(256, 256, 256, 256, 'url(#halo)') + body.body);
};

const asteroid = () => {
  const rock = 'M120 70Q180 20 250 40 330 30 362 98 410 150 384 226 392 310 318 346 250 404 172 366 84 360 62 276 20 212 58 150 66 92 120 70z';
  const holes = [[160, 140, 38], [286, 118, 26], [300, 238, 48], [170, 272, 32], [104, 206, 20], [238, 326, 22], [228, 186, 16]];
  // The second copy of the rock covers the inner half of the 16-unit outline, so 8 units stay
  // visible around it.
  return save('asteroid', 440, 420, 500,
    radial('rock', [[0, '#FFC79A'], [0.5, '#B0684E'], [1, '#56294F']], 'cx=".32" cy=".26" r=".9"') + `<clipPath id="c"><path d="${rock}"/></clipPath>`,
    `<path d="${rock}" fill="#3A1B4F" stroke="#3A1B4F" stroke-width="16" stroke-linejoin="round"/><path d="${rock}" fill="url(#rock)"/><g clip-path="url(#c)">`
      + holes.map(([x, y, r]) => oval(x, y, r, r * 0.86, '#5E2C48', 'opacity=".75"') + oval(x + r * 0.1, y + r * 0.2, r * 0.8, r * 0.62, '#8E4A46')).join('')
      + '<path d="M60 150Q66 92 120 70 180 20 250 40" fill="none" stroke="#FFE8C9" stroke-width="16" stroke-linecap="round" opacity=".7"/></g>');
};

/** Cracks around the point where the glass was hit, with a hole in the middle. */
const glass = () => {
  const [w, h, x0, y0] = [1000, 800, 500, 400];
  const rays = [...Array(15).keys()].map(i => {
    const points = [[x0, y0]];
    let angle = i * Math.PI * 2 / 15 + next(-0.12, 0.12);
    // Even the longest steps reach 84, 214, 344, 474 and 604, so each ray has at least five points
    // after the center. The shards and the hole rely on this when they use points 1 to 3 without a
    // check. The angle keeps its earlier bends, so a crack wanders instead of shaking around a
    // straight line.
    for (let far = next(56, 84); far < 680; far += next(60, 130)) {
      angle += next(-0.09, 0.09);
      points.push([x0 + Math.cos(angle) * far, y0 + Math.sin(angle) * far * 0.86]);
    }
    return points;
  });
  const at = ([x, y]) => `${x.toFixed(0)} ${y.toFixed(0)}`;
  const cracks = rays.map(points => `M${points.map(at).join('L')}`).join('');
  // Joins neighboring rays at the same point number, and the last ray to the first. About 18 of
  // 100 links are left out at random. Skipping number 3 makes the web wider toward the outside.
  const rings = [1, 2, 4].flatMap(ring => rays.map((points, i) => {
    const other = rays[(i + 1) % rays.length];
    return next() < 0.82 && points[ring] && other[ring] ? `M${at(points[ring])}L${at(other[ring])}` : '';
  })).join('');
  const shards = rays.map((points, i) => i % 3 === 0 ? `<path d="M${at(points[1])}L${at(points[3])}L${at(rays[(i + 1) % rays.length][2])}z" fill="#fff" opacity=".2"/>` : '').join('');
  const hole = `M${rays.map(points => at(points[1])).join('L')}z`;
  // The dark lines are 11 wide and the white ones on top 5, which leaves a dark border of 3 on
  // both sides. The hole comes last because it hides the center where the rays meet.
  return save('broken-glass', w, h, 800, '', shards
    + `<path d="${cracks}${rings}" fill="none" stroke="#1B0F4D" stroke-opacity=".4" stroke-width="11" stroke-linejoin="round"/>`
    + `<path d="${cracks}${rings}" fill="none" stroke="#fff" stroke-width="5" stroke-linejoin="round"/>`
    + `<path d="${hole}" fill="#160A40" stroke="#fff" stroke-width="7" stroke-linejoin="round"/>`);
};

/**
 * The name climbs out of the space folder, so these files land in the icons folder next to it.
 */
const pip = name => save(`../icons/${name}`, 32, 32, 256, '', icons[name].body);

Promise.all([sky(), moon(), asteroid(), glass(), pip('flying-saucer'), pip('ringed-planet')]);
