// Draws the worlds that players build, and writes their layouts, templates and texts.
// Run "npm install" in docs/tools once, then: node docs/tools/Worlds/draw.js
//   --content     only writes the layouts, templates and texts
//   --look FOLDER only saves a picture of each world, empty and finished
// Needs rsvg-convert (Debian's librsvg2-bin).
const fs = require('fs');
const path = require('path');
const { execFileSync } = require('child_process');
const brush = require('./brush.js');
const worlds = require('./worlds.js');

const root = path.join(__dirname, '../../..');
const [width, height] = [1080, 1180];
/**
 * The second replacement splits joined words before they become lower case: "CableCar" gives
 * cable-car, and "Dice Fair" gives dice-fair.
 */
const slug = name => name.replace(/[^A-Za-z0-9]+/g, '-').replace(/([a-z])([A-Z])/g, '$1-$2').toLowerCase();
const folder = world => world.name.replaceAll(' ', '');

const write = (file, text) => {
  const target = path.join(root, file);
  fs.mkdirSync(path.dirname(target), { recursive: true });
  fs.writeFileSync(target, text);
};

/** A piece with its outline, its light and its shadow. */
const inked = (world, [, , [x, y, r], draw]) => {
  // Must run before takeGlows, because drawing is what fills the list of glows. The glow then goes
  // behind the shadow and outside the ink filter, which would otherwise outline the halo.
  const body = draw();
  // A radius of 0 means no shadow, and x and y are then ignored. A radius of 150 gives an ellipse
  // 24 high from its centre.
  const shadow = r ? brush.oval(x, y, r, r * 0.16, world.ink, 'opacity=".4" filter="url(#soft)"') : '';
  return `${brush.takeGlows()}${shadow}<g filter="url(#ink)">${body}</g>`;
};

/** The outline of a piece that isn't built yet, as chalk on the ground. */
const chalked = ([, , , draw]) => {
  const body = draw();
  // The light is taken and dropped; left in the list, it would appear behind the next inked piece.
  brush.takeGlows();
  return `<g filter="url(#chalk)">${body}</g>`;
};

/**
 * Brings clutter into the form of a piece, with a radius of 0 and so without a shadow.
 */
const clutterPiece = ([name, , draw]) => [name, name, [0, 0, 0], draw];

/**
 * Returns a PNG. The content has to be complete before this call, because the definitions cover
 * only the gradients and filters requested so far.
 */
function render(world, content) {
  // Both filters widen the silhouette and fill it with a colour. The ink filter lays the piece on
  // top, while the chalk filter cuts the silhouette out, which leaves a ring and a faint dark
  // inside.
  const line = (id, radius, ink, fill) => `<filter id="${id}" x="-10%" y="-10%" width="120%" height="120%"><feMorphology in="SourceAlpha" operator="dilate" radius="${radius}" result="wide"/>
<feFlood flood-color="${ink}" result="ink"/><feComposite in="ink" in2="wide" operator="in" result="line"/>${fill}</filter>`;
  const svg = `<svg xmlns="http://www.w3.org/2000/svg" xmlns:xlink="http://www.w3.org/1999/xlink" viewBox="0 0 ${width} ${height}" width="${width}" height="${height}"><defs>${brush.definitions()}
<filter id="soft" x="-20%" y="-100%" width="140%" height="300%"><feGaussianBlur stdDeviation="7"/></filter>
${line('ink', 3, world.ink, '<feMerge><feMergeNode in="line"/><feMergeNode in="SourceGraphic"/></feMerge>')}
${line('chalk', 4, '#fff', `<feComposite in="line" in2="SourceAlpha" operator="out" result="edge"/><feFlood flood-color="${world.ink}" flood-opacity=".2" result="dark"/>
<feComposite in="dark" in2="SourceAlpha" operator="in" result="inside"/><feComponentTransfer in="edge" result="chalk"><feFuncA type="linear" slope=".75"/></feComponentTransfer><feMerge><feMergeNode in="inside"/><feMergeNode in="chalk"/></feMerge>`)}
</defs>${content}</svg>`;
  // The buffer allows 256 MiB of output; Node's default of 1 MiB could be too small for a picture
  // of this size.
  return execFileSync('rsvg-convert', ['--unlimited'], { input: svg, maxBuffer: 1 << 28 });
}

const empty = world => world.ground() + world.pieces.map(chalked).join('');
const finished = world => world.ground() + world.pieces.map(piece => inked(world, piece)).join('');

/** The bricks for building, and the other pictures on the screens. */
async function drawIcons() {
  // Loaded here and in draw rather than at the top, so that --content and --look work without
  // sharp.
  const sharp = require('sharp');
  // The upper brick comes last because it covers parts of the two below it.
  const bricks = [[14, 172], [110, 192], [62, 118]].map(([x, y]) => brush.brick(x, y, 104, 58, 46)).join('');
  for (const [name, content] of Object.entries({ bricks, hammer: brush.icon('hammer', 128, 243, 256), crane: brush.icon('building-construction', 128, 243, 256) })) {
    const svg = `<svg xmlns="http://www.w3.org/2000/svg" xmlns:xlink="http://www.w3.org/1999/xlink" viewBox="0 0 256 256" width="256" height="256"><defs>${brush.definitions()}</defs>${content}</svg>`;
    await sharp(execFileSync('rsvg-convert', { input: svg })).webp({ quality: 84, effort: 6 }).toFile(path.join(root, 'assets/icons', name + '.webp'));
  }
}

async function draw(world) {
  const sharp = require('sharp');
  const pictures = path.join(root, 'assets/worlds', slug(world.name));
  fs.mkdirSync(pictures, { recursive: true });
  const save = (image, name) => image.webp({ quality: 84, effort: 6 }).toFile(path.join(pictures, name + '.webp'));
  await save(sharp(render(world, empty(world))), 'ground');
  await save(sharp(render(world, finished(world))).resize(540), 'finished');

  // Each piece is cut out of the picture of the whole place, which determines its position.
  const places = {};
  // Each piece is rendered alone on the full canvas, where one unit is one pixel. Trimming the
  // transparent border leaves the piece with its glow and shadow, and the trimmed distance is its
  // position. Sharp reports these offsets as negative numbers, hence the minus signs.
  for (const piece of [...world.pieces, ...world.clutter.map(clutterPiece)]) {
    const { data, info } = await sharp(render(world, inked(world, piece))).trim({ background: '#0000', threshold: 1 }).png().toBuffer({ resolveWithObject: true });
    places[piece[0]] = [-info.trimOffsetLeft, -info.trimOffsetTop, info.width, info.height];
    await save(sharp(data), slug(piece[0]));
  }

  return places;
}

// Has to be set before main loads content.js, which requires this file in turn and reads these
// exports.
module.exports = { root, slug, folder, write, worlds };

async function main() {
  const look = process.argv.indexOf('--look');
  if (look > 0) {
    for (const world of worlds) {
      // Clutter is drawn here but not into the ground picture, since the game places it as
      // separate objects. The target folder must already exist.
      fs.writeFileSync(path.join(process.argv[look + 1], slug(world.name) + '-empty.png'), render(world, empty(world) + world.clutter.map(c => inked(world, clutterPiece(c))).join('')));
      fs.writeFileSync(path.join(process.argv[look + 1], slug(world.name) + '.png'), render(world, finished(world)));
    }

    return;
  }

  // Keeps the measured rectangles between runs, so --content needs a file from an earlier full
  // run.
  const file = path.join(__dirname, 'places.json');
  if (!process.argv.includes('--content')) {
    await drawIcons();
    const places = {};
    for (const world of worlds) {
      places[folder(world)] = await draw(world);
    }

    const rows = Object.entries(places).map(([world, pieces]) =>
      `  "${world}": {\n${Object.entries(pieces).map(([name, place]) => `    "${name}": [${place.join(', ')}]`).join(',\n')}\n  }`);
    fs.writeFileSync(file, `{\n${rows.join(',\n')}\n}\n`);
  }

  require('./content.js')(JSON.parse(fs.readFileSync(file)));
}

// Without this check, loading this file from another script would start the drawing.
if (require.main === module) {
  main();
}
