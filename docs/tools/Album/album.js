// Creates the card album from pages.js: the templates of its cards and terms, and a picture for each card, page and pack.
// Run "npm install" in docs/tools once, then: node docs/tools/Album/album.js [--content]. With --content, it only writes the templates.
const fs = require('fs');
const path = require('path');
const pages = require('./pages.js');

const root = path.join(__dirname, '../../..');
/**
 * Runs of other characters become one hyphen, so trimming one at each end is enough: "It's a
 * Trap!" gives "it-s-a-trap". Names that differ just in punctuation share an id and would
 * overwrite each other's files.
 */
const idOf = name => name.toLowerCase().replace(/[^a-z0-9]+/g, '-').replace(/^-|-$/g, '');
const templateOf = name => 'e_album_card_' + idOf(name).replaceAll('-', '_');

// An album runs for 57 days, followed by a pause of 6 days, so that each one begins on a Monday. The schedule covers five years.
const firstDay = Date.UTC(2026, 10, 30);
const albums = 29;
// The rewards for the whole album besides gems. The first album gives the yellow die.
const dice = [['e_tile_teddy', 'Teddy'], ['e_tile_popcorn', 'Popcorn'], ['e_tile_balloon', 'Balloon'], ['e_tile_volcano', 'Volcano'], ['e_tile_magician', 'Magician'], ['e_tile_big_wheel', 'BigWheel']];

/**
 * Overwrites files but never deletes any, so the template of a renamed card stays behind under its
 * old id.
 */
const write = (file, text) => {
  const target = path.join(root, 'content/Achievements/Album', file);
  fs.mkdirSync(path.dirname(target), { recursive: true });
  fs.writeFileSync(target, text);
};

function writeContent() {
  for (const page of pages) {
    // The stars run parallel to the cards; a missing entry would put the word undefined into the
    // file and break the JSON. JSON.stringify adds the quotes and escapes those inside the name.
    page.cards.forEach(([name], i) => write(`Cards/${templateOf(name)}.json`, `{
  "entityTemplateId": "${templateOf(name)}",
  "tags": ["AlbumCard"],
  "components": {
    "album_card": { "display_asset": { "path": "cards/${idOf(name)}" }, "stars_amount": ${page.stars[i]}, "name": ${JSON.stringify(name)} }
  }
}
`));
  }

  // The card ids come from the same templateOf() that names the card files. The joins put commas
  // just between entries, as JSON allows no trailing one.
  write('e_album.json', `{
  "entityTemplateId": "e_album",
  "tags": ["Abstract"],
  "components": {
    "album_event": {
      "name": "main",
      "album_subcategories": [
${pages.map(page => `        {
          "name": ${JSON.stringify(page.name)},
          "display_asset": { "path": "cards/page-${idOf(page.name)}" },
          "subcategory_completion_reward": {
            "grant_type": "ResourceGrant",
            "grant_amount": 8,
            "grant_subject_id": "e_resource_gems"
          },
          "card_etids": [
${page.cards.map(([name]) => `            "${templateOf(name)}"`).join(',\n')}
          ]
        }`).join(',\n')}
      ]
    }
  }
}
`);

  for (let i = 0; i < albums; i++) {
    // 63 days are the 57 of the album and the 6 of the pause. In UTC, daylight saving can't shift
    // a start.
    const start = new Date(firstDay + i * 63 * 86400000);
    // The plus turns the Date into a number; without it, the addition would join two strings.
    const end = new Date(+start + 57 * 86400000);
    // The UTC getters match firstDay; local ones could give the day before. Months count from 0,
    // hence the + 1.
    const date = day => `{ "year": ${day.getUTCFullYear()}, "month": ${day.getUTCMonth() + 1}, "day": ${day.getUTCDate()} }`;
    const name = `e_album_${start.toISOString().slice(0, 10).replaceAll('-', '_')}`;
    // Index 1 takes the first die of the list, 6 the last, and 7 begins again. The last album, 28,
    // gets 27 % 6 = 3, the volcano.
    const [die, look] = i === 0 ? ['e_tile_default_yellow', 'Sunny'] : dice[(i - 1) % dice.length];
    write(`Terms/${name}.json`, `{
  "entityTemplateId": "${name}",
  "inherits": "e_album",
  "tags": ["AlbumEvent"],
  "components": {
    "album_event": {
      "event_etid": "${name}",
      "start_calendar_date": ${date(start)},
      "end_calendar_date": ${date(end)},
      "album_completion_rewards": [
        { "grant_type": "ResourceGrant", "grant_amount": 100, "override_icon": { "path": "icons/gem" }, "grant_subject_id": "e_resource_gems" },
        { "grant_type": "ResourceGrant", "grant_amount": 5, "override_icon": { "path": "icons/shield" }, "grant_subject_id": "e_resource_undo_power_up" },
        { "grant_type": "TileStyleGrant", "grant_amount": 1, "override_icon": { "path": "UI/Tiles/${look}" }, "grant_subject_id": "${die}" }
      ]
    }
  }
}
`);
  }
}

const size = 256;

/** The picture of a page: the background, hazy objects behind, and the others with a shared outline in the page's ink and a shadow below. */
function scene(page, [hero, front = '', back = ''], index) {
  // Loaded here and not at the top, so that --content works without the npm packages.
  const { icons, aliases = {} } = require('@iconify-json/fluent-emoji/icons.json');
  // Some names are aliases, whose drawing is stored under a parent. A name that is neither an icon
  // nor an alias throws here.
  const icon = name => (icons[name] ?? icons[aliases[name]?.parent]).body;
  // SVG applies these from right to left: the middle of the 32-unit icon moves to the origin, is
  // scaled and turned there, and then goes to x, y.
  const put = ([name, x, y, s, turn]) => `<g transform="translate(${x} ${y}) rotate(${turn}) scale(${s / 32}) translate(-16 -16)">${icon(name)}</g>`;

  // Mirrors every other card, so that a page doesn't look stamped.
  const side = index % 2 ? -1 : 1;
  // x is an offset from the middle, y a position. For at(78, 206, 58, 12), an even card gets x =
  // 206 and a turn of 12, an odd one x = 50 and -12.
  const at = (x, y, s, turn) => name => [name, 128 + side * x, y, s, side * turn];
  const frontPlaces = [at(78, 206, 58, 12), at(-80, 208, 52, -12)];
  const backPlaces = [at(-80, 64, 76, -8), at(82, 54, 62, 8)];
  // Names are separated by commas without spaces. There are two places in front and two behind, so
  // a third name would fail.
  const place = (list, places) => list.split(',').filter(Boolean).map((name, i) => places[i](name));
  const things = [at(0, 136, 162, -4)(hero), ...place(front, frontPlaces)];
  // x and y are the middle of a thing, so its shadow is moved down towards its foot: the hero's
  // lies at 136 + 162 * 0.44 = 207.
  const shadows = things.map(([, x, y, s]) => `<ellipse cx="${x}" cy="${y + s * 0.44}" rx="${s * 0.4}" ry="${s * 0.09}" fill="${page.ink}" opacity=".45" filter="url(#soft)"/>`);
  // Later elements cover earlier ones: the shadows come before the outlined things, so none falls
  // on a neighbour. page.set is inserted as raw SVG, right above the sky.
  return `<svg xmlns="http://www.w3.org/2000/svg" xmlns:xlink="http://www.w3.org/1999/xlink" viewBox="0 0 ${size} ${size}"><defs>
<linearGradient id="sky" x1="0" y1="0" x2="0" y2="1"><stop offset="0" stop-color="${page.top}"/><stop offset="1" stop-color="${page.bottom}"/></linearGradient>
<radialGradient id="light" cx=".5" cy=".42" r=".55"><stop offset="0" stop-color="#fff" stop-opacity=".75"/><stop offset="1" stop-color="#fff" stop-opacity="0"/></radialGradient>
<linearGradient id="shade" x1="0" y1="0" x2="0" y2="1"><stop offset=".6" stop-color="${page.ink}" stop-opacity="0"/><stop offset="1" stop-color="${page.ink}" stop-opacity=".35"/></linearGradient>
<filter id="soft" x="-30%" y="-30%" width="160%" height="160%"><feGaussianBlur stdDeviation="5"/></filter>
<filter id="haze" x="-10%" y="-10%" width="120%" height="120%"><feGaussianBlur stdDeviation=".35"/><feComponentTransfer><feFuncA type="linear" slope=".8"/></feComponentTransfer></filter>
<filter id="ink" x="-20%" y="-20%" width="140%" height="140%"><feFlood flood-color="${page.ink}" result="ink"/><feMorphology in="SourceAlpha" operator="dilate" radius="1.1" result="wide"/><feComposite in="ink" in2="wide" operator="in" result="line"/><feMerge><feMergeNode in="line"/><feMergeNode in="SourceGraphic"/></feMerge></filter>
</defs><rect width="${size}" height="${size}" fill="url(#sky)"/>${page.set}<rect width="${size}" height="${size}" fill="url(#light)"/>
${place(back, backPlaces).map(thing => `<g filter="url(#haze)">${put(thing)}</g>`).join('')}${shadows.join('')}
${things.map(thing => `<g filter="url(#ink)">${put(thing)}</g>`).join('')}<rect width="${size}" height="${size}" fill="url(#shade)"/></svg>`;
}

const packs = {
  brown: ['#E8A467', '#8A4B22', '#4A230C'], green: ['#8FE86B', '#1F9A45', '#0B4A20'], blue: ['#7FD6FF', '#2463E0', '#0B2C6B'],
  purple: ['#D9A0FF', '#7A2FD6', '#35107A'], red: ['#FF9A7A', '#E0243F', '#6B0A1E'],
};

/** A closed pack of cards: foil in its colour, pressed together at both ends, with a die on a star. */
function pack([light, dark, ink]) {
  const { icons } = require('@iconify-json/fluent-emoji/icons.json');
  // 13 points, 17 apart, run from x = 18 to 222. The odd count puts both ends at y = 22, where the
  // sides begin. The teeth below run back from right to left, so that the outline doesn't cross
  // itself.
  const teeth = [...Array(13)].map((_, i) => `L${18 + i * 17} ${i % 2 ? 10 : 22}`).join('');
  const teethBelow = [...Array(13)].map((_, i) => `L${222 - i * 17} ${i % 2 ? 310 : 298}`).join('');
  const shape = `M18 22${teeth}L222 298${teethBelow}z`;
  return `<svg xmlns="http://www.w3.org/2000/svg" xmlns:xlink="http://www.w3.org/1999/xlink" viewBox="0 0 240 320"><defs>
<linearGradient id="foil" x1="0" y1="0" x2="1" y2="1"><stop offset="0" stop-color="${light}"/><stop offset=".55" stop-color="${dark}"/><stop offset="1" stop-color="${ink}"/></linearGradient>
<radialGradient id="glow"><stop offset="0" stop-color="#fff" stop-opacity=".9"/><stop offset="1" stop-color="#fff" stop-opacity="0"/></radialGradient>
<clipPath id="inside"><path d="${shape}"/></clipPath></defs>
<path d="${shape}" fill="url(#foil)" stroke="${ink}" stroke-width="7" stroke-linejoin="round"/>
<g clip-path="url(#inside)"><path d="M0 0h240v48H0zM0 272h240v48H0z" fill="${ink}" opacity=".28"/>${[...Array(24)].map((_, i) =>
  `<path d="M${i * 10} 14v30M${i * 10} 276v30" stroke="#fff" stroke-width="2" opacity=".28"/>`).join('')}
<circle cx="120" cy="160" r="112" fill="url(#glow)"/><path d="M-20 190L150 20h44L-20 234zM60 320L260 120v18L78 320z" fill="#fff" opacity=".2"/></g>
<g transform="translate(46 82) scale(4.6)">${icons['glowing-star'].body}</g><g transform="translate(84 128) rotate(-8 36 36) scale(2.3)">${icons['game-die'].body}</g></svg>`;
}

async function draw() {
  const { Resvg } = require('@resvg/resvg-js');
  const sharp = require('sharp');
  const folder = path.join(root, 'assets/cards');
  const large = path.join(root, 'assets/large/cards');
  fs.mkdirSync(large, { recursive: true });
  // Hides the outer write(). Each width is rendered from the vectors, not resized, and the height
  // follows the view box: a pack of 240 by 320 becomes 640 by about 853.
  const write = (target, name, svg, width) => sharp(new Resvg(svg, { fitTo: { mode: 'width', value: width } }).render().asPng())
    .webp({ quality: 80, effort: 6 }).toFile(path.join(target, name + '.webp'));
  const save = (name, svg) => write(folder, name, svg, 384);
  for (const [name, colors] of Object.entries(packs)) {
    await write(folder, 'pack-' + name, pack(colors), 320);
    await write(large, 'pack-' + name, pack(colors), 640);
  }

  for (const page of pages) {
    await save('page-' + idOf(page.name), scene(page, page.cover, 0));
    // What follows the name is the hero, front and back for scene(). The file names have to match
    // the paths in writeContent(). A card called "Page Owl" would collide with the picture of a
    // page called "Owl".
    for (const [i, [name, ...things]] of page.cards.entries()) {
      await save(idOf(name), scene(page, things, i));
    }
  }
}

writeContent();
// The templates are written synchronously, so they are complete before drawing starts and stay if
// it fails.
if (!process.argv.includes('--content')) {
  draw();
}
