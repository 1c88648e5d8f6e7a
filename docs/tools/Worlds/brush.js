// Tools for drawing the worlds: pictures of the icon set and a few shapes of wood, cloth and snow, all lit from the upper left.
const { icons, aliases = {} } = require('@iconify-json/fluent-emoji/icons.json');

const defs = new Map();
const define = (key, make) => {
  if (!defs.has(key)) {
    defs.set(key, [`d${defs.size}`, make]);
  }

  return `url(#${defs.get(key)[0]})`;
};

/** A colour gradient from top to bottom, or from left to right. */
const fade = (from, to, across = false) => define(`${from}${to}${across}`, id =>
  `<linearGradient id="${id}" x1="0" y1="0" x2="${across ? 1 : 0}" y2="${across ? 0 : 1}"><stop offset="0" stop-color="${from}"/><stop offset="1" stop-color="${to}"/></linearGradient>`);

const haze = color => define(`glow${color}`, id =>
  `<radialGradient id="${id}"><stop offset="0" stop-color="${color}" stop-opacity=".95"/><stop offset=".35" stop-color="${color}" stop-opacity=".4"/><stop offset="1" stop-color="${color}" stop-opacity="0"/></radialGradient>`);

let glows = [];

/** Light behind a piece. It gets no outline, so it is kept separately until <c>takeGlows</c>. */
const glow = (x, y, rx, ry, color) => {
  glows.push(oval(x, y, rx, ry, haze(color)));
  return '';
};

const takeGlows = () => {
  const all = glows.join('');
  glows = [];
  return all;
};

/** Many small objects scattered over an area, always in the same positions. */
const strewn = (count, [left, top, right, bottom], draw) => {
  let seed = count * 7919;
  const next = () => (seed = (seed * 48271) % 2147483647) / 2147483647;
  return [...Array(count)].map((_, i) => draw(left + next() * (right - left), top + next() * (bottom - top), i)).join('');
};

/** Recolours a picture: its brightness is mapped to dark, middle and light. */
const tint = (dark, middle, light) => define(`tint${dark}${middle}${light}`, id => {
  const part = (color, at) => (parseInt(color.slice(at, at + 2), 16) / 255).toFixed(3);
  const table = at => [dark, middle, light].map(color => part(color, at)).join(' ');
  return `<filter id="${id}" color-interpolation-filters="sRGB"><feColorMatrix values=".4 .5 .1 0 0 .4 .5 .1 0 0 .4 .5 .1 0 0 0 0 0 1 0"/><feComponentTransfer>
<feFuncR type="table" tableValues="${table(1)}"/><feFuncG type="table" tableValues="${table(3)}"/><feFuncB type="table" tableValues="${table(5)}"/></feComponentTransfer></filter>`;
});

/** Rotates the colours of a picture on the colour wheel. */
const hue = degrees => define(`hue${degrees}`, id => `<filter id="${id}" color-interpolation-filters="sRGB"><feColorMatrix type="hueRotate" values="${degrees}"/></filter>`);

/** An icon with its foot at (x, y). */
const icon = (name, x, y, size, { turn = 0, flip = false, filter = '' } = {}) => {
  const body = (icons[name] ?? icons[aliases[name]?.parent]).body;
  return `<g transform="translate(${x} ${y}) rotate(${turn}) scale(${flip ? -size / 32 : size / 32} ${size / 32}) translate(-16 -30.4)"${filter && ` filter="${filter}"`}>${body}</g>`;
};

const box = (x, y, w, h, fill, r = 0) => `<rect x="${x}" y="${y}" width="${w}" height="${h}" rx="${r}" fill="${fill}"/>`;
const oval = (x, y, rx, ry, fill, more = '') => `<ellipse cx="${x}" cy="${y}" rx="${rx}" ry="${ry}" fill="${fill}" ${more}/>`;
const shape = (path, fill, more = '') => `<path d="${path}" fill="${fill}" ${more}/>`;
const line = (path, color, width, more = '') => `<path d="${path}" fill="none" stroke="${color}" stroke-width="${width}" stroke-linecap="round" stroke-linejoin="round" ${more}/>`;

const wood = fade('#D9925A', '#9A5A2E');

/** A post with its foot at (x, y). */
const post = (x, y, h, w = 16, fill = fade('#D08A52', '#8E4F27', true)) => box(x - w / 2, y - h, w, h, fill, w / 3);

/** A stall with its foot at (x, y): a counter with goods, two posts, and a striped awning. */
const stall = (x, y, w, [light, dark], goods = '') => {
  const h = w * 0.95, left = x - w / 2, stripes = 6, step = (w + 36) / stripes, top = y - h;
  const cloth = [...Array(stripes)].map((_, i) => {
    const a = left - 18 + i * step, inner = left + 14 + i * (w - 28) / stripes, next = left + 14 + (i + 1) * (w - 28) / stripes;
    const color = i % 2 ? fade('#FFFFFF', '#E3E6FA') : fade(light, dark);
    return shape(`M${inner} ${top}L${next} ${top}L${a + step} ${top + 62}v14a${step / 2} ${step / 2.4} 0 0 1 ${-step} 0v-14z`, color);
  }).join('');
  return post(left + 12, y, h - 10) + post(left + w - 12, y, h - 10) + box(left + 10, top + 60, w - 20, h - 70, '#3A1B55', 4)
    + box(left + 10, top + 60, w - 20, h - 70, fade('#FFC46B', '#C45B36'), 4) + goods
    + box(left - 4, y - h * 0.4, w + 8, h * 0.4, wood, 10) + box(left - 12, y - h * 0.42, w + 24, 20, fade('#F3B67F', '#C07A45'), 8)
    + [...Array(5)].map((_, i) => box(left + 18 + i * (w - 36) / 4 - 2, y - h * 0.33, 4, h * 0.28, '#7A421F55', 2)).join('') + cloth;
};

/** Snow on an upper edge that begins at (x, y). It hangs down slightly. */
const snow = (x, y, w, h = 22) => {
  const bumps = Math.max(2, Math.round(w / 36)), step = w / bumps;
  return shape(`M${x} ${y}${[...Array(bumps)].map((_, i) => `q${step / 2} ${-h * (i % 2 ? 0.9 : 0.6)} ${step} 0`).join('')}v${h / 2}${[...Array(bumps)].map((_, i) =>
    `q${-step / 2} ${h * (i % 2 ? 1.2 : 0.7)} ${-step} 0`).join('')}z`, fade('#FFFFFF', '#D6E6FF'));
};

/** A parasol in the ground at (x, y). */
const parasol = (x, y, w, h, turn, colors) => {
  const top = -h, edge = top + w * 0.38, count = 6, at = i => (i / count - 0.5) * w;
  return `<g transform="translate(${x} ${y}) rotate(${turn})">${line(`M0 ${top}V0`, '#A86A3C', 13)}${[...Array(count)].map((_, i) =>
    shape(`M0 ${top}Q${at(i) * 0.95} ${top + 8} ${at(i)} ${edge}q${w / count / 2} -18 ${w / count} 0Q${at(i + 1) * 0.95} ${top + 8} 0 ${top}z`, colors[i % colors.length])).join('')}${oval(0, top - 4, 9, 9, '#FFD84A')}</g>`;
};

/** An exploding firework. */
const burst = (x, y, r, color) => glow(x, y, r * 1.1, r * 1.1, color) + [...Array(14)].map((_, i) => {
  const a = i * Math.PI / 7, far = i % 2 ? r : r * 0.72, [c, s] = [Math.cos(a), Math.sin(a)];
  return line(`M${x + c * r * 0.3} ${y + s * r * 0.3}L${x + c * far * 0.8} ${y + s * far * 0.8}`, color, 6) + oval(x + c * far, y + s * far, 7, 7, '#FFFFFF');
}).join('');

/** A brick, seen from above its corner at (x, y). */
const brick = (x, y, w, d, h) => {
  const at = (u, v, z) => `${x + 0.86 * (w * u + d * v)} ${y + 0.36 * (d * v - w * u) - h * z}`;
  const side = (corners, fill) => shape(`M${corners.map(corner => at(...corner)).join('L')}z`, fill, 'stroke="#A93A18" stroke-width="4" stroke-linejoin="round"');
  return side([[0, 0, 1], [1, 0, 1], [1, 1, 1], [0, 1, 1]], fade('#FFC08A', '#FF9C62')) + side([[0, 0, 0], [0, 0, 1], [0, 1, 1], [0, 1, 0]], fade('#FF8A4F', '#E8622F'))
    + side([[0, 1, 0], [0, 1, 1], [1, 1, 1], [1, 1, 0]], fade('#E8622F', '#C2441F'));
};

const firs = (y, color, list) => list.map(([x, s]) => [0, 1, 2].map(i =>
  shape(`M${x} ${y - s * (1 - i * 0.24)}l${s * (0.2 + i * 0.08)} ${s * 0.44}h${-s * (0.4 + i * 0.16)}z`, color)).join('')).join('');

const cloud = (x, y, s, color = '#FFFFFF', opacity = 0.9) =>
  `<g fill="${color}" opacity="${opacity}" transform="translate(${x} ${y}) scale(${s})"><ellipse rx="90" ry="26"/><circle cx="-32" cy="-22" r="34"/><circle cx="18" cy="-32" r="44"/><circle cx="58" cy="-10" r="26"/></g>`;

/** The definitions of everything used so far. */
const definitions = () => [...defs.values()].map(([id, make]) => make(id)).join('\n');

module.exports = { fade, haze, glow, takeGlows, strewn, tint, hue, icon, box, oval, shape, line, wood, post, stall, snow, parasol, burst, brick, firs, cloud, definitions };
