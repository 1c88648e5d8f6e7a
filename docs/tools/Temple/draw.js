// Draws the temple in which players dig: its surroundings, five doors, tiles, gems and shards.
// Run "npm install" in docs/tools once, then: node docs/tools/Temple/draw.js [--look FOLDER]
// Needs rsvg-convert (Debian's librsvg2-bin).
const write = require('../Worlds/write.js');
const { fade, haze, strewn, tint, icon, box, oval, shape, line } = require('../Worlds/brush.js');

const ink = '#2A1B4D';
const moss = fade('#B6EE5A', '#3F9E3A');
/**
 * Pairs of a light and a dark color, in the order that block takes them. The wall picks one pair
 * for each stone.
 */
const rock = [['#C9C2E6', '#8E84BD'], ['#BDB4DE', '#8177B2'], ['#D6CFEF', '#978DC6']];
const gold = tint('#8A4A10', '#FFB62E', '#FFF7B8');

/** A block of stone with a light upper edge and a dark base. */
const block = (x, y, w, h, [light, dark], r = 12) => box(x, y, w, h, ink, r) + box(x + 2, y + 2, w - 4, h - 4, dark, r - 1)
  + box(x + 2, y + 2, w - 4, h - 10, fade(light, dark), r - 1) + box(x + 10, y + 6, w - 20, 5, '#FFFFFF88', 3);

/** Rows of blocks that fill a rect. */
const wall = (left, top, w, h, rows, tones = rock) => {
  // Each wall starts from its own position and width, so it looks the same on each run and doesn't
  // change when another wall is added. For the upper temple wall this is 150 + 1442 + 780 = 2372.
  let seed = Math.round(left + top * 7 + w);
  // The result is at least 0 and below 1, which keeps the index into tones within the array. From
  // 2372, the first number is about 0.053.
  const next = () => (seed = (seed * 48271 + 11) % 2147483647) / 2147483647;
  const high = h / rows;
  let all = '';
  for (let row = 0; row < rows; row++) {
    // The margin of 1 absorbs rounding errors in the added widths. Without it, a tiny remainder
    // could produce one more block of almost no width.
    for (let x = left; x < left + w - 1;) {
      // Stones are 90 to 180 wide, but not wider than the space that is left in the row.
      let wide = Math.min(left + w - x, 90 + next() * 90);
      // A remainder below 60 would make a sliver, so this stone takes it too and ends the row
      // exactly at the right edge. With 200 left and a stone of 150, the remainder is 50, and the
      // stone becomes 200 wide.
      if (left + w - x - wide < 60) {
        wide = left + w - x;
      }

      all += block(x, top + row * high, wide, high, tones[Math.floor(next() * tones.length)]);
      x += wide;
    }
  }

  return all;
};

/** Moss that grows along an edge to the right of (x, y), and hangs down. */
const mossy = (x, y, w, h = 26) => {
  // Rounds to whole tufts of about 34 and then stretches them to fit the width: 190 gives 6 tufts
  // of about 31.7. At least two keep short edges from getting a single lump.
  const count = Math.max(2, Math.round(w / 34)), step = w / count;
  // One closed outline: low bumps to the right along the top, then drops back to the left along
  // the bottom. Both directions use the same step, so the outline returns to its start. Each third
  // drop is longer. As a curve reaches half as far as its control point, a height of 26 gives
  // drops of about 31 and 14.
  return shape(`M${x} ${y + 4}${[...Array(count)].map((_, i) => `q${step / 2} ${-h * (i % 2 ? 0.8 : 0.5)} ${step} 0`).join('')}${[...Array(count)].map((_, i) =>
    `q${-step / 2} ${h * (i % 3 ? 1.1 : 2.4)} ${-step} 0`).join('')}z`, moss, `stroke="#226B35" stroke-width="4"`);
};

/** A vine that hangs from (x, y), with leaves on both sides. */
const vine = (x, y, length, sway = 20) => {
  // The sine is 0 at the start, so the vine begins exactly at (x, y). A negative sway mirrors the
  // curve.
  const at = t => [x + Math.sin(t * 5) * sway, y + t * length];
  const points = [...Array(13)].map((_, i) => at(i / 12));
  // The side is 1 or -1 and flips both the turn and the horizontal parts of the shape, so that
  // left and right leaves mirror each other.
  const leaf = ([px, py], side) => `<g transform="translate(${px} ${py}) rotate(${side * 35})">${shape(`M0 0q${side * 30} -22 ${side * 46} 6q${side * -26} 22 ${side * -46} -6z`, moss, 'stroke="#1F6638" stroke-width="3"')}</g>`;
  // The stem comes first, below the leaves. The first point gets no leaf, as the vine is attached
  // there, which leaves 12 leaves on alternating sides.
  return line('M' + points.map(p => p.join(' ')).join('L'), '#2B7A3C', 9) + points.slice(1).map((p, i) => leaf(p, i % 2 ? 1 : -1)).join('');
};

/** A broad jungle leaf with its stalk at (x, y). */
const frond = (x, y, size, turn, [light, dark] = ['#6ADB63', '#1F8A4C']) => `<g transform="translate(${x} ${y}) rotate(${turn}) scale(${size / 100})">${
  shape('M0 0Q-46 -60 -30 -130Q-16 -190 0 -210Q16 -190 30 -130Q46 -60 0 0z', fade(light, dark), 'stroke="#0F5A3C" stroke-width="5"')
}${line('M0 -6V-190M0 -50l-24 -26M0 -50l24 -26M0 -90l-26 -26M0 -90l26 -26M0 -130l-18 -20M0 -130l18 -20', '#CFF7A055', 5)}</g>`;

const torch = (x, y) => oval(x, y - 60, 150, 150, haze('#FFC04A')) + shape(`M${x - 22} ${y}h44l-10 84h-24z`, fade('#E9A24A', '#8A4A1E'), `stroke="${ink}" stroke-width="5"`)
  + box(x - 30, y - 10, 60, 20, fade('#FFD96B', '#C9781E'), 8) + icon('fire', x, y - 4, 104);

/** The position of the door in the picture. */
const door = { x: 310, y: 402, w: 460, h: 530 };

const place = () => {
  // A frond points up when its turn is 0. Turns from 150 to 209 therefore make these leaves hang
  // down from the top edge, in a band of 40 above and below y.
  const canopy = (y, color, count, size) => strewn(count, [-40, y - 40, 1120, y + 40], (x, top, i) => frond(x, top, size + (i % 4) * 14, 150 + (i * 47) % 60, color));
  // Painted from far to near. The dark opening comes after the wall and the frame's backing, and
  // the upper step at 926 covers the lower ends of the opening and the frame stones, which reach
  // 932 and 934. The opening has the same 460 by 530 as the pictures of the doors and the hall, so
  // a change to door has to be carried over to those sizes.
  return box(0, 0, 1080, 1920, fade('#5FE0C8', '#1C7F8E')) + oval(540, 330, 620, 560, haze('#FFFBC8'))
    + [...Array(7)].map((_, i) => shape(`M540 -80L${-300 + i * 260} 1000h110z`, '#FFFFFF', 'opacity=".09"')).join('')
    // Distant trees, then the stepped temple.
    + strewn(16, [-40, 520, 1120, 760], (x, y, i) => frond(x, y + 330, 190 + (i % 3) * 40, (i * 29) % 50 - 25, ['#2FA985', '#14706B']))
    + wall(150, 206, 780, 160, 2) + mossy(150, 206, 300) + mossy(640, 206, 290)
    + wall(70, 366, 940, 580, 8) + mossy(70, 366, 180) + mossy(830, 366, 180)
    // The frame of the door.
    + box(door.x - 66, door.y - 46, door.w + 132, door.h + 46, ink, 20) + [0, 1].map(side => [...Array(5)].map((_, i) =>
      block(side ? door.x + door.w + 4 : door.x - 60, door.y - 6 + i * 108, 56, 106, i % 2 ? ['#FFE08A', '#D48A2C'] : ['#E4DEF6', '#9A90C8'])).join('')).join('')
    + box(door.x, door.y, door.w, door.h, '#150B33')
    // The slab above the door, with places for gems.
    + block(226, 246, 628, 158, ['#FFE9A6', '#D9952F'], 28) + box(248, 264, 584, 118, '#6E3B18', 22) + box(252, 270, 576, 112, fade('#8E5322', '#B8742F'), 20)
    + mossy(216, 250, 120, 22) + mossy(770, 250, 96, 22)
    + vine(176, 372, 330) + vine(912, 372, 250, -18) + vine(96, 372, 200, 14) + torch(214, 690) + torch(866, 690)
    // The ground with the steps, and the pit.
    + block(200, 926, 680, 34, ['#E4DEF6', '#9A90C8'], 10) + block(130, 956, 820, 40, ['#D6CFEF', '#8E84BD'], 10)
    + box(0, 992, 1080, 928, fade('#4E9B57', '#1E5A4C')) + strewn(90, [0, 1000, 1080, 1910], (x, y, i) => line(`M${x} ${y}q4 -18 ${i % 2 ? 12 : -12} -24`, i % 3 ? '#7FD65F' : '#2B7A4A', 5))
    + block(30, 1000, 1020, 900, ['#DAD3F2', '#8177B2'], 60) + box(66, 1036, 948, 828, ink, 40) + box(70, 1044, 940, 820, fade('#4A2A3E', '#6B3F3A'), 38)
    + strewn(60, [90, 1070, 990, 1840], (x, y, i) => oval(x, y, 5 + i % 8, 4 + i % 5, i % 2 ? '#8A5A48' : '#3B2036'))
    + [[62, 1032], [1018, 1032], [62, 1868], [1018, 1868]].map(([x, y]) => oval(x, y, 30, 30, ink) + oval(x, y - 2, 26, 26, fade('#FFE98A', '#E0891F'))).join('')
    + mossy(40, 1004, 190, 30) + mossy(820, 1004, 180, 30) + mossy(380, 1004, 90, 22)
    + icon('hibiscus', 44, 1010, 70) + icon('mushroom', 1030, 1004, 76) + icon('lizard', 930, 992, 92, { flip: true }) + icon('parrot', 964, 372, 110, { flip: true })
    // Close leaves at the edges.
    + canopy(-20, ['#3FBF6B', '#11705A'], 12, 120) + canopy(-60, ['#58D068', '#17804F'], 10, 110)
    + [[-10, 980, 34], [-20, 900, 62], [1090, 980, -34], [1100, 880, -60]].map(([x, y, turn]) => frond(x, y, 110, turn)).join('');
};

/**
 * Each entry has the animal, the main colors and the colors of every other panel. The position
 * decides the file name, so the frog is door-1 and a new order would rename the pictures.
 */
const doors = [
  ['frog', ['#BFEA9A', '#4F9E63'], ['#8FCB78', '#3C8455']], ['owl', ['#A9DCFF', '#4A7FD0'], ['#7FBCF0', '#3A66B8']], ['tiger-face', ['#FFC49A', '#D2643A'], ['#F0A272', '#B84E2C']],
  ['monkey-face', ['#DDB8FF', '#7E4BD0'], ['#C195F5', '#6A3ABB']], ['lion', ['#FFE88A', '#E0911F'], ['#FFD260', '#C97A14']],
];

/** A stone door with two leaves, and a golden animal across both. */
const leaves = ([animal, tone, second]) => [0, 1].map(side => {
  // The left leaf starts at 0 and the right one at 230. The medallion, the animal and the seam use
  // 230 as a fixed number, so they stay centered only while the door is 460 wide.
  const x = side * door.w / 2;
  // Four panels, 126 apart, alternate between the two color pairs and end at 512 of 530. The
  // medallion and the animal are drawn after both leaves because they span them, and the seam
  // follows, or the animal would hide it.
  return box(x, 0, door.w / 2, door.h, ink) + box(x + 3, 3, door.w / 2 - 6, door.h - 6, fade(...tone)) + [0, 1, 2, 3].map(i =>
    box(x + 16, 16 + i * 126, door.w / 2 - 32, 118, second[1], 16) + box(x + 16, 20 + i * 126, door.w / 2 - 32, 114, fade(...(i % 2 ? tone : second)), 16)
    + box(x + 28, 26 + i * 126, door.w / 2 - 56, 5, '#FFFFFF77', 3)).join('')
    + [60, 470].map(y => oval(side ? door.w - 34 : 34, y, 13, 13, ink) + oval(side ? door.w - 34 : 34, y - 1, 10, 10, fade('#FFE98A', '#E0891F'))).join('');
}).join('')
  + oval(230, 272, 164, 164, ink) + oval(230, 268, 158, 158, fade('#FFE98A', '#C9721A')) + oval(230, 272, 136, 136, ink) + oval(230, 274, 132, 132, fade('#2B1658', second[1]))
  + [...Array(16)].map((_, i) => oval(230 + Math.sin(i * Math.PI / 8) * 147, 269 + Math.cos(i * Math.PI / 8) * 147, 6, 6, '#8A4A10')).join('')
  + icon(animal, 230, 374, 220, { filter: gold }) + mossy(0, 4, 110, 20) + line(`M230 0V${door.h}`, ink, 8) + line(`M233 0V${door.h}`, '#FFFFFF44', 3);

/** The treasury behind the doors. */
const hall = () => box(0, 0, 460, 530, fade('#3B1D6B', '#7A3A8C')) + oval(230, 330, 330, 330, haze('#FFD45A')) + [...Array(12)].map((_, i) => {
  const a = i * Math.PI / 6;
  // Each ray is 0.24 wide out of about 0.52 between two rays, so light and gaps alternate. The
  // length of 520 goes beyond the farthest corner, about 410 away, so the ends of the rays stay
  // out of sight.
  return shape(`M230 340L${230 + Math.cos(a) * 520} ${340 + Math.sin(a) * 520}L${230 + Math.cos(a + 0.24) * 520} ${340 + Math.sin(a + 0.24) * 520}z`, '#FFF3B0', 'opacity=".16"');
}).join('') + shape('M0 430h460v100H0z', fade('#C98A3A', '#6E3B18')) + strewn(46, [-10, 440, 470, 530], (x, y, i) => oval(x, y, 24, 13, '#A85A10') + oval(x, y - 4, 24, 12, fade('#FFF08A', '#F0A01F')));

/** A tile of the board: a slab with a worn symbol. */
const tile = (tones, sign) => box(6, 10, 244, 242, ink, 34) + box(10, 14, 236, 234, tones[1], 32) + box(10, 12, 236, 218, fade(tones[0], tones[1]), 32) + box(30, 20, 196, 8, '#FFFFFF99', 4)
  + `<g transform="translate(128 122)" fill="none" stroke-linecap="round" stroke-linejoin="round">${[['#FFFFFF88', 5], [tones[2], 0]].map(([color, drop]) => `<path d="${sign}" transform="translate(0 ${drop})" stroke="${color}" stroke-width="15"/>`).join('')}</g>`
  + strewn(7, [30, 40, 226, 214], (x, y, i) => oval(x, y, 5 + i % 3, 4, tones[2], 'opacity=".35"'));

/**
 * The third color is for the symbol and the specks. The tile draws the symbol in white first, 5
 * units lower, and then in this color, which leaves a light lower edge as if it were carved.
 */
const stones = [['#E9E4FB', '#A79DD4', '#857AB8'], ['#DDD6F5', '#9A90C8', '#786DAE']];
/**
 * Lines around the origin, which the tile moves to (128, 122). They stay within about 54 units of
 * it before the stroke width is added.
 */
const signs = ['M-50 0a50 50 0 1 1 50 50M-20 0a20 20 0 1 1 20 20', 'M0 -54L54 0 0 54 -54 0zM0 -12v24', 'M-52 34l26 -68 26 68 26 -68 26 68', 'M-50 -40h100v80h-66v-44h30'];
/**
 * The two stones alternate, and the second and third tiles get moss at different corners. The
 * tiles are finished text at this point, unlike the doors, which are put together when their
 * function is called.
 */
const tiles = signs.map((sign, i) => tile(stones[i % 2], sign) + (i === 1 ? mossy(14, 20, 90, 24) : i === 2 ? mossy(150, 20, 90, 24) : ''));

/**
 * The same lines twice: a pale stroke of 16 below a dark one of 9, which leaves a light rim of 3.5
 * on both sides. Both paths must stay identical, or the rim comes loose from the crack.
 */
const crack = line('M128 124L92 84 98 52 62 16M128 124L176 96 190 50 226 30M128 124L84 158 76 204 40 236M128 124L162 170 150 210 190 244M92 84L40 92M176 96L232 120M84 158L22 150', '#FFFFFF66', 16)
  + line('M128 124L92 84 98 52 62 16M128 124L176 96 190 50 226 30M128 124L84 158 76 204 40 236M128 124L162 170 150 210 190 244M92 84L40 92M176 96L232 120M84 158L22 150', ink, 9) + oval(128, 124, 16, 14, ink);

const shard = (points, [light, dark]) => shape(`M${points}z`, fade(light, dark), `stroke="${ink}" stroke-width="6" stroke-linejoin="round"`);
/**
 * The corners lie between 12 and 112, which leaves room for the outline within the 122 units of
 * the picture.
 */
const shards = [shard('20 70L44 18 96 12 112 60 70 108z', ['#F3EFFF', '#9A90C8']), shard('14 34L70 14 110 50 84 104 32 92z', ['#DDD6F5', '#857AB8']), shard('30 24L100 34 96 88 46 108z', ['#FFFFFF', '#A79DD4'])];

/** A step-cut gem: a flat top, and facets that each reflect the light differently. */
const gem = (w, h, [bright, light, middle, dark, edge]) => {
  // Eight corners, clockwise from the left end of the top edge. For 400 by 200, ring(16, 46)
  // starts with (62, 16), (338, 16), (384, 62) and (384, 138). Both sides must exceed twice the
  // inset plus the cut, or the corners cross. The innermost ring needs 188, so a side of 200
  // leaves a straight edge of 12.
  const ring = (inset, cut) => [[inset + cut, inset], [w - inset - cut, inset], [w - inset, inset + cut], [w - inset, h - inset - cut], [w - inset - cut, h - inset], [inset + cut, h - inset], [inset, h - inset - cut], [inset, inset + cut]];
  const outer = ring(16, 46), middleRing = ring(44, 36), inner = ring(70, 24);
  const path = points => 'M' + points.map(p => p.join(' ')).join('L') + 'z';
  // Facet i joins corners i and i + 1 of both rings, with the last one wrapping around to corner
  // 0. The rings must list their corners in the same order, and colors needs eight entries,
  // starting at the top and going clockwise. The thin stroke in the facet's own color closes the
  // fine gaps between neighbors.
  const facets = (from, to, colors) => from.map((p, i) => shape(path([p, from[(i + 1) % 8], to[(i + 1) % 8], to[i]]), colors[i], `stroke="${colors[i]}" stroke-width="1"`)).join('');
  // The edge lies 8 units inside the picture and its stroke adds 6, so 2 units stay free. The
  // outer facets are brightest at the top and dark at the bottom, while the inner ones have
  // another order, which makes the two rings stand apart.
  return shape(path(ring(8, 46)), edge, `stroke="${edge}" stroke-width="12" stroke-linejoin="round"`)
    + facets(outer, middleRing, [bright, light, middle, dark, dark, dark, middle, light]) + facets(middleRing, inner, [light, middle, dark, middle, light, middle, light, bright])
    + shape(path(inner), fade(light, middle)) + shape(`M${inner[7].join(' ')}L${inner[0].join(' ')}L${w * 0.56} 70L${70} ${h * 0.6}z`, '#FFFFFF', 'opacity=".45"')
    + shape(`M${w - 58} 40q6 24 30 30q-24 6 -30 30q-6 -24 -30 -30q24 -6 30 -30z`, '#FFFFFF');
};

/**
 * From the brightest color to the darkest, in the order that gem unpacks them. The last one is
 * used for the edge around the stone.
 */
const emerald = ['#D6FFE4', '#7CF5A8', '#2BD37B', '#0FA05E', '#0A5B45'];
const sapphire = ['#D9F3FF', '#84D4FF', '#2F9BFF', '#1666DC', '#15348F'];
const ruby = ['#FFE0EC', '#FF9CC0', '#FF4F8B', '#D31F63', '#7D0F46'];

/** The temple from a distance. */
const small = () => [0, 1, 2, 3].map(i => { const w = 96 + i * 40, y = 62 + i * 42; return box(128 - w / 2 - 4, y - 4, w + 8, 50, ink, 10) + box(128 - w / 2, y, w, 42, fade(i % 2 ? '#E4DEF6' : '#F3EFFF', i % 2 ? '#9A90C8' : '#A79DD4'), 7)
  + mossy(128 - w / 2 - 2, y + 2, 40 + i * 6, 18); }).join('')
  + box(88, 126, 80, 104, ink, 12) + box(94, 132, 68, 98, fade('#FFF08A', '#FF9A1F'), 8) + oval(128, 190, 40, 46, haze('#FFFFFF'))
  + `<g transform="translate(88 14) scale(.2)">${gem(400, 400, ruby)}</g>`;

/**
 * Each name leads to a width, a height and a function. The large pictures reuse the same drawings
 * in a scaled group, so the factor must match the size: 400 * 1.6 = 640 for the gems and 256 * 2 =
 * 512 for the icon. Numbers in names start at 1 and follow the order of the arrays.
 */
const pictures = {
  'temple/place': [1080, 1920, place], 'temple/hall': [460, 530, hall], 'temple/crack': [256, 256, () => crack],
  ...Object.fromEntries(doors.map((look, i) => [`temple/door-${i + 1}`, [460, 530, () => leaves(look)]])),
  ...Object.fromEntries(tiles.map((look, i) => [`temple/tile-${i + 1}`, [256, 256, () => look]])),
  ...Object.fromEntries(shards.map((look, i) => [`temple/shard-${i + 1}`, [122, 122, () => look]])),
  'temple/gem-wide': [400, 200, () => gem(400, 200, emerald)], 'temple/gem-tall': [200, 400, () => gem(200, 400, sapphire)], 'temple/gem-big': [400, 400, () => gem(400, 400, ruby)],
  'large/temple/gem-wide': [640, 320, () => `<g transform="scale(1.6)">${gem(400, 200, emerald)}</g>`], 'large/temple/gem-tall': [320, 640, () => `<g transform="scale(1.6)">${gem(200, 400, sapphire)}</g>`],
  'large/temple/gem-big': [640, 640, () => `<g transform="scale(1.6)">${gem(400, 400, ruby)}</g>`],
  'icons/temple': [256, 256, small], 'large/icons/temple': [512, 512, () => `<g transform="scale(2)">${small()}</g>`],
};

write(pictures);
