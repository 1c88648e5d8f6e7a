// Writes the game's files for the worlds: a layout for each place and piece, templates of worlds and tasks, and English texts.
const fs = require('fs');
const path = require('path');
const { root, slug, folder, write, worlds } = require('./draw.js');

// A world costs 100 bricks, and the pieces of each chain get more expensive.
const costs = { 3: [5, 10, 16], 4: [4, 8, 11, 15] };

// Takes the rectangles [left, top, width, height] by folder name and then by piece name. A piece
// without a rectangle throws in layout, so a new or renamed piece has to be drawn before its
// content can be written.
module.exports = places => {
  const texts = [];
  for (const world of worlds) {
    const group = slug(world.name).replaceAll('-', '_');
    const pictures = 'worlds/' + slug(world.name);
    const layouts = 'UI/Worlds/' + folder(world);
    const place = name => places[folder(world)][name];
    const layout = (name, comment, sprite, [left, top, w, h]) => write(`assets/${layouts}/${name}.xml`,
      `<!-- ${comment} -->\n<Decoration.Piece left="${left}" top="${top}" w="${w}" h="${h}" Picture.sprite="${pictures}/${sprite}"/>\n`);

    // Clears old layouts first, so that a renamed or removed piece leaves no file behind. With
    // force, a folder that doesn't exist yet is no error.
    fs.rmSync(path.join(root, 'assets', layouts), { recursive: true, force: true });
    write(`assets/${layouts}/World.xml`, `<!-- ${world.name}, before anything is built. -->\n<Decoration.Place Ground.sprite="${pictures}/ground"/>\n`);
    texts.push(`world_${group}=${world.name}`);

    // IceCream in Sunny Bay becomes e_task_sunny_bay_ice_cream. Its text key is the same without
    // the leading "e_".
    const taskOf = name => `e_task_${group}_${slug(name).replaceAll('-', '_')}`;
    // Ids follow the order of the pieces, starting at 1, and clutter continues after them: with
    // ten pieces, the first clutter gets 11. Reordering the pieces therefore changes their ids.
    const pieceIds = Object.fromEntries(world.pieces.map(([name], i) => [name, i + 1]));
    const clutter = world.clutter.map(([name, builtOver], i) => ({ name, builtOver, id: world.pieces.length + i + 1 }));
    const objects = [];
    const markers = [];
    // The index is read before the push, so the first object gets 0 and the order of the calls is
    // the sibling order.
    const add = (name, id) => objects.push(`        { "id": ${id}, "prefab": "${layouts}/${name}", "sibling_index": ${objects.length} }`);
    // Clutter is added before the pieces and so gets the lowest sibling indexes, despite its
    // higher ids.
    clutter.forEach(({ name, id }) => {
      layout(name, 'Lies in the way until something is built there.', slug(name), place(name));
      add(name, id);
    });
    for (const [name, title] of world.pieces) {
      layout(name, title + '.', slug(name), place(name));
      add(name, pieceIds[name]);
      texts.push(`${taskOf(name).slice(2)}=${title}`);
      // Stays an empty string when no clutter lies under this piece, and then the marker below
      // omits remove_objects.
      const removed = clutter.filter(({ builtOver }) => builtOver === name).map(({ id }) => `{ "id": ${id} }`).join(', ');
      markers.push(`        {
          "task_etid": "${taskOf(name)}",
          "task_prefab": "UI/Decoration/Marker",${removed && `\n          "remove_objects": [${removed}],`}
          "add_objects": [{ "id": ${pieceIds[name]} }]
        }`);
    }

    // The first task of a chain has no requirement; each later one requires its predecessor. The
    // chain's length selects the prices, so only 3 or 4 pieces work. One chain of four and two of
    // three cost 38 + 31 + 31 = 100.
    world.chains.forEach((chain, row) => chain.forEach((name, i) => write(`content/Engagement/Decoration/${folder(world)}/${taskOf(name)}.json`, `{
  "entityTemplateId": "${taskOf(name)}",
  "tags": ["Task"],
  "components": {
    "task": {
      "group_id": "${group}",${i === 0 ? '' : `\n      "required_completed_tasks": ["${taskOf(chain[i - 1])}"],`}
      "required_items": [{ "amount": ${costs[chain.length][i]}, "item_etid": "e_resource_decorate" }],
      "presentation": { "name": { "key": "${taskOf(name).slice(2)}" }, "display_order": ${row + 1}, "icon_asset": { "path": "${pictures}/${slug(name)}" } }
    }
  }
}
`)));

    write(`content/Engagement/Decoration/${folder(world)}/e_world_${group}.json`, `{
  "entityTemplateId": "e_world_${group}",
  "tags": ["TaskWorld"],
  "components": {
    "task_world": {
      "prefab": "${layouts}/World",
      "task_group_id": "${group}",
      "task_object_params": [
${objects.join(',\n')}
      ],
      "task_marker_params": [
${markers.join(',\n')}
      ]
    }
  }
}
`);
  }

  write('content/Texts/en-US/General.Worlds.txt', texts.join('\n') + '\n');
};
