/* The icons. Each is a list of flat shapes on a grid of 100 x 100; the same list, drawn fat in ink, is the outline. */
const INK = '#2B1838';
const [METAL, METAL_LIGHT, METAL_DARK] = ['#6E5A86', '#8F7BA8', '#4A3763'];
const [STEEL, STEEL_DARK] = ['#C9D3E4', '#8FA0BC'];

/* Shapes. The classes and --w tell look.css how to widen them for the outline. */
const rect = (x, y, width, height, radius, fill, more = '') =>
  `<rect x="${x}" y="${y}" width="${width}" height="${height}" rx="${radius}" fill="${fill}" ${more}/>`;
const circle = (x, y, radius, fill, more = '') => `<circle cx="${x}" cy="${y}" r="${radius}" fill="${fill}" ${more}/>`;
const ellipse = (x, y, rx, ry, fill, more = '') =>
  `<ellipse cx="${x}" cy="${y}" rx="${rx}" ry="${ry}" fill="${fill}" ${more}/>`;
const polygon = (points, fill, round = 4) =>
  `<polygon class="k" points="${points}" fill="${fill}" stroke="${fill}" stroke-width="${round}" stroke-linejoin="round" style="--w:${round}"/>`;
const path = (way, fill, round = 0) => {
  const stroke = round ? `stroke="${fill}" stroke-width="${round}" stroke-linejoin="round"` : '';
  return `<path class="k" d="${way}" fill="${fill}" ${stroke} style="--w:${round}"/>`;
};
const line = (way, width, colour) =>
  `<path class="l" d="${way}" fill="none" stroke="${colour}" stroke-width="${width}" stroke-linecap="round" stroke-linejoin="round" style="--w:${width}"/>`;
const inner = (shapes) => `<g class="x">${shapes}</g>`; /* detail without an outline */
const group = (transform, shapes) => `<g transform="${transform}">${shapes}</g>`;

/* Corners for a polygon. */
const around = (x, y, count, start, radiusOf) =>
  Array.from({ length: count }, (_, i) => {
    const angle = ((start + (i * 360) / count) * Math.PI) / 180;
    return (x + radiusOf(i) * Math.cos(angle)).toFixed(1) + ',' + (y + radiusOf(i) * Math.sin(angle)).toFixed(1);
  }).join(' ');
const star = (x, y, radius, inside = 0.5, tips = 5, start = -90) =>
  around(x, y, tips * 2, start, (i) => (i % 2 ? radius * inside : radius));
const regular = (x, y, radius, corners, start = -90) => around(x, y, corners, start, () => radius);

const bottle = (liquid, shade) =>
  rect(38, 8, 24, 14, 4, METAL_LIGHT) +
  rect(42, 18, 16, 16, 2, STEEL) +
  path('M42,30 Q22,42 22,62 Q22,92 50,92 Q78,92 78,62 Q78,42 58,30Z', liquid) +
  inner(path('M24,62 H76 Q76,90 50,90 Q24,90 24,62Z', shade) + ellipse(38, 54, 5, 9, '#ffffff88'));
/* Buttons of a gamepad: letters are lines on the face of the button. */
const letters = (way) => inner(line(way, 11, '#fff'));
const padButton = (colour, way) => circle(50, 50, 42, colour) + letters(way);
const padShoulder = (way) => rect(4, 20, 92, 60, 24, METAL) + letters(way);
const padCross = (x, y) =>
  rect(35, 8, 30, 84, 8, METAL) + rect(8, 35, 84, 30, 8, METAL) + inner(circle(x, y, 12, '#FFC531'));
const [PAD_L, PAD_R] = ['M24,34 V66 H40', 'M24,66 V34 H34 Q43,34 43,42 Q43,51 34,51 H24 M34,51 L43,66'];
const [PAD_B, PAD_T] = [
  'M58,34 V66 H68 Q77,66 77,58 Q77,50 68,50 H58 M68,50 Q75,50 75,42 Q75,34 68,34 H58',
  'M54,34 H78 M66,34 V66',
];

const HEART = 'M50,86 L16,52 Q4,36 16,22 Q34,8 50,28 Q66,8 84,22 Q96,36 84,52Z';

const icons = {
  pad_a: () => padButton('#2FB34A', 'M34,70 L50,30 L66,70 M40,58 H60'),
  pad_b: () => padButton('#E8474F', 'M39,30 V70 H53 Q65,70 65,60 Q65,50 53,50 H39 M53,50 Q62,50 62,40 Q62,30 53,30 H39'),
  pad_x: () => padButton('#2E9BFF', 'M36,31 L64,69 M64,31 L36,69'),
  pad_y: () => padButton('#F5A623', 'M35,31 L50,51 L65,31 M50,51 V70'),
  pad_start: () => rect(4, 20, 92, 60, 24, METAL) + letters('M32,36 H68 M32,50 H68 M32,64 H68'),
  pad_lb: () => padShoulder(PAD_L + ' ' + PAD_B),
  pad_rb: () => padShoulder(PAD_R + ' ' + PAD_B),
  pad_lt: () => padShoulder(PAD_L + ' ' + PAD_T),
  pad_rt: () => padShoulder(PAD_R + ' ' + PAD_T),
  pad_left: () => padCross(22, 50),
  pad_right: () => padCross(78, 50),
  pad_up: () => padCross(50, 22),
  pad_down: () => padCross(50, 78),
  coin: () =>
    circle(50, 50, 41, '#F59A1B') +
    inner(
      circle(50, 46, 39, '#FFC93A') +
        circle(50, 47, 28, '#F5A623') +
        circle(50, 49, 27, '#FFB52B') +
        polygon('50,31 63,47 50,65 37,47', '#FFF0A6', 5) +
        path('M20,36 Q28,16 48,12', 'none') +
        line('M21,36 Q28,19 45,14', 5, '#FFF3B8'),
    ),
  diamond: () =>
    polygon('26,17 74,17 94,43 50,90 6,43', '#2CC4F2', 5) +
    inner(
      polygon('26,17 74,17 66,42 34,42', '#A6F3FF', 1) +
        polygon('6,43 34,43 50,90', '#17A3E0', 1) +
        polygon('94,43 66,43 50,90', '#0F7FC4', 1) +
        polygon('34,43 66,43 50,88', '#4FDCFA', 1) +
        polygon('26,17 34,42 6,43', '#6BE5FF', 1),
    ),
  star: () => polygon(star(50, 53, 42, 0.52), '#FFC531', 8) + inner(polygon(star(50, 51, 27, 0.52), '#FFE58A', 5)),
  xp: () => polygon(star(50, 53, 42, 0.52), '#FFC531', 8) + inner(polygon(star(50, 51, 27, 0.52), '#FFE58A', 5)),
  gear: () => {
    let s = '';
    for (let i = 0; i < 8; i++) s += group(`rotate(${i * 45} 50 50)`, rect(41, 6, 18, 24, 5, STEEL));
    return (
      s +
      circle(50, 50, 33, STEEL) +
      inner(
        circle(50, 50, 33, STEEL) +
          circle(50, 54, 30, STEEL_DARK) +
          circle(50, 50, 28, STEEL) +
          circle(50, 50, 14, INK),
      )
    );
  },
  back: () => polygon('46,14 12,50 46,86 46,64 88,64 88,36 46,36', '#fff', 8),
  close: () => line('M24,24 L76,76 M76,24 L24,76', 19, '#fff'),
  plus: () => line('M50,20 V80 M20,50 H80', 19, '#fff'),
  minus: () => line('M20,50 H80', 19, '#fff'),
  check: () => line('M18,54 L41,76 L82,26', 18, '#45D15B'),
  checkw: () => line('M18,54 L41,76 L82,26', 18, '#fff'),
  play: () => polygon('28,16 84,50 28,84', '#fff', 12),
  pause: () => rect(22, 16, 20, 68, 8, '#fff') + rect(58, 16, 20, 68, 8, '#fff'),
  up: () => polygon('50,12 88,52 66,52 66,86 34,86 34,52 12,52', '#5BE36B', 7),
  arrow: () => polygon('34,14 72,50 34,86 34,66 34,34', '#fff', 10),
  lock: () =>
    line('M30,48 V32 Q30,14 50,14 Q70,14 70,32 V48', 12, STEEL) +
    rect(18, 44, 64, 46, 11, '#FFC531') +
    inner(rect(18, 74, 64, 16, 9, '#E28A17') + circle(50, 62, 7, INK) + rect(47, 62, 6, 15, 3, INK)),
  unlock: () =>
    line('M30,48 V28 Q30,10 50,10 Q68,10 70,26', 12, STEEL) +
    rect(18, 44, 64, 46, 11, '#9ADFA0') +
    inner(rect(18, 74, 64, 16, 9, '#4FB05D') + circle(50, 62, 7, INK) + rect(47, 62, 6, 15, 3, INK)),
  clock: () =>
    circle(50, 50, 40, '#fff') +
    inner(circle(50, 50, 40, '#FF7A3C') + circle(50, 50, 30, '#FFF8E8') + line('M50,32 V51 L64,58', 8, INK)),
  ad: () =>
    rect(8, 20, 84, 60, 14, '#A55BEB') +
    inner(rect(8, 64, 84, 16, 10, '#7533BE') + polygon('40,34 66,49 40,64', '#fff', 7)),
  noads: () => icons.ad() + line('M20,84 L80,16', 13, '#F0384F'),
  info: () => circle(50, 50, 40, '#2CC4F2') + inner(circle(50, 28, 7, '#fff') + rect(43, 42, 14, 36, 6, '#fff')),
  heart: () =>
    path(HEART, '#FF4F63', 5) +
    inner(ellipse(30, 34, 8, 6, '#ffffff99', 'transform="rotate(-35 30 34)"')),
  cure: () => path(HEART, '#2EBB52', 8) + line('M50,32 V66 M33,49 H67', 13, '#fff'),
  power: () =>
    polygon('56,6 18,56 44,56 36,94 82,40 54,40', '#FFC531', 7) +
    inner(polygon('54,14 28,50 46,50 48,40', '#FFE58A', 2)),
  skull: () =>
    path('M50,8 Q90,8 90,46 Q90,62 76,68 V84 Q76,90 70,90 H30 Q24,90 24,84 V68 Q10,62 10,46 Q10,8 50,8Z', '#FFF3E0') +
    inner(
      ellipse(33, 47, 12, 13, INK) +
        ellipse(67, 47, 12, 13, INK) +
        circle(35, 45, 4, '#FF4F63') +
        circle(65, 45, 4, '#FF4F63') +
        polygon('50,58 55,67 45,67', INK, 2) +
        rect(38, 76, 5, 14, 2, INK) +
        rect(48, 76, 5, 14, 2, INK) +
        rect(58, 76, 5, 14, 2, INK),
    ),
  sound: () =>
    polygon('12,38 30,38 52,18 52,82 30,62 12,62', '#fff', 8) +
    line('M66,36 Q76,50 66,64 M78,24 Q96,50 78,76', 9, '#fff'),
  music: () =>
    line('M38,74 V22 L82,14 V66', 10, '#fff') + ellipse(28, 76, 14, 11, '#fff') + ellipse(72, 68, 14, 11, '#fff'),
  hd: () =>
    rect(6, 22, 88, 56, 14, '#fff') +
    inner(`<text x="50" y="63" font-family="Letters" font-size="40" text-anchor="middle" fill="${INK}">HD</text>`),
  touch: () =>
    path(
      'M38,52 V20 Q38,11 46,11 Q54,11 54,20 V42 L76,47 Q86,50 84,60 L79,82 Q77,92 66,92 H48 Q40,92 34,84 L20,62 Q16,54 23,51 Q30,49 38,60Z',
      '#fff',
      3,
    ) + line('M26,26 Q24,8 46,3 M66,26 Q70,14 60,6', 6, '#2CC4F2'),
  globe: () =>
    circle(50, 50, 40, '#2CC4F2') +
    inner(
      path('M20,32 Q34,20 46,30 Q50,44 38,50 Q30,62 24,60 Q12,48 20,32Z', '#5BE36B') +
        path('M58,52 Q76,42 86,54 Q82,76 64,82 Q54,68 58,52Z', '#5BE36B') +
        path('M62,14 Q76,20 82,32 Q70,36 62,28Z', '#5BE36B'),
    ),
  shop: () =>
    rect(16, 44, 68, 44, 6, '#FFF3DA') +
    inner(rect(24, 56, 24, 32, 4, '#2CA9C0') + rect(54, 56, 24, 18, 4, '#8CE6F0')) +
    path(
      'M12,14 H88 L96,40 Q96,52 85,52 Q76,52 73,44 Q70,52 61,52 Q53,52 50,44 Q47,52 39,52 Q30,52 27,44 Q24,52 15,52 Q4,52 4,40Z',
      '#FF5E55',
    ) +
    inner(
      path('M31,14 H50 V44 Q47,52 39,52 Q30,52 27,44Z', '#FFF3E0') +
        path('M69,14 H88 L96,40 Q96,52 85,52 Q76,52 73,44Z', '#FFF3E0'),
    ),
  bag: () =>
    line('M36,26 Q36,8 50,8 Q64,8 64,26', 9, '#8A4B2A') +
    path('M50,18 Q84,18 84,50 V78 Q84,90 72,90 H28 Q16,90 16,78 V50 Q16,18 50,18Z', '#FF9A3D') +
    inner(
      path('M16,66 H84 V78 Q84,90 72,90 H28 Q16,90 16,78Z', '#D9641F') +
        rect(26, 54, 48, 28, 8, '#FFC070') +
        rect(26, 54, 48, 11, 5, '#FFE0AC') +
        rect(44, 58, 12, 12, 4, INK) +
        rect(34, 30, 32, 8, 4, '#FFC070'),
    ),
  home: () =>
    polygon('14,44 50,12 86,44 86,88 14,88', '#FFF3DA', 4) +
    polygon('6,48 50,8 94,48 84,56 50,27 16,56', '#FF5E55', 6) +
    inner(rect(40, 56, 20, 32, 5, '#2CA9C0')),
  map: () =>
    polygon('8,24 34,12 64,24 92,12 92,76 64,88 34,76 8,88', '#7BE08A', 5) +
    inner(
      polygon('34,12 64,24 64,88 34,76', '#4FC0E8', 1) +
        polygon('64,24 92,12 92,76 64,88', '#5BCB6E', 1) +
        line('M18,66 Q34,44 50,58 Q64,68 74,42', 6, '#FFF3DA') +
        polygon(star(76, 36, 13, 0.5), '#FF5E55', 4),
    ),
  gift: () =>
    rect(12, 44, 76, 44, 8, '#B266F0') +
    rect(6, 28, 88, 22, 8, '#C98BFF') +
    inner(rect(41, 28, 18, 60, 2, '#FFC531') + rect(6, 44, 88, 6, 0, '#8A3FD0')) +
    line('M50,28 Q24,28 26,14 Q36,2 50,28 Q64,2 74,14 Q76,28 50,28', 9, '#FFC531'),
  trophy: () =>
    line('M26,24 H10 Q8,50 34,52 M74,24 H90 Q92,50 66,52', 9, '#F59A1B') +
    path('M24,12 H76 V40 Q74,64 50,64 Q26,64 24,40Z', '#FFC531', 3) +
    rect(44, 60, 12, 18, 2, '#F59A1B') +
    rect(28, 76, 44, 14, 5, '#8A4B2A') +
    inner(rect(32, 18, 9, 28, 4, '#FFF0A6')),
  flag: () => line('M24,10 V92', 10, '#8A4B2A') + polygon('30,14 86,22 66,38 84,58 30,54', '#FF5E55', 6),
  onward: () => line('M22,50 L50,24 L78,50 M22,80 L50,54 L78,80', 13, '#7DF58C'),
  ticket: () =>
    path('M8,26 H92 V42 Q82,42 82,50 Q82,58 92,58 V74 H8 V58 Q18,58 18,50 Q18,42 8,42Z', '#FF8FB0', 4) +
    inner(polygon(star(50, 51, 17, 0.5), '#fff', 4) + line('M30,30 V70 M70,30 V70', 3, '#E0527F')),
  refresh: () => line('M80,42 A32,32 0 1 0 80,62', 13, '#fff') + polygon('92,20 90,52 62,42', '#fff', 6),
  recycle: () =>
    line('M80,42 A32,32 0 0 0 24,34', 12, '#5BE36B') +
    polygon('14,18 18,48 44,38', '#5BE36B', 6) +
    line('M20,58 A32,32 0 0 0 76,66', 12, '#5BE36B') +
    polygon('86,82 82,52 56,62', '#5BE36B', 6),
  hammer: () =>
    group(
      'rotate(45 50 50)',
      rect(43, 34, 14, 62, 6, '#B5713A') +
        rect(22, 8, 56, 30, 8, STEEL) +
        inner(rect(22, 26, 56, 12, 6, STEEL_DARK) + rect(43, 60, 14, 6, 0, '#8A4B2A')),
    ),
  wrench: () =>
    group(
      'rotate(45 50 50)',
      rect(41, 34, 18, 60, 8, STEEL) + path('M28,4 V26 Q28,42 50,42 Q72,42 72,26 V4 L60,10 V24 H40 V10Z', STEEL, 4),
    ),
  helmet: () =>
    path('M10,62 Q8,14 50,12 Q92,14 90,62Z', '#4FB86A', 3) +
    rect(4, 58, 92, 14, 7, '#2F8A50') +
    inner(path('M18,56 Q18,24 44,18 Q30,34 32,56Z', '#8BE39A') + rect(46, 14, 9, 44, 4, '#2F8A50')) +
    line('M20,74 Q30,92 50,92 Q70,92 80,74', 7, '#8A4B2A'),
  clothes: () =>
    polygon('30,12 42,20 58,20 70,12 94,34 80,50 74,46 74,88 26,88 26,46 20,50 6,34', '#3E8BEF', 6) +
    inner(
      rect(28, 56, 44, 12, 3, '#1F5FBF') +
        rect(34, 26, 12, 22, 4, '#8CC4FF') +
        rect(54, 26, 12, 22, 4, '#8CC4FF') +
        rect(44, 57, 12, 10, 3, '#FFC531'),
    ),
  watch: () =>
    rect(32, 2, 36, 96, 10, '#7A4A9C') +
    rect(18, 24, 64, 52, 16, STEEL) +
    inner(rect(26, 31, 48, 38, 10, '#123E58') + line('M32,52 L42,52 L47,40 L54,62 L59,52 L68,52', 5, '#5BE36B')),
  drone: () =>
    line('M18,30 L82,30 M50,30 V50', 8, METAL_LIGHT) +
    ellipse(18, 24, 17, 6, '#8CE6F0') +
    ellipse(82, 24, 17, 6, '#8CE6F0') +
    rect(24, 36, 52, 36, 16, '#FF9A3D') +
    inner(
      rect(24, 56, 52, 16, 9, '#D9641F') +
        circle(50, 52, 13, INK) +
        circle(50, 52, 8, '#2CC4F2') +
        circle(47, 49, 3, '#fff'),
    ) +
    line('M32,76 L24,90 M68,76 L76,90', 7, METAL_LIGHT),
  ammo: () =>
    group(
      'rotate(20 50 50)',
      [14, 40, 66]
        .map(
          (X) =>
            rect(X, 40, 20, 50, 4, '#F59A1B') +
            path(`M${X},42 Q${X + 1},16 ${X + 10},10 Q${X + 19},16 ${X + 20},42Z`, '#FFD98A') +
            inner(rect(X, 78, 20, 7, 0, '#B5641A')),
        )
        .join(''),
    ),
  puzzle: () =>
    path(
      'M14,34 H36 Q30,14 48,12 Q66,14 60,34 H82 V54 Q98,50 98,64 Q98,78 82,74 V92 H14 V72 Q30,76 30,63 Q30,50 14,54Z',
      '#fff',
      4,
    ) + inner(rect(20, 40, 24, 8, 4, '#D9CFE2')),
  scrap: () =>
    polygon('20,30 50,12 84,26 88,62 60,88 22,78 10,52', STEEL, 5) +
    inner(
      polygon('20,30 50,12 84,26 52,44', '#EEF3FA', 2) +
        polygon('52,44 84,26 88,62 60,88', STEEL_DARK, 2) +
        circle(38, 60, 7, INK),
    ),
  spring: () => line('M26,86 L74,78 L26,66 L74,56 L26,44 L74,34 L26,22 L74,14', 11, STEEL_DARK),
  chip: () =>
    [24, 42, 60].map((y) => rect(4, y + 2, 92, 9, 3, '#FFC531')).join('') +
    [24, 42, 60].map((X) => rect(X + 2, 4, 9, 92, 3, '#FFC531')).join('') +
    rect(16, 16, 68, 68, 10, '#1D8F76') +
    inner(
      rect(16, 66, 68, 18, 8, '#126350') + rect(32, 32, 36, 36, 6, INK) + line('M40,50 H60 M50,40 V60', 6, '#5BE36B'),
    ),
  tube: () => bottle('#D8F3FF', '#59E08A'),
  mag: () =>
    group(
      'rotate(12 50 50)',
      rect(30, 12, 40, 76, 8, METAL) +
        inner(
          rect(30, 74, 40, 14, 6, METAL_DARK) +
            rect(38, 24, 24, 8, 3, METAL_LIGHT) +
            rect(38, 38, 24, 8, 3, METAL_LIGHT) +
            rect(38, 52, 24, 8, 3, METAL_LIGHT),
        ) +
        rect(34, 4, 32, 14, 5, '#FFC531'),
    ),
  vip: () =>
    polygon('8,30 30,48 50,14 70,48 92,30 82,82 18,82', '#FFC531', 7) +
    inner(
      rect(18, 70, 64, 12, 3, '#F08A1B') +
        circle(50, 60, 7, '#FF4F63') +
        circle(30, 62, 5, '#2CC4F2') +
        circle(70, 62, 5, '#2CC4F2'),
    ),
  sweep: () => polygon('10,20 46,50 10,80', '#FFA142', 9) + polygon('50,20 88,50 50,80', '#FF7A2E', 9),
  cloth: () =>
    path('M12,26 Q50,10 88,26 V70 Q50,54 12,70Z', '#FFF3DA', 4) +
    path('M12,70 Q50,54 88,70 V84 Q50,68 12,84Z', '#E8C48A', 4) +
    inner(line('M30,30 V58 M50,26 V54 M70,30 V58', 4, '#E3C595') + polygon('44,34 56,34 56,46 44,46', '#2E9BFF', 3)),
  brass: () =>
    polygon('24,16 92,16 76,84 8,84', '#F2B035', 7) +
    inner(
      polygon('28,22 86,22 82,38 24,38', '#FFDD7A', 2) +
        circle(26, 72, 5, '#A8651A') +
        circle(70, 72, 5, '#A8651A') +
        circle(84, 26, 4, '#A8651A'),
    ),
  glass: () =>
    polygon('50,6 82,30 74,76 50,94 26,76 18,30', '#7BE9D8', 6) +
    inner(
      polygon('50,6 82,30 50,40 18,30', '#D6FFF6', 2) +
        polygon('50,40 82,30 74,76 50,94', '#36BFB4', 2) +
        polygon('30,40 40,44 42,66 34,62', '#ffffff', 3),
    ),
  ribbon: () =>
    line('M20,84 Q12,40 40,34 Q70,30 62,56 Q54,74 38,60 Q24,40 58,20 L88,14', 15, '#FF5E8A') +
    inner(line('M22,78 Q18,44 40,38', 4, '#FFB3C8')),
  cog: () => {
    let s = '';
    for (let i = 0; i < 8; i++) s += group(`rotate(${i * 45} 50 50)`, rect(41, 6, 18, 24, 5, '#F2B035'));
    return (
      s +
      circle(50, 50, 33, '#F2B035') +
      inner(circle(50, 54, 30, '#C9801F') + circle(50, 50, 29, '#FFCB52') + circle(50, 50, 13, INK))
    );
  },
  stargear: () => {
    let s = '';
    for (let i = 0; i < 10; i++) s += group(`rotate(${i * 36} 50 50)`, rect(43, 4, 14, 22, 5, '#B266F0'));
    return (
      s +
      circle(50, 50, 35, '#B266F0') +
      inner(
        circle(50, 54, 32, '#7A34BE') + circle(50, 50, 31, '#C98BFF') + polygon(star(50, 52, 22, 0.5), '#FFE36E', 5),
      )
    );
  },
  cap: () =>
    path('M14,56 Q12,18 50,16 Q88,18 86,56Z', '#3E8BEF', 3) +
    path('M8,60 Q50,42 92,60 Q96,78 50,76 Q4,78 8,60Z', '#2B4C9A', 3) +
    inner(
      path('M22,48 Q24,26 44,22 Q34,34 32,48Z', '#8CC4FF') +
        rect(14, 50, 72, 9, 3, '#FFF3DA') +
        polygon(star(50, 40, 13, 0.5), '#FFC531', 4),
    ) +
    circle(50, 15, 6, '#FFC531'),
  kite: () =>
    line('M50,80 Q64,90 54,96', 5, '#FFF3DA') +
    polygon('50,4 88,38 50,84 12,38', '#FF7A2E', 6) +
    inner(
      polygon('50,4 88,38 50,38', '#FFC531', 2) +
        polygon('12,38 50,38 50,84', '#2E9BFF', 2) +
        polygon('50,38 88,38 50,84', '#FF5E55', 2) +
        circle(50, 38, 9, INK) +
        circle(50, 38, 5, '#8CE6F0'),
    ) +
    ellipse(18, 24, 15, 5, '#8CE6F0') +
    ellipse(82, 24, 15, 5, '#8CE6F0'),
  range: () =>
    circle(50, 50, 41, '#FF5E55') +
    inner(circle(50, 50, 30, '#FFF3DA') + circle(50, 50, 19, '#FF5E55') + circle(50, 50, 8, '#FFF3DA')),
  crit: () =>
    polygon(star(50, 50, 44, 0.55, 8, -90), '#FFC531', 4) + inner(polygon(star(50, 50, 25, 0.5, 8, -90), '#FF6A2B', 3)),
  pistol: () =>
    rect(6, 30, 78, 24, 6, METAL) +
    polygon('56,50 82,50 90,90 66,90', '#B5713A', 6) +
    inner(
      rect(6, 30, 78, 9, 5, METAL_LIGHT) +
        rect(62, 36, 4, 12, 1, METAL_DARK) +
        rect(69, 36, 4, 12, 1, METAL_DARK) +
        rect(76, 36, 4, 12, 1, METAL_DARK) +
        rect(4, 36, 10, 10, 3, INK) +
        polygon('64,60 78,60 82,80 70,80', '#8A4B2A', 2),
    ) +
    line('M44,56 Q44,70 58,68', 6, METAL_DARK) +
    rect(10, 24, 8, 8, 2, '#FF7A3C'),
  smg: () =>
    rect(20, 30, 62, 28, 7, '#2FA6B8') +
    rect(2, 37, 24, 11, 4, METAL_DARK) +
    rect(78, 34, 20, 14, 4, METAL) +
    polygon('36,54 52,54 46,94 30,94', METAL, 5) +
    polygon('62,54 78,54 84,84 68,84', '#B5713A', 5) +
    inner(rect(20, 30, 62, 10, 5, '#7FE0E8') + rect(30, 44, 20, 6, 3, '#14606F') + rect(56, 44, 6, 6, 3, '#14606F')) +
    rect(40, 22, 26, 8, 3, METAL_DARK),
  shotgun: () =>
    rect(2, 34, 68, 12, 5, METAL) +
    rect(8, 47, 44, 13, 6, '#B5713A') +
    polygon('66,32 98,44 98,70 84,70 74,56 60,56', '#B5713A', 5) +
    rect(54, 32, 26, 24, 5, METAL_LIGHT) +
    inner(
      rect(2, 34, 68, 5, 3, METAL_LIGHT) +
        rect(16, 50, 4, 8, 2, '#7A4322') +
        rect(26, 50, 4, 8, 2, '#7A4322') +
        rect(36, 50, 4, 8, 2, '#7A4322') +
        rect(59, 38, 16, 6, 3, INK),
    ),
  minigun: () =>
    rect(2, 32, 50, 9, 4, STEEL_DARK) +
    rect(2, 43, 50, 9, 4, STEEL) +
    rect(2, 54, 50, 9, 4, STEEL_DARK) +
    rect(14, 28, 9, 39, 4, METAL_DARK) +
    rect(38, 28, 9, 39, 4, METAL_DARK) +
    rect(46, 26, 40, 44, 10, '#E2463F') +
    rect(58, 12, 20, 16, 7, METAL) +
    polygon('72,66 86,66 92,92 76,92', METAL, 5) +
    inner(rect(46, 26, 40, 12, 8, '#FF8B7D') + circle(66, 52, 9, INK) + circle(66, 52, 4.5, '#FFC531')),
  sniper: () =>
    rect(0, 46, 62, 8, 4, METAL_DARK) +
    rect(0, 42, 12, 16, 4, METAL) +
    rect(48, 40, 28, 20, 5, '#4C8A4F') +
    polygon('72,42 100,46 100,68 84,66 74,58', '#4C8A4F', 4) +
    rect(40, 22, 36, 13, 6, METAL) +
    rect(34, 20, 10, 17, 4, METAL_LIGHT) +
    polygon('58,58 70,58 72,80 60,80', METAL, 4) +
    rect(52, 34, 6, 8, 1, METAL_DARK) +
    rect(66, 34, 6, 8, 1, METAL_DARK) +
    inner(rect(48, 40, 28, 7, 4, '#86CC86') + rect(35, 24, 4, 9, 2, '#8CE6F0')) +
    line('M20,56 L12,80 M24,56 L32,80', 5, METAL_DARK),
  lava: () =>
    polygon('4,34 24,38 24,58 4,64', METAL, 5) +
    rect(22, 34, 54, 28, 8, '#4A3763') +
    circle(56, 36, 20, '#FF6B2C') +
    polygon('62,58 78,58 86,90 68,90', '#B5713A', 5) +
    inner(
      circle(56, 36, 20, '#FF6B2C') +
        path('M38,38 Q47,30 56,38 Q65,46 75,37 Q75,56 56,56 Q38,56 38,38Z', '#FFC531') +
        circle(50, 26, 5, '#FFE58A') +
        rect(4, 42, 8, 13, 2, '#FF9E3D') +
        rect(26, 52, 14, 5, 2, '#FF9E3D'),
    ),
  tesla: () =>
    rect(26, 38, 54, 24, 8, '#E9EEF5') +
    line('M4,50 H28', 8, STEEL_DARK) +
    circle(8, 50, 8, '#8CF1FF') +
    line('M18,34 V66 M27,32 V68 M36,34 V66', 7, '#2E9BFF') +
    polygon('58,58 74,58 82,90 64,90', METAL, 5) +
    rect(52, 24, 26, 16, 7, '#2E9BFF') +
    inner(rect(44, 40, 36, 7, 4, '#fff') + polygon('66,20 56,34 64,34 61,44 73,30 65,30', '#FFE58A', 3)),
  launcher: () =>
    rect(2, 28, 56, 26, 9, '#5E9A45') +
    circle(62, 46, 21, '#3F7431') +
    polygon('72,56 88,52 94,86 78,88', '#B5713A', 5) +
    rect(76, 36, 20, 13, 5, METAL) +
    inner(
      rect(2, 28, 56, 9, 6, '#9BD878') +
        rect(2, 33, 7, 17, 3, INK) +
        circle(62, 46, 21, '#4C8A3A') +
        circle(62, 36, 6, INK) +
        circle(53, 51, 6, INK) +
        circle(71, 51, 6, INK) +
        circle(62, 46, 3, '#FFC531'),
    ),
  grenade: () =>
    circle(46, 60, 32, '#4FB05D') +
    rect(34, 16, 24, 16, 4, STEEL_DARK) +
    line('M58,20 Q82,22 84,48', 8, STEEL) +
    inner(
      circle(46, 60, 32, '#4FB05D') +
        path('M14,62 Q46,78 78,62 Q76,92 46,92 Q16,92 14,62Z', '#2F8A50') +
        line('M46,32 V90 M18,50 H74', 4, '#2F8A50') +
        ellipse(32, 46, 7, 5, '#B6F2B2', 'transform="rotate(-35 32 46)"'),
    ),
  q0: () => circle(50, 50, 34, '#fff'),
  q1: () => polygon('50,18 86,80 14,80', '#fff', 9),
  q2: () => polygon('50,10 90,50 50,90 10,50', '#fff', 7),
  q3: () => polygon(regular(50, 50, 40, 6), '#fff', 7),
  q4: () => polygon(star(50, 53, 44, 0.5), '#fff', 7),
  tap: () => icons.touch(),
  shield: () =>
    path('M50,7 L86,20 V46 Q86,78 50,94 Q14,78 14,46 V20Z', '#3E8BEF', 5) +
    inner(
      path('M50,10 L84,22 V46 Q84,76 50,91Z', '#1F5FBF') +
        path('M50,24 L70,31 V47 Q70,66 50,77 Q30,66 30,47 V31Z', '#BFE2FF'),
    ),
  aim: () =>
    `<path class="l" d="M50,17 A33,33 0 1 1 49.900,17Z" fill="none" stroke="#2CC4F2" stroke-width="11" style="--w:11"/>` +
    line('M50,5 V28 M50,72 V95 M5,50 H28 M72,50 H95', 9, '#fff') +
    circle(50, 50, 8, '#FF5E55'),
  bomb: () =>
    line('M62,30 Q68,10 84,18', 7, '#C98A52') +
    circle(46, 58, 34, '#5A4A6E') +
    rect(52, 22, 22, 16, 5, '#8F7BA8', 'transform="rotate(38 63 30)"') +
    polygon(star(86, 18, 12, 0.5, 6), '#FFC531', 3) +
    inner(ellipse(33, 45, 10, 7, '#B7A8CC', 'transform="rotate(-35 33 45)"')),
  bat: () =>
    line('M18,84 L40,58', 11, '#8A4B2A') +
    line('M44,54 L76,22', 23, '#FFB36B') +
    inner(line('M46,48 L70,24', 5, '#FFE0BC')),
  bullet: () =>
    group(
      'rotate(45 50 50)',
      rect(36, 40, 28, 46, 5, '#F59A1B') +
        path('M37,42 Q38,16 50,8 Q62,16 63,42Z', '#FFE0A0') +
        inner(rect(36, 74, 28, 8, 0, '#B5641A')),
    ),
  die: () =>
    rect(13, 13, 74, 74, 18, '#A855F7') +
    inner(
      rect(13, 68, 74, 19, 12, '#7A34BE') +
        line('M37,39 Q38,26 50,26 Q63,26 63,38 Q63,46 50,51 V57', 10, '#fff') +
        circle(50, 72, 6.5, '#fff'),
    ),
  button: () =>
    circle(50, 50, 42, '#FF8FB0') +
    inner(
      circle(50, 53, 39, '#E0527F') +
        circle(50, 49, 38, '#FF8FB0') +
        circle(50, 50, 26, '#F06A95') +
        [
          [41, 41],
          [59, 41],
          [41, 59],
          [59, 59],
        ]
          .map((a) => circle(a[0], a[1], 5.5, INK))
          .join(''),
    ),
  key: () =>
    group(
      'rotate(45 50 50)',
      `<path class="l" d="M50,9 A17,17 0 1 1 49.900,9Z" fill="none" stroke="#FFC531" stroke-width="13" style="--w:13"/>` +
        line('M50,46 V92 M50,88 H66 M50,72 H63', 12, '#FFC531'),
    ),
  x2: () => polygon(star(50, 50, 44, 0.55, 8, -90), '#FF6A2B', 4) + inner(line('M50,30 V70 M30,50 H70', 12, '#FFF3DA')),
};

/* options: outline its width, flat without one, turn in degrees */
function icon(name, size, { outline = 10, flat = false, turn = 0 } = {}) {
  const shapes = icons[name]();
  const style = `--ow:${outline}px;` + (turn ? `transform:rotate(${turn}deg);` : '');
  const back = flat ? '' : `<g class="o">${shapes}</g>`;
  return `<svg class="i" width="${size}" height="${size}" viewBox="0 0 100 100" style="${style}">${back}${shapes}</svg>`;
}

module.exports = { INK, icon, icons };
