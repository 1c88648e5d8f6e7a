// The worlds that players build: each is a place of 1080 x 1180 with ten pieces. A piece is drawn at its position in the world's picture;
// its foot is the position of its shadow. Pieces are drawn from back to front. Chains define the order in which pieces are built.
const { fade, haze, glow, strewn, tint, hue, icon, box, oval, shape, line, wood, post, stall, snow, parasol, burst, firs, cloud } = require('./brush.js');

/**
 * This is a reference such as url(#d1), not a colour. Calling fade registers the gradient in the
 * brush's shared map, and it takes effect only in an SVG that includes the brush's definitions.
 * The gradient spans the shape that it fills, so the light end lies at the highest point of the
 * beach and the dark end at the bottom of the picture, wherever the shoreline is moved.
 */
const sand = fade('#FFE9B0', '#F2BE6B');

/**
 * A piece is [name, title, [x, y, r], draw]. The name is the key that chains, clutter and the
 * saved rectangles use, and file names and task ids derive from it; the title is only the English
 * text. With an r of 0, as for the jetty, there is no shadow and x and y have no effect. Clutter
 * is [name, piece built over it, draw], so Driftwood is listed in remove_objects of the Hut's
 * marker. Each piece belongs in exactly one chain, since the chains are what produces the task
 * files.
 */
const sunnyBay = {
  name: 'Sunny Bay', ink: '#0E3A78',
  // Later shapes hide the edges of earlier ones. The sea starts at 450 and covers the lower halves
  // of the islands, then runs to 870, well below the shoreline, so no gap can open. The beach is
  // one curve drawn three times, at 748, 772 and 788, which leaves two bands of foam, 24 and 16
  // high; a change to the curve has to be made in all three. The sun uses haze directly: glow
  // would put its light into the list meant for pieces, and chalked would discard it.
  ground: () => box(0, 0, 1080, 1180, fade('#37B9FF', '#D4F6FF'))
    + oval(850, 210, 260, 260, haze('#FFF6B8')) + oval(850, 210, 62, 62, '#FFF3A0')
    + cloud(170, 250, 1.1) + cloud(560, 190, 0.8, '#fff', 0.75) + cloud(980, 350, 0.9, '#fff', 0.6)
    + oval(230, 452, 250, 78, fade('#8FDCA0', '#4FB78A')) + oval(60, 456, 170, 110, fade('#6FCB8E', '#3DA27E'))
    + box(0, 450, 1080, 420, fade('#38C6F0', '#1D8FE0'))
    + strewn(30, [-20, 474, 1040, 740], (x, y, i) => line(`M${x} ${y}q18 -9 36 0t36 0`, '#FFFFFF', 5, `opacity="${0.25 + (i % 3) * 0.12}"`))
    + shape('M0 748q150 -44 300 -10t330 -12 290 -8 160 -20V1180H0z', '#BDF3FF', 'opacity=".8"')
    + shape('M0 772q150 -44 300 -10t330 -12 290 -8 160 -20V1180H0z', '#FFFFFF')
    + shape('M0 788q150 -44 300 -10t330 -12 290 -8 160 -20V1180H0z', sand)
    + strewn(80, [0, 810, 1080, 1180], (x, y, i) => oval(x, y, 3 + i % 3, 2, '#C98F42', 'opacity=".45"'))
    + shape('M380 1180q40 -120 200 -150t170 -140q20 130 -70 200t-40 90z', '#FFF3CF', 'opacity=".6"')
    + icon('spiral-shell', 690, 1150, 44, { turn: 20 }) + icon('crab', 66, 960, 56, { turn: -8 }) + icon('coral', 1032, 1010, 50),
  pieces: [
    ['Lighthouse', 'Lighthouse', [905, 596, 150], () => shape('M760 606q14 -66 80 -70 30 -34 82 -14 66 -16 86 34 50 8 54 50z', fade('#B9BDD6', '#6D7299'))
      + shape('M846 556L866 268h84l20 288z', fade('#FFFFFF', '#CBD6F2', true))
      + [[0, 0.16], [0.34, 0.52], [0.7, 0.88]].map(([a, b]) => { const at = t => [866 - 20 * t, 950 + 20 * t, 268 + 288 * t]; const [l1, r1, y1] = at(a), [l2, r2, y2] = at(b);
        // The function at gives the tower's left edge, right edge and height at a fraction t of
        // its way down, so that each stripe follows the taper. The stripe from 0.34 to 0.52 starts
        // at y 365.92 between x 859.2 and 956.8, and ends at y 417.76 between 855.6 and 960.4. The
        // numbers repeat those of the white tower path above, so both must change together. The
        // stripes come before the door and the window, which partly cover them.
        return shape(`M${l1} ${y1}H${r1}L${r2} ${y2}H${l2}z`, fade('#FF6A5C', '#C92246', true)); }).join('')
      + box(890, 480, 36, 76, fade('#7A421F', '#4A230C'), 18) + box(894, 360, 28, 40, '#2F6FC4', 14)
      + glow(908, 222, 150, 90, '#FFF07A') + box(872, 190, 72, 66, fade('#FFF6A8', '#FFC531'), 6) + box(904, 190, 8, 66, '#8A3A2C')
      + box(850, 252, 116, 20, fade('#5A6396', '#343B6B'), 8) + shape('M862 194q46 -76 92 0z', fade('#FF6A5C', '#B81D40')) + oval(908, 152, 9, 9, '#FFD84A')],
    ['Sailboat', 'Little sailing boat', [488, 608, 130], () => line('M478 330V560', '#8E4F27', 12) + shape('M490 336q120 110 106 200H490z', fade('#FFFFFF', '#D5E2FF'))
      + shape('M466 356q-96 90 -92 180h92z', fade('#FF9C6B', '#E8443F')) + shape('M500 420q52 44 62 84H500z', '#FFC83D') + shape('M356 548h264q-24 62 -70 66H428q-52 -6 -72 -66z', fade('#E59A5F', '#96512A'))
      + shape('M356 548h264l-6 16H362z', '#FFD9A6') + shape('M478 330l-54 -16 54 -18z', '#FFC83D')],
    ['Jetty', 'Wooden jetty', [240, 0, 0], () => [[204, 640, 60], [276, 640, 60], [186, 710, 70], [294, 710, 70], [168, 800, 80], [312, 800, 80]].map(([x, y, h]) => post(x, y, h, 20)).join('')
      + shape('M206 600H274L310 780H170z', wood) + [...Array(9)].map((_, i) => line(`M${204 - i * 4} ${616 + i * 18}H${276 + i * 4}`, '#7A421F', 4, 'opacity=".55"')).join('') + icon('ring-buoy', 306, 750, 70)],
    ['Palms', 'Palm grove', [124, 902, 100], () => icon('palm-tree', 118, 892, 256, { turn: -4 }) + icon('palm-tree', 188, 908, 170, { turn: 8 })
      + icon('herb', 84, 908, 62) + icon('herb', 226, 914, 58, { flip: true }) + icon('coconut', 144, 916, 40)],
    ['Hut', 'Beach hut', [424, 880, 130], () => [340, 508].map(x => post(x, 884, 70, 20)).join('') + icon('hut', 424, 850, 250) + box(308, 836, 232, 22, fade('#F3B67F', '#B56F3C'), 8)
      + shape('M391 858h66l14 34h-94z', wood) + icon('hibiscus', 346, 744, 58) + icon('hibiscus', 502, 744, 58)],
    ['IceCream', 'Ice cream stand', [872, 880, 130], () => stall(872, 880, 224, ['#FF9CCB', '#E8418F'], icon('ice-cream', 820, 800, 84) + icon('soft-ice-cream', 926, 800, 92) + icon('shaved-ice', 874, 800, 76))
      + icon('soft-ice-cream', 872, 690, 110, { turn: -8 })],
    ['Volleyball', 'Volleyball net', [640, 902, 0], () => post(556, 900, 164, 14) + post(728, 900, 164, 14) + box(556, 750, 172, 72, '#D9EEFF')
      + [...Array(8)].map((_, i) => line(`M${566 + i * 22} 754v64`, '#7FA6D9', 3)).join('') + [1, 2].map(i => line(`M558 ${750 + i * 24}h168`, '#7FA6D9', 3)).join('')
      + line('M556 750h172M556 822h172', '#FFFFFF', 9) + icon('volleyball', 664, 742, 72, { turn: 14 })],
    ['Parasol', 'Parasol and deck chairs', [574, 1090, 0], () => parasol(586, 1080, 290, 226, -7, [fade('#FFE066', '#F59A23'), fade('#FFFFFF', '#E3E6FA'), fade('#FF8B6B', '#E8443F')])
      + [[470, 1], [690, -1]].map(([x, side]) => line(`M${x - 46 * side} 1094L${x + 36 * side} 1010M${x + 40 * side} 1094L${x - 30 * side} 1030`, '#9A5A2E', 10)
        + `<g transform="translate(${x} 998) scale(${side} 1)">${shape('M-58 0q24 70 102 74l-4 12q-90 4 -116 -78z', fade('#6FD0FF', '#2B7BE0'))}</g>`).join('')],
    ['Campfire', 'Campfire', [250, 1104, 130], () => glow(250, 1030, 190, 160, '#FFC04A') + icon('wood', 126, 1104, 100) + icon('wood', 378, 1108, 92, { flip: true })
      + [0, 1, 2, 3, 4, 5].map(i => oval(184 + i * 27, 1098 + (i % 2) * 6, 21, 14, fade('#C9CDE2', '#7A7FA3'))).join('')
      + line('M200 1086L300 1050M200 1050L300 1086', '#7A421F', 20) + icon('fire', 250, 1080, 168)],
    ['Sandcastle', 'Sandcastle', [872, 1124, 140], () => oval(872, 1112, 160, 26, fade('#F6CE85', '#D79A48')) + icon('castle', 872, 1112, 270, { filter: tint('#A8662A', '#F0B861', '#FFF0C4') })
      + icon('bucket', 1020, 1134, 84) + icon('spiral-shell', 742, 1130, 56)],
  ],
  clutter: [['Driftwood', 'Hut', () => icon('wood', 382, 890, 90, { turn: -80 }) + icon('wood', 470, 896, 96, { turn: 84 }) + icon('rock', 520, 894, 66)]],
  chains: [['Palms', 'Hut', 'Campfire', 'Sandcastle'], ['Jetty', 'Sailboat', 'Lighthouse'], ['Parasol', 'Volleyball', 'IceCream']],
};

/**
 * The order of the pieces is both the drawing order and the numbering: Fireworks is 1 and lies
 * furthest back, Balloons is 10 and Crates follows as 11. Fireworks hangs in the air and has a
 * radius of 0, while the train draws its own track instead of a shadow. Crates belongs to the
 * Train, the second step of the chain that starts with Die, so 4 + 8 = 12 bricks are spent before
 * that spot is cleared. The same icon can appear in several colours through hue, as the carousel's
 * horses do.
 */
const diceFair = {
  name: 'Dice Fair', ink: '#2A0F5C',
  // An icon is placed by its foot, a halo by its centre. The moon of size 120 has its foot at 262,
  // which puts its middle 54 higher, at 208, and so close to the halo's centre at 210. The firs
  // stand on the distant hills and must come before the two meadows. The coloured dots come last
  // and therefore lie on the path as well as on the grass. The scattering depends on the count
  // alone, so changing 70 or 60 moves the existing dots too.
  ground: () => box(0, 0, 1080, 1180, fade('#4A2BB8', '#FF9F8A'))
    + strewn(70, [0, 0, 1080, 420], (x, y, i) => oval(x, y, 2 + i % 3, 2 + i % 3, '#FFFFFF', `opacity="${0.35 + (i % 4) * 0.15}"`))
    + oval(880, 210, 190, 190, haze('#FFE9B0')) + icon('crescent-moon', 880, 262, 120) + cloud(250, 330, 1.1, '#FFB3C9', 0.5) + cloud(660, 260, 0.8, '#FFB3C9', 0.4)
    + oval(220, 640, 420, 180, fade('#8A4BC4', '#5B2FA8')) + oval(880, 650, 460, 170, fade('#7A3FBA', '#4F289C')) + firs(560, '#4A2494', [[60, 80], [120, 110], [410, 90], [470, 70], [640, 80], [1010, 110], [960, 80]])
    + shape('M0 590q270 -50 540 -14t540 -10V1180H0z', fade('#58B56B', '#1F7A57')) + shape('M0 720q300 -40 620 -8t460 -20V1180H0z', fade('#6CC973', '#23875A'))
    + shape('M452 640h140q-60 90 60 170t-20 190 -40 180H370q-10 -110 70 -190t20 -170 -8 -180z', fade('#FFDDB0', '#E9A975'))
    + strewn(60, [0, 640, 1080, 1180], (x, y, i) => oval(x, y, 5, 5, ['#FFE27A', '#FF9CC4', '#FFFFFF'][i % 3], 'opacity=".8"')),
  pieces: [
    ['Fireworks', 'Fireworks', [540, 0, 0], () => burst(466, 330, 84, '#FF8FC0') + burst(640, 270, 104, '#FFE27A') + burst(512, 204, 62, '#8BE9FF')],
    ['FerrisWheel', 'Ferris wheel', [220, 676, 150], () => glow(220, 460, 240, 240, '#FFE9A0') + icon('ferris-wheel', 220, 670, 430)],
    ['Coaster', 'Roller coaster', [860, 676, 190], () => icon('roller-coaster', 850, 672, 420) + icon('triangular-flag', 1004, 360, 76)],
    ['Circus', 'Big top', [536, 716, 160], () => icon('circus-tent', 536, 712, 340) + icon('triangular-flag', 410, 610, 50) + icon('triangular-flag', 664, 610, 50)],
    ['Popcorn', 'Popcorn stall', [170, 890, 130], () => stall(170, 890, 220, ['#FF7A6B', '#D92A4F'], icon('popcorn', 120, 806, 84) + icon('candy', 176, 800, 62) + icon('lollipop', 226, 806, 78)) + icon('popcorn', 170, 704, 116, { turn: 6 })],
    ['Carousel', 'Carousel', [880, 920, 170], () => oval(880, 896, 176, 34, fade('#FFE27A', '#D9822B')) + oval(880, 884, 176, 32, fade('#FFF3C4', '#FFC24A'))
      + box(866, 640, 28, 250, fade('#FFF3C4', '#E9A02B', true)) + icon('carousel-horse', 880, 850, 120, { filter: hue(200) }) + icon('carousel-horse', 780, 900, 176) + icon('carousel-horse', 972, 904, 180, { filter: hue(-50) })
      + shape('M880 540L1066 686H694z', fade('#FF8CC6', '#D92A86')) + shape('M880 540L1004 686H942zM880 540L756 686H818zM880 540L900 686H862z', fade('#FFFFFF', '#FFE3F1'))
      + [...Array(8)].map((_, i) => shape(`M${694 + i * 46.5} 684h46.5v12a23 22 0 0 1 -46.5 0z`, i % 2 ? fade('#FFE27A', '#F5A623') : fade('#8B7BFF', '#5A3BD9'))).join('')
      + icon('star', 880, 566, 70)],
    ['Fountain', 'Fountain', [534, 876, 130], () => oval(534, 864, 124, 27, fade('#D9E0FF', '#8B93C9')) + oval(534, 857, 106, 19, fade('#6FE0FF', '#2F9BEA')) + icon('fountain', 534, 862, 184)],
    ['Train', 'Little train', [230, 1120, 0], () => line('M10 1124H470', '#5B3A78', 12) + [...Array(13)].map((_, i) => box(16 + i * 36, 1124, 18, 12, '#9A5A2E', 4)).join('')
      + [[120, '#FFD84A', '#F08A1D', 'teddy-bear'], [246, '#7BE08A', '#23A545', 'rabbit-face']].map(([x, a, b, who]) => icon(who, x, 1066, 84) + box(x - 54, 1032, 108, 66, fade(a, b), 14)
        + box(x - 54, 1040, 108, 10, '#FFFFFF66') + [x - 28, x + 28].map(w => oval(w, 1104, 19, 19, '#3A2B6B') + oval(w, 1104, 8, 8, '#FFD84A')).join('')).join('')
      + line('M174 1084h18M300 1084h22', '#3A2B6B', 9) + icon('locomotive', 390, 1124, 178, { flip: true })],
    ['Die', 'Golden die', [600, 1132, 120], () => glow(600, 980, 180, 160, '#FFE27A') + shape('M520 1134l18 -70h124l18 70z', fade('#B9A6FF', '#6D4FD9')) + box(514, 1046, 172, 24, fade('#D9CEFF', '#8E73EB'), 10)
      + icon('game-die', 600, 1052, 170, { filter: tint('#8A3A00', '#FFB31F', '#FFF6B0') }) + icon('sparkles', 690, 936, 58)],
    ['Balloons', 'Balloon cart', [890, 1150, 120], () => [[826, 908, '#FF8A8A', '#E8214F'], [892, 884, '#FFE98A', '#F5A623'], [956, 910, '#8BD6FF', '#2B6FE8'], [858, 956, '#A9F08A', '#2FA84F'], [926, 958, '#E3A6FF', '#8E3BE0']]
      .map(([x, y, light, dark]) => line(`M${x} ${y}Q${x} 1010 890 1050`, '#FFFFFF', 4) + oval(x, y, 40, 49, fade(light, dark)) + oval(x - 13, y - 18, 9, 13, '#FFFFFFAA')).join('')
      + box(810, 1046, 160, 72, fade('#FF8CC6', '#D92A86'), 16) + box(810, 1056, 160, 13, '#FFFFFF88') + [842, 938].map(x => oval(x, 1122, 28, 28, '#5B3A78') + oval(x, 1122, 18, 18, '#FFD84A') + oval(x, 1122, 6, 6, '#5B3A78')).join('') + line('M970 1068l44 -34', '#9A5A2E', 12)],
  ],
  clutter: [['Crates', 'Train', () => icon('package', 150, 1118, 120) + icon('package', 262, 1124, 104) + icon('package', 206, 1040, 96, { turn: 6 })]],
  chains: [['Popcorn', 'Circus', 'Fireworks'], ['Balloons', 'Carousel', 'FerrisWheel'], ['Die', 'Train', 'Fountain', 'Coaster']],
};

/**
 * A filter reference for the filter option of icon, not a fill. Brightness 0 becomes the first
 * colour, 0.5 the second and 1 white, with a linear mix in between: a brightness of 0.25 gives red
 * (43 + 143) / 2 = 93. Transparency is kept, so the outline still follows the icon's silhouette.
 * The colours need a # and six digits, because tint cuts the three channels out by their position.
 */
const ice = tint('#2B5FC4', '#8FD2FF', '#FFFFFF');

/**
 * Four pieces have a radius of 0: the cable car, the rink, the lanterns and the sleigh. The
 * lanterns are one piece with two posts, at x 330 and 704, so each post draws its own small base,
 * and the cut-out picture spans the space between them. It lies over part of the rink, which is
 * why the lanterns come after it. SnowHeap goes with the Igloo, the second step of its chain,
 * after 5 + 10 = 15 bricks.
 */
const frostyVillage = {
  name: 'Frosty Village', ink: '#1B3B7A',
  // The snow caps repeat the summits of the mountain path, (180, 300), (470, 240) and (960, 250),
  // so a peak can't be moved without its cap. The mountains begin and end 40 and 60 units outside
  // the picture, which keeps their side edges out of sight. The snow field is drawn after the firs
  // and hides their feet: a fir of size 120 ends near y 600, below the edge of the snow. The
  // flakes belong to the ground, so they appear behind the pieces and never in front of them.
  ground: () => box(0, 0, 1080, 1180, fade('#3F8BE8', '#FFE0EC')) + cloud(220, 230, 1, '#fff', 0.6) + cloud(700, 180, 0.8, '#fff', 0.5)
    + shape('M-40 620L180 300 300 440 470 240 700 560 820 360 960 250 1140 560V700H-40z', fade('#A9C4F5', '#7FA2E3'))
    + shape('M180 300L120 388l44 -14 30 26 34 -20 24 4zM470 240L386 338l52 -10 30 34 40 -24 40 20zM960 250L884 314l40 0 34 30 34 -26 36 8z', '#FFFFFF')
    + firs(610, '#4F86B8', [[40, 120], [110, 90], [400, 100], [460, 130], [640, 110], [700, 80], [1040, 130], [980, 90]])
    + shape('M0 590q200 -60 480 -10t600 -30V1180H0z', fade('#FFFFFF', '#CFE2FF')) + shape('M0 800q260 -60 560 -20t520 -30V1180H0z', fade('#FFFFFF', '#B9D3FB'))
    + shape('M450 640q110 40 60 120t90 140 20 280H430q60 -160 -20 -250t40 -160 0 -130z', '#E4EEFF', 'opacity=".7"')
    + strewn(90, [0, 0, 1080, 1180], (x, y, i) => oval(x, y, 3 + i % 4, 3 + i % 4, '#FFFFFF', 'opacity=".85"')),
  pieces: [
    ['Palace', 'Ice palace', [236, 630, 170], () => glow(236, 440, 230, 220, '#FFFFFF') + icon('castle', 236, 626, 370, { filter: ice }) + snow(84, 616, 306, 28) + icon('snowflake', 236, 290, 70)],
    ['CableCar', 'Cable car', [850, 640, 0], () => line('M560 430L1066 255', '#44558F', 7) + shape('M842 640l22 -310h24l22 310z', fade('#8E9BD1', '#55639F', true)) + line('M852 560h48M858 470h38', '#44558F', 8) + box(824, 322, 104, 18, '#44558F', 6)
      + icon('aerial-tramway', 690, 524, 150, { turn: -9 }) + icon('mountain-cableway', 1006, 414, 130, { turn: -9 })],
    ['Tree', 'Winter tree', [540, 820, 130], () => glow(540, 640, 240, 230, '#FFF0A8') + icon('christmas-tree', 540, 816, 370) + icon('wrapped-gift', 452, 830, 84) + icon('wrapped-gift', 626, 834, 72, { filter: hue(140) })],
    ['Cabin', 'Warm cabin', [872, 850, 190], () => icon('house', 872, 846, 310) + line('M750 694L880 578 1000 686', '#FFFFFF', 32) + line('M752 702L880 590 998 694', '#D6E6FF', 10) + snow(716, 822, 312, 34)
      + glow(948, 744, 70, 60, '#FFE27A') + icon('evergreen-tree', 1036, 862, 130) + icon('wood', 728, 856, 76)],
    ['Cocoa', 'Cocoa stall', [170, 870, 130], () => stall(170, 870, 224, ['#7BC4FF', '#2B62D9'], icon('hot-beverage', 116, 790, 80) + icon('cookie', 178, 784, 62) + icon('hot-beverage', 230, 790, 72)) + snow(66, 662, 208, 26) + icon('hot-beverage', 170, 650, 104)],
    ['Rink', 'Ice rink', [500, 980, 0], () => oval(500, 954, 236, 78, fade('#FFFFFF', '#B9D3FB')) + oval(500, 948, 212, 62, fade('#B8F0FF', '#5CB8F0')) + line('M380 940q60 -30 120 0t140 -6M420 970q70 24 150 -4', '#FFFFFF', 6, 'opacity=".8"')
      + icon('penguin', 420, 962, 110, { turn: -10 }) + icon('penguin', 560, 984, 120, { turn: 9, flip: true }) + icon('ice-skate', 656, 1010, 58)],
    ['Lanterns', 'Lanterns', [700, 1000, 0], () => [[330, 886], [704, 896]].map(([x, y]) => glow(x, y - 138, 84, 84, '#FFD36B') + post(x, y, 120, 11, fade('#6B78B8', '#3B4785', true)) + oval(x, y, 24, 8, '#3B4785')
      + shape(`M${x - 20} ${y - 160}h40l-7 44h-26z`, fade('#FFF6B8', '#FFB52E')) + shape(`M${x - 26} ${y - 158}l26 -26 26 26z`, '#3B4785') + snow(x - 24, y - 170, 48, 16)).join('')],
    ['Igloo', 'Igloo', [160, 1110, 190], () => shape('M20 1110q0 -186 146 -186t146 186z', fade('#FFFFFF', '#A9CBF7')) + [0, 1, 2].map(i => line(`M${34 + i * 14} ${1064 - i * 48}Q166 ${1034 - i * 52} ${298 - i * 14} ${1064 - i * 48}`, '#7FAAE8', 5)).join('')
      + line('M100 1048v50M232 1048v50M130 1000v36M204 1000v36M166 950v36', '#7FAAE8', 5) + shape('M106 1112q0 -92 60 -92t60 92z', fade('#E9F3FF', '#9CC0F2')) + shape('M124 1112q0 -70 42 -70t42 70z', fade('#2B4E9C', '#14306B')) + icon('seal', 318, 1126, 116, { flip: true })],
    ['Sleigh', 'Sleigh ride', [600, 1140, 0], () => line('M520 1074H660', '#8E3B2E', 8) + icon('sled', 450, 1136, 190) + icon('wrapped-gift', 428, 1078, 92) + icon('teddy-bear', 498, 1076, 84) + icon('deer', 690, 1140, 196, { flip: true })],
    ['Snowmen', 'Snow family', [920, 1120, 150], () => icon('snowman-without-snow', 870, 1110, 230) + icon('snowman-without-snow', 1000, 1124, 150, { flip: true, filter: hue(130) }) + icon('snowman-without-snow', 786, 1134, 104, { filter: hue(-110) })],
  ],
  clutter: [['SnowHeap', 'Igloo', () => shape('M40 1110q10 -80 76 -84 34 -46 84 -10 70 -8 86 94z', fade('#FFFFFF', '#B5D0F7')) + icon('rock', 70, 1116, 70) + icon('wood', 250, 1118, 80, { turn: 70 })]],
  chains: [['Tree', 'Lanterns', 'Cabin', 'Palace'], ['Snowmen', 'Igloo', 'Sleigh'], ['Rink', 'Cocoa', 'CableCar']],
};

// The scripts go through this list in order, which decides the order of the texts and of the saved
// rectangles, but not what a world looks like. A new world needs a name, ink, ground, pieces,
// clutter and chains; clutter may be an empty array but can't be left out, because it is mapped
// without a check. Names must still differ once their spaces are removed, or two worlds would
// share a folder. A full run has to come before --content, which would find no rectangles for the
// new world.
module.exports = [sunnyBay, diceFair, frostyVillage];
