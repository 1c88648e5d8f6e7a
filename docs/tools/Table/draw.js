// Draws the place where matches are played: a table in a garden at night.
// Run "npm install" in docs/tools once, then: node docs/tools/Table/draw.js [--look FOLDER]
// Needs rsvg-convert (Debian's librsvg2-bin).
const write = require('../Worlds/write.js');
const { fade, haze, strewn, box, oval, shape, line } = require('../Worlds/brush.js');

const ink = '#24154F';
const brass = fade('#FFEFA0', '#E0892A');

/** The wooden frame, and the felt inside it. */
const frame = { x: 14, y: 432, w: 1052, h: 1022, r: 92 };
/**
 * Leaves 38 units of wood at the left, right and top, and 48 at the bottom. The two rects don't
 * depend on each other in code, so a change to one needs a matching change to the other.
 */
const felt = { x: 52, y: 470, w: 976, h: 936, r: 58 };

/** A string of lamps between two points. */
const lamps = ([x0, y0], [x1, y1], sag, count, colors) => {
  // The factor 4 * t * (1 - t) is 0 at both ends and 1 in the middle, so the string hangs down by
  // exactly sag halfway.
  const at = t => [x0 + (x1 - x0) * t, y0 + (y1 - y0) * t + sag * 4 * t * (1 - t)];
  // Half steps keep lamps away from the ends, where two strings meet. With 7 lamps, the first one
  // is at 1/14 of the way.
  const points = [...Array(count)].map((_, i) => at((i + 0.5) / count));
  // A quadratic curve reaches half as far as its control point, hence twice the sag. This gives
  // the same curve as the formula above, so the lamps hang on the string: a sag of 18 needs a
  // control point 36 lower.
  return line(`M${x0} ${y0}Q${(x0 + x1) / 2} ${(y0 + y1) / 2 + sag * 2} ${x1} ${y1}`, '#1B0F4D', 5)
    + points.map(([x, y], i) => oval(x, y + 20, 58, 58, haze(colors[i % colors.length]), 'opacity=".75"') + box(x - 6, y - 2, 12, 12, ink, 3)
      + oval(x, y + 22, 13, 17, colors[i % colors.length]) + oval(x - 4, y + 16, 4, 6, '#FFFFFF', 'opacity=".8"')).join('');
};

const hill = (y, high, from, color) => {
  // Seven humps of 180 reach 1260, past the right edge at 1080. The remainders stand in for random
  // numbers, and from selects another outline. For the first hill, with y 380, high 80 and from 3,
  // the first control point is about 57 above y, and the hump ends at 362.
  const tops = [...Array(7)].map((_, i) => `Q${i * 180 + 90} ${y - high * (0.5 + ((i * 37 + from) % 10) / 14)} ${(i + 1) * 180} ${y - ((i * 53 + from) % 5) * 6}`);
  return shape(`M0 ${y}${tops.join('')}V${y + 240}H0z`, color);
};

const bush = (x, y, s, [light, dark]) => `<g transform="translate(${x} ${y}) scale(${s})">${
  [[-60, 6, 46], [58, 8, 48], [-24, -26, 50], [28, -30, 48], [0, 4, 58]].map(([cx, cy, r]) => oval(cx, cy, r, r, fade(light, dark))).join('')}</g>`;

/**
 * Painted from far to near: sky, glow, stars, hills, bushes, lamps. The sky, hills and bushes
 * reach below 470, where the floor starts and covers their lower ends. The strings share the
 * points at 300 and 780, so they look like one.
 */
const garden = () => box(0, 0, 1080, 700, fade('#2F2AA6', '#9A55F0')) + oval(540, 470, 760, 330, haze('#FF9AC8'), 'opacity=".8"')
  + strewn(60, [0, 0, 1080, 330], (x, y, i) => oval(x, y, 1.6 + i % 3, 1.6 + i % 3, '#FFFFFF', `opacity="${0.35 + (i % 4) * 0.15}"`))
  + hill(380, 80, 3, '#6B3DCB') + hill(420, 60, 7, '#5230B4')
  + [...Array(9)].map((_, i) => bush(i * 136 - 10, 440 + (i % 2) * 10, 1 + (i % 3) * 0.16, i % 2 ? ['#3E8FD0', '#2A4FA6'] : ['#3AA6C4', '#2C5CAE'])).join('')
  + lamps([-40, -6], [300, 0], 14, 5, ['#FFE27A', '#FF9AC8', '#8BE8FF']) + lamps([300, 0], [780, 0], 18, 7, ['#8BE8FF', '#FFE27A', '#FF9AC8']) + lamps([780, 0], [1120, -6], 14, 5, ['#FFE27A', '#FF9AC8', '#8BE8FF']);

/** The wooden floor below the table. */
const floor = () => box(0, 470, 1080, 1450, fade('#5A38C8', '#35209A')) + [...Array(9)].map((_, i) => box(i * 124 - 18, 470, 118, 1450, i % 2 ? '#FFFFFF0C' : '#1B0F4D14') + box(i * 124 - 20, 470, 4, 1450, '#1B0F4D44')).join('')
  + strewn(26, [0, 1470, 1080, 1910], (x, y, i) => box(Math.floor(x / 124) * 124 - 18, y, 118, 4, '#1B0F4D33'))
  + oval(540, 1700, 620, 300, haze('#A77BFF'), 'opacity=".55"');

/**
 * Corners alternate between the outer and the inner radius. Subtracting a quarter turn makes the
 * first tip point straight up.
 */
const star = (x, y, r, inner = 0.5) => `M${[...Array(10)].map((_, i) => {
  const far = i % 2 ? r * inner : r, a = i * Math.PI / 5 - Math.PI / 2;
  return `${x + Math.cos(a) * far} ${y + Math.sin(a) * far}`;
}).join('L')}z`;

/** The pattern in the felt where the dice land. */
const emblem = (x, y, r) => `<g fill="none" stroke="#D6FFE9" opacity=".2">${[[r, 9], [r - 22, 4], [r * 0.56, 4]].map(([at, width]) => `<circle cx="${x}" cy="${y}" r="${at}" stroke-width="${width}"/>`).join('')}</g>`
  + [...Array(24)].map((_, i) => { const a = i * Math.PI / 12, far = r * 0.73; return shape(star(x + Math.cos(a) * far, y + Math.sin(a) * far, i % 2 ? 9 : 15), '#D6FFE9', 'opacity=".2"'); }).join('')
  + shape(star(x, y, r * 0.44), '#D6FFE9', `opacity=".2" stroke="#D6FFE9" stroke-width="10" stroke-linejoin="round"`);

const table = () => {
  const { x, y, w, h, r } = frame;
  // A piece of markup that begins and ends inside an attribute's quotes. It fits only between x="
  // and a closing quote, as in the three rects below.
  const inner = `${felt.x}" y="${felt.y}" width="${felt.w}" height="${felt.h}" rx="${felt.r}`;
  const grain = [...Array(11)].map((_, i) => line(`M${x + 60 + i * 88} ${y + 10 + (i % 3) * 8}q60 ${i % 2 ? 7 : -7} 130 0M${x + 40 + i * 90} ${y + h - 26 + (i % 3) * 7}q60 ${i % 2 ? 6 : -6} 120 0`, '#8A431F55', 3)).join('');
  // The shadow is wider and lower than the frame, so 10 units show at the sides and 24 below.
  // Since replace changes just the first match, the opacity goes to the first element that box
  // returns. The strokes along the felt are centered on its edge, and the clip path removes their
  // outer halves.
  return box(x - 10, y + 34, w + 20, h + 16, '#1B0F4D', r) .replace('/>', ' opacity=".35"/>')
    // The frame, with a lower edge in the shade.
    + box(x, y, w, h + 26, ink, r) + box(x + 6, y + 6, w - 12, h + 14, fade('#8E4722', '#6B3018'), r - 6) + box(x + 6, y + 6, w - 12, h - 12, fade('#FFC078', '#C8713A'), r - 6)
    + `<rect x="${x + 12}" y="${y + 11}" width="${w - 24}" height="${h - 24}" rx="${r - 12}" fill="none" stroke="#FFE6B8" stroke-width="5" opacity=".75"/>` + grain
    + box(felt.x - 8, felt.y - 8, felt.w + 16, felt.h + 16, ink, felt.r + 8) + box(felt.x - 3, felt.y - 3, felt.w + 6, felt.h + 6, '#FFD98A', felt.r + 3)
    // The felt: lighter below the lamp, darker along the frame.
    + `<clipPath id="felt"><rect x="${inner}"/></clipPath><g clip-path="url(#felt)">` + box(felt.x, felt.y, felt.w, felt.h, fade('#14947F', '#0E8A72'))
    + oval(540, 1150, 640, 420, haze('#5BF0B4'), 'opacity=".75"')
    + [...Array(14)].map((_, i) => [...Array(13)].map((_, j) => shape(`M${felt.x + i * 76 + (j % 2) * 38} ${felt.y + j * 76 - 12}l9 12l-9 12l-9 -12z`, '#FFFFFF', 'opacity=".045"')).join('')).join('')
    + emblem(540, 1150, 214)
    + `<rect x="${inner}" fill="none" stroke="#053F3A" stroke-width="44" opacity=".22"/><rect x="${inner}" fill="none" stroke="#053F3A" stroke-width="20" opacity=".3"/></g>`
    // The brass corners.
    + [[x + 40, y + 40], [x + w - 40, y + 40], [x + 40, y + h - 40], [x + w - 40, y + h - 40]].map(([cx, cy]) => oval(cx, cy, 20, 20, ink) + oval(cx, cy - 2, 16, 16, brass) + oval(cx - 5, cy - 7, 5, 4, '#FFFFFF', 'opacity=".8"')).join('');
};

/** The rack for dice that are set aside: a groove in a piece of wood. */
const rack = () => box(66, 720, 948, 164, '#053F3A', 40).replace('/>', ' opacity=".35"/>') + box(66, 712, 948, 160, ink, 40) + box(72, 718, 936, 148, fade('#8E4722', '#6B3018'), 35)
  + box(72, 718, 936, 138, fade('#FFC078', '#C8713A'), 35) + box(88, 732, 904, 114, ink, 26) + box(92, 738, 896, 108, fade('#3D2478', '#5A38A8'), 24);

/**
 * The order is the stacking order. The rack ends at 884 with its shadow, above the emblem, whose
 * outer circle starts around 936.
 */
const place = () => garden() + floor() + table() + rack();

/**
 * Each entry holds the width, the height and the function that draws the picture, which is handed
 * over without being called.
 */
const pictures = { 'table/place': [1080, 1920, place] };

write(pictures);
