// Writes the pictures that a script has drawn with the brush into the assets or, with --look FOLDER, as PNG files for a preview.
const fs = require('fs');
const path = require('path');
const { execFileSync } = require('child_process');
const sharp = require('sharp');
const { definitions } = require('./brush.js');

/** Expects an object with each picture's name, and its width, height and drawing function. */
module.exports = async pictures => {
  const look = process.argv.indexOf('--look');
  const target = look > 0 ? process.argv[look + 1] : path.join(__dirname, '../../../assets');
  for (const [name, [w, h, draw]] of Object.entries(pictures)) {
    const body = draw();
    const svg = `<svg xmlns="http://www.w3.org/2000/svg" xmlns:xlink="http://www.w3.org/1999/xlink" viewBox="0 0 ${w} ${h}" width="${w}" height="${h}"><defs>${definitions()}</defs>${body}</svg>`;
    const file = path.join(target, name + (look > 0 ? '.png' : '.webp'));
    fs.mkdirSync(path.dirname(file), { recursive: true });
    const image = sharp(execFileSync('rsvg-convert', ['--unlimited'], { input: svg, maxBuffer: 1 << 28 }));
    await (look > 0 ? image.png() : image.webp({ quality: 84, effort: 6 })).toFile(file);
  }
};
