// The bosses of the duel journey, and the places on the way to them. Objects beside the path are [icon, x, y, size],
// where (x, y) is the foot. The path and the ground are the same in all places.
const { fade, haze, glow, strewn, tint, icon, oval, shape, line, firs, cloud } = require('../Worlds/brush.js');

/**
 * The index gives three kinds of stars, with radius 2, 3 or 4 and 0.5, 0.75 or 1 times the
 * opacity: 0.4, 0.6 or 0.8 by default.
 */
const stars = (count, opacity = 0.8) => strewn(count, [0, 0, 1080, 600], (x, y, i) => oval(x, y, 2 + i % 3, 2 + i % 3, '#fff', `opacity="${opacity * (0.5 + (i % 3) * 0.25)}"`));
/**
 * The shape closes 170 below y. That edge must stay hidden under the ground, whose top is as low
 * as 690 on the left: the highest hills, at 560, reach down to 730.
 */
const hills = (y, color, far = color) => shape(`M-20 ${y + 20}q160 -150 330 -40q130 -120 300 -20q150 -110 290 -10q100 -60 220 20v200H-20z`, fade(far, color));
/**
 * Each snow cap starts at the tip of its summit, such as 420 and y - 320, so both paths must
 * change together. Without a snow colour there are no caps.
 */
const peaks = (y, color, top, snow) => shape(`M-40 ${y}L150 ${y - 250} 270 ${y - 110} 420 ${y - 320} 610 ${y - 80} 760 ${y - 290} 900 ${y - 130} 1000 ${y - 230} 1140 ${y}z`, fade(top, color))
  + (snow ? shape(`M150 ${y - 250}l-50 66 34 -8 24 22 26 -20 20 4zM420 ${y - 320}l-70 90 44 -10 30 30 36 -22 34 12zM760 ${y - 290}l-62 78 40 -6 28 26 32 -20 28 6zM1000 ${y - 230}l-48 56 34 -4 20 18 30 -12z`, snow) : '');

// id names the files that draw.js saves. way is the light and the dark colour of the path, and the
// dots on the ground alternate between the two of grain. crown is [x, y, size, turn] in the 460
// wide figure and may be missing. back is a function, so nothing is drawn until place() calls it.
// The order of things is free, because place() sorts them by their foot.
module.exports = [
  {
    id: 'finn', figure: ['shark'], crown: [176, 172, 104, -6], ink: '#0E3A78', sky: ['#2F9BFF', '#CFF5FF'], ground: ['#FFE9B0', '#EFB565'], way: ['#FFF8DC', '#D9974A'],
    // The sea ends at 700, below the lowest point of the ground's edge at 690, so no sky shows
    // between them. In a wave, t mirrors the first bend, which makes a crest and then a trough,
    // together 64 wide.
    back: () => oval(840, 170, 240, 240, haze('#FFF6B8')) + cloud(190, 250, 1.1) + cloud(900, 330, 0.8, '#fff', 0.7)
      + shape('M0 470H1080V700H0z', fade('#38C6F0', '#1D8FE0')) + strewn(26, [-20, 490, 1040, 610], (x, y, i) => line(`M${x} ${y}q16 -8 32 0t32 0`, '#fff', 4, 'opacity=".45"'))
      + icon('desert-island', 130, 560, 210) + icon('sailboat', 900, 560, 190, { flip: true }),
    things: [['palm-tree', 120, 900, 270], ['pirate-flag', 950, 880, 120], ['wood', 868, 1196, 130], ['parrot', 868, 1096, 120], ['palm-tree', 1000, 1190, 330], ['anchor', 90, 1180, 130], ['spiral-shell', 60, 1500, 90], ['tropical-fish', 210, 1440, 130], ['coconut', 330, 1400, 80], ['coral', 1000, 1500, 130]],
    grain: ['#C98F42', '#FFF7DD'],
  },
  {
    id: 'gilbert', figure: ['man-genie'], ink: '#5B1E66', sky: ['#5B3FD6', '#FFB58A'], ground: ['#FFCF8A', '#E58B3F'], way: ['#FFEBC2', '#C46A2B'],
    // Each pyramid is a whole triangle and then a darker face with the same tip and right foot.
    // The dunes come last and reach 720, which closes the gap between the bases at 640 and the
    // ground.
    back: () => oval(220, 240, 230, 230, haze('#FFE9A0')) + oval(220, 240, 70, 70, '#FFF3B8') + stars(30, 0.5)
      + shape('M600 640L850 300 1100 640z', fade('#FFD58A', '#D9823F')) + shape('M850 300L1100 640H900z', '#B8602B', 'opacity=".55"') + shape('M-60 640L120 400 300 640z', fade('#FFCB82', '#D07A3C')) + shape('M120 400L300 640H160z', '#B8602B', 'opacity=".5"')
      + shape('M-20 640q200 -70 420 -20t700 -20v120H-20z', fade('#FFC57A', '#F0A055')),
    things: [['cactus', 130, 900, 190], ['amphora', 950, 880, 130], ['camel', 880, 1190, 270], ['cactus', 1040, 1160, 170], ['amphora', 70, 1170, 130], ['hut', 170, 1470, 260], ['rock', 1000, 1500, 120], ['cactus', 340, 1420, 90]],
    grain: ['#C46A2B', '#FFE3B0'],
  },
  {
    id: 'rexy', figure: ['t-rex'], crown: [144, 136, 110, -6], ink: '#123F2B', sky: ['#FF8F5A', '#FFE3A0'], ground: ['#A6E36B', '#3FA04A'], way: ['#FFE0AE', '#A8693A'],
    // The volcano and the mountain have their foot at 650. The second hills must follow them to
    // hide it, as their crests rise above 600.
    back: () => hills(600, '#5E9E6B', '#8CCB86') + icon('volcano', 860, 650, 430) + cloud(790, 190, 1.3, '#7A4A5E', 0.45) + icon('mountain', 170, 650, 330) + hills(640, '#6FC067', '#97DB76'),
    things: [['palm-tree', 110, 910, 250], ['sauropod', 930, 890, 170], ['egg', 800, 1170, 100], ['egg', 880, 1190, 130], ['palm-tree', 1010, 1200, 330], ['herb', 80, 1170, 140], ['sauropod', 160, 1460, 260], ['bone', 350, 1400, 80], ['rock', 1010, 1500, 130]],
    grain: ['#2F8A43', '#D8F79B'],
  },
  {
    id: 'fred', figure: ['snowman-without-snow'], ink: '#1B3B7A', sky: ['#3F8BE8', '#FFE0EC'], ground: ['#FFFFFF', '#AFCBF8'], way: ['#CFF1FF', '#6BA5E8'],
    // The peaks end at 660, but the ground starts as low as 690 on the left. The pale shape, drawn
    // last and reaching 740, fills that strip.
    back: () => cloud(220, 210, 1, '#fff', 0.7) + peaks(660, '#7FA2E3', '#B9D0FA', '#FFFFFF') + firs(660, '#4F86B8', [[30, 150], [110, 110], [250, 90], [820, 100], [930, 150], [1030, 120]]) + shape('M-20 650q240 -60 560 -10t560 -20v120H-20z', '#F4F8FF'),
    things: [['evergreen-tree', 120, 910, 230], ['christmas-tree', 950, 890, 210], ['penguin', 800, 1170, 130], ['penguin', 890, 1190, 160], ['evergreen-tree', 1020, 1200, 300], ['ice', 70, 1170, 120], ['seal', 170, 1460, 230], ['evergreen-tree', 40, 1420, 220], ['wrapped-gift', 350, 1410, 80], ['rock', 1010, 1500, 120]],
    grain: ['#8FB4EE', '#FFFFFF'],
  },
  {
    id: 'dicula', figure: ['man-vampire'], ink: '#1B0F4D', sky: ['#1F1660', '#A24BC4'], ground: ['#6C5BD0', '#2E2580'], way: ['#C9B8FF', '#4B34A8'],
    // The halo has to fit the moon: with its foot at 330 and a size of 230, the moon has its
    // middle at about 330 - 115 = 215, near the halo's 220.
    back: () => stars(60) + oval(250, 220, 260, 260, haze('#FFF1B8')) + icon('full-moon', 250, 330, 230) + hills(620, '#3C2C94', '#5B44B8') + icon('castle', 840, 670, 430, { filter: tint('#2A1463', '#7C4FD0', '#FFC9F2') })
      + icon('bat', 480, 260, 90) + icon('bat', 620, 170, 60, { flip: true }) + icon('bat', 90, 420, 70),
    things: [['headstone', 110, 890, 120], ['jack-o-lantern', 950, 880, 110], ['derelict-house', 880, 1180, 250], ['headstone', 1040, 1190, 130], ['candle', 70, 1160, 120], ['jack-o-lantern', 120, 1460, 190], ['black-cat', 290, 1430, 150], ['headstone', 1010, 1500, 130]],
    grain: ['#221A66', '#A99BFF'],
  },
  {
    id: 'merlo', figure: ['man-mage'], ink: '#0B3F52', sky: ['#1E7FA8', '#B8F5C9'], ground: ['#63CFA0', '#1F7D78'], way: ['#E9FFD9', '#3E9A80'],
    // Both rows of firs leave out the middle, 340 to 760 and 190 to 900, so the glow around x =
    // 540 stays visible. The lights come last to float in front of the trees.
    back: () => oval(540, 330, 460, 330, haze('#F4FFC9')) + firs(660, '#2B8F8C', [[20, 420], [130, 330], [240, 390], [340, 260], [760, 300], [860, 410], [980, 340], [1070, 430]]) + firs(670, '#1C6F78', [[-10, 260], [90, 210], [190, 240], [900, 230], [1010, 270]])
      + strewn(34, [40, 120, 1040, 620], (x, y, i) => oval(x, y, 5, 5, ['#FFF7A8', '#B8FFE6'][i % 2], 'opacity=".9"')),
    things: [['mushroom', 120, 900, 190], ['crystal-ball', 950, 880, 120], ['mushroom', 880, 1190, 250], ['mushroom', 1030, 1200, 150], ['owl', 75, 1170, 130], ['unicorn', 150, 1460, 230], ['mushroom', 320, 1420, 100], ['tulip', 1010, 1500, 120]],
    grain: ['#15665F', '#F2FFB8'],
  },
  {
    id: 'kobo', figure: ['gorilla', { flip: true }], crown: [328, 118, 104, 8], ink: '#0F3D22', sky: ['#2FC4B2', '#E9FFC2'], ground: ['#8FDB5A', '#2E8F3C'], way: ['#FFE9B8', '#9A6A35'],
    // The hills at 660 come last to hide the feet of the building and the trees. At x = 820 they
    // rise to about 570.
    back: () => oval(860, 170, 230, 230, haze('#FFFBC9')) + hills(560, '#4FB58A', '#8FE0B4') + icon('classical-building', 820, 660, 360, { filter: tint('#3E5B3A', '#B9B88A', '#FFF6CF') }) + icon('deciduous-tree', 90, 680, 380) + icon('deciduous-tree', 1050, 680, 300) + hills(660, '#5FB94B', '#8BD85E'),
    things: [['hibiscus', 120, 890, 110], ['moai', 950, 890, 150], ['moai', 880, 1190, 240], ['palm-tree', 1030, 1200, 300], ['lotus', 75, 1160, 120], ['palm-tree', 90, 1450, 330], ['banana', 300, 1430, 130], ['peacock', 1000, 1510, 150]],
    grain: ['#23753A', '#E9FF9B'],
  },
  {
    id: 'lien', figure: ['dragon'], crown: [168, 112, 92, -8], ink: '#6B1240', sky: ['#FF7FA8', '#FFF0D6'], ground: ['#FFC9D9', '#D9698F'], way: ['#FFF6E9', '#C25C7E'],
    // The clouds must come last: they lie like mist over the lower parts of the mountain and the
    // castle, whose feet are at 680 and 670.
    back: () => oval(240, 230, 250, 250, haze('#FFF3C4')) + icon('mount-fuji', 300, 680, 560, { filter: tint('#8A4A86', '#E79AC0', '#FFFFFF') }) + icon('japanese-castle', 860, 670, 380) + cloud(120, 560, 1.2, '#fff', 0.85) + cloud(620, 590, 1, '#fff', 0.7) + cloud(1010, 620, 1.1, '#fff', 0.85),
    things: [['cherry-blossom', 120, 880, 130], ['red-paper-lantern', 950, 890, 130], ['shinto-shrine', 880, 1190, 260], ['cherry-blossom', 1030, 1180, 120], ['red-paper-lantern', 75, 1170, 130], ['pine-decoration', 120, 1460, 230], ['cherry-blossom', 320, 1420, 100], ['wind-chime', 1010, 1500, 130]],
    grain: ['#B8476F', '#FFFFFF'],
  },
];
