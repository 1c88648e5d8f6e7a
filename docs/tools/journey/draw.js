// Draws the bosses of the duel journey, and the places on the way to them: npm install && node draw.js
//   --look FOLDER  only saves all places and figures as PNG files
// Needs rsvg-convert (Debian's librsvg2-bin).
const fs = require('fs');
const path = require('path');
const { execFileSync } = require('child_process');
const brush = require('../Worlds/brush.js');
const bosses = require('./bosses.js');

const { fade, oval, shape, icon, strewn } = brush;
const root = path.join(__dirname, '../../..');
const [width, height] = [1080, 1920];

// The path from the player's feet (0) to the boss's (1). DuelJourneyPath has the same curve.
const at = t => [540 + (340 - 200 * t) * Math.sin(Math.PI * 3 * (1 - t)), 1480 - 740 * t];

function way([light, dark]) {
  // t runs from -0.6 to 1. At -0.6 the path is at y = 1480 + 444 = 1924, just below the picture,
  // so it enters from the bottom edge.
  const steps = [...Array(161)].map((_, i) => (i - 60) / 100);
  // Moves each point at right angles to the path, by a width that shrinks from 74 at the player to
  // 34 at the boss. The factor 0.62 flattens the vertical part, as if seen at a slant.
  const edge = (side, wide) => steps.map(t => {
    const [x0, y0] = at(t - 0.004), [x1, y1] = at(t + 0.004), [x, y] = at(t), length = Math.hypot(x1 - x0, y1 - y0), w = (74 - 40 * t + wide) * side;
    return `${(x - (y1 - y0) / length * w).toFixed(1)} ${(y + (x1 - x0) / length * w * 0.62).toFixed(1)}`;
  });
  // One edge runs forward and the other back, which closes the outline.
  const ribbon = (wide, down, fill, more = '') => `<g transform="translate(0 ${down})">${shape(`M${edge(1, wide).join('L')}L${edge(-1, wide).reverse().join('L')}z`, fill, more + ` stroke="${fill}" stroke-width="10" stroke-linejoin="round"`)}</g>`;
  return ribbon(12, 14, dark, 'opacity=".55"') + ribbon(6, 6, dark) + ribbon(-4, 0, light);
}

/**
 * Vertical distance counts 1.3 times, so a dot needs 110 to the side but only about 85 above or
 * below.
 */
const isFree = (x, y) => [...Array(60)].every((_, i) => { const [a, b] = at(i / 59); return Math.hypot(a - x, (b - y) * 1.3) > 110; });

function place(boss) {
  const back = boss.back(), light = brush.takeGlows();
  const ground = shape('M-20 690q260 -56 560 -26t560 -14V1960H-20z', fade(...boss.ground));
  const grain = strewn(150, [0, 700, 1080, 1900], (x, y, i) => isFree(x, y) ? oval(x, y, 4 + (y - 600) / 220, 2 + (y - 600) / 420, boss.grain[i % 2], 'opacity=".5"') : '');
  // Sorts a copy by the foot, so that nearer things cover farther ones and the boss's list keeps
  // its order.
  const things = [...boss.things].sort((a, b) => a[2] - b[2]).map(([name, x, y, size]) =>
    `${oval(x, y - 4, size * 0.42, size * 0.08, boss.ink, 'opacity=".28" filter="url(#soft)"')}${icon(name, x, y, size)}`).join('');
  return svg(width, height, boss, brush.box(0, 0, width, 720, fade(...boss.sky)) + light + back + ground + grain + way(boss.way) + things);
}

function figure(boss) {
  // Size 0 stands for no crown.
  const [name, options] = boss.figure, [x, y, size, turn] = boss.crown ?? [0, 0, 0, 0];
  // The crown is inside the filtered group, so one outline surrounds it and the figure.
  return svg(460, 460, boss, `<g filter="url(#ink)">${icon(name, 230, 444, 390, options)}${size ? icon('crown', x, y, size, { turn }) : ''}</g>`);
}

/**
 * The content is an argument and therefore complete before definitions() is called here, after
 * every fade and tint of the picture.
 */
function svg(w, h, boss, content) {
  return `<svg xmlns="http://www.w3.org/2000/svg" xmlns:xlink="http://www.w3.org/1999/xlink" viewBox="0 0 ${w} ${h}" width="${w}" height="${h}"><defs>${brush.definitions()}
<filter id="soft"><feGaussianBlur stdDeviation="7"/></filter>
<filter id="ink" x="-10%" y="-10%" width="120%" height="120%"><feMorphology in="SourceAlpha" operator="dilate" radius="5" result="wide"/><feFlood flood-color="${boss.ink}" result="ink"/><feComposite in="ink" in2="wide" operator="in" result="line"/><feMerge><feMergeNode in="line"/><feMergeNode in="SourceGraphic"/></feMerge></filter>
</defs>${content}</svg>`;
}

/**
 * The PNG comes back through standard output, and execFileSync throws if it exceeds maxBuffer,
 * here 256 MiB.
 */
const render = picture => execFileSync('rsvg-convert', ['--unlimited'], { input: picture, maxBuffer: 1 << 28 });

async function main() {
  const look = process.argv.indexOf('--look');
  if (look > 0) {
    for (const boss of bosses) {
      // The folder must exist, as it isn't created here.
      fs.writeFileSync(path.join(process.argv[look + 1], boss.id + '.png'), render(place(boss)));
      fs.writeFileSync(path.join(process.argv[look + 1], boss.id + '-figure.png'), render(figure(boss)));
    }

    return;
  }

  const sharp = require('sharp');
  // Only the width is given, so the height keeps the proportions: a place stays 1080 by 1920.
  const save = (picture, file, size) => sharp(render(picture)).resize(size).webp({ quality: 80, effort: 6 }).toFile(path.join(root, 'assets', file + '.webp'));
  fs.mkdirSync(path.join(root, 'assets/journey'), { recursive: true });
  for (const boss of bosses) {
    await save(place(boss), `journey/${boss.id}-land`, width);
    await save(figure(boss), `journey/${boss.id}`, 460);
    await save(figure(boss), `avatars/boss-${boss.id}`, 256);
  }
}

main();
