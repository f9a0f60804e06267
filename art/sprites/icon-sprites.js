/* Sprites that show one icon. Each icon is moved and scaled until it just fills its frame. */
const { INK, icon } = require('./icons.js');
const { photograph } = require('./photograph.js');

/* name: [name of the sprite where it differs, use, width of the outline] */
const PLAIN = {
  coin: 'coins',
  diamond: 'diamonds',
  power: 'power',
  xp: 'experience, stars',
  heart: 'health',
  clock: 'time',
  ticket: 'tower ticket',
  close: 'close',
  arrow: 'next; turn for previous and drop-down',
  plus: 'more',
  check: 'done, green',
  checkw: 'done, white',
  play: 'start',
  gear: 'settings',
  refresh: 'refresh',
  info: 'explanation',
  lock: 'locked',
  unlock: 'not locked',
  ad: 'ad',
  noads: 'no ads',
  tap: 'tap here',
  sweep: 'sweep',
  shop: 'shop',
  bag: 'backpack, gear',
  map: 'map',
  gift: 'rewards',
  trophy: 'tower',
  hammer: 'workshop',
  recycle: 'take apart, merge',
  home: 'leave the level',
  flag: 'task, exit',
  vip: 'privileges',
  sound: 'sounds',
  music: 'music',
  hd: 'high quality',
  touch: 'vibration',
  globe: 'language',
  puzzle: 'fragment',
  up: 'better',
  skull: 'enemy',
  die: 'random result',
  star: 'star of a card',
};
const ON_QUIET_BUTTONS = { back: 'back', arrow: PLAIN.arrow, pause: 'pause', close: PLAIN.close, minus: 'less' };
const PAD = ['a', 'b', 'x', 'y', 'start', 'lb', 'rb', 'lt', 'rt', 'left', 'right', 'up', 'down'];
const OTHER_NAMES = { vip: 'crown', checkw: 'tick', check: 'done' };
const OUTLINES = { star: 14, lock: 12, puzzle: 12, up: 12, check: 12, checkw: 12 };

const ATTRIBUTES = {
  hp: 'heart',
  damage: 'ammo',
  crit: 'crit',
  critdamage: 'x2',
  range: 'range',
  firerate: 'clock',
  ammo: 'mag',
  reload: 'refresh',
  accuracy: 'aim',
  defense: 'shield',
  power: 'power',
  ranged: ['shield', 'bullet'],
  melee: ['shield', 'bat'],
  blast: ['shield', 'bomb'],
};
const GUNS = {
  pistol: 'pistol',
  smg: 'smg',
  shotgun: 'shotgun',
  minigun: 'minigun',
  sniper: 'sniper',
  gadget: 'tesla',
};

/* id: icon or two of them, use */
const ITEMS = {
  10000001: ['coin', 'coins'],
  10000002: ['diamond', 'diamonds'],
  10000013: ['ticket', 'tower ticket'],
  10010001: ['cloth', 'sailcloth'],
  10010002: ['brass', 'brass sheet'],
  10010003: ['glass', 'glow glass'],
  10010004: ['ribbon', 'festival ribbon'],
  10010005: [['button', 'key'], 'odds and ends'],
  30000101: [['mag', 'wrench'], 'quick parts'],
  30000201: [['scrap', 'wrench'], 'heavy parts'],
  30000301: [['tube', 'wrench'], 'marvel parts'],
  40000101: ['spring', 'spring'],
  40000201: ['cog', 'fine cog'],
  40000301: ['stargear', 'star gear'],
};

/* Gear is drawn in the colours of its quality: body, shade, light, trimming. */
const QUALITY_COLOURS = [
  ['#DCE3EE', '#9FACC2', '#FFFFFF', '#FFC531'],
  ['#45D15B', '#1F8F3E', '#C4FFC2', '#FFC531'],
  ['#2E9BFF', '#1C5FC0', '#B4DEFF', '#FFC531'],
  ['#A855F7', '#6A22AE', '#E8CCFF', '#FFC531'],
  ['#FFB81F', '#D97A10', '#FFF3B0', '#F0384F'],
];
/* icon, use, and which of its colours become which of those */
const GEAR = [
  ['clothes', 'coat', { '#3E8BEF': 0, '#1F5FBF': 1, '#8CC4FF': 2, '#FFC531': 3 }],
  ['cap', 'cap', { '#3E8BEF': 0, '#2B4C9A': 1, '#8CC4FF': 2, '#FFC531': 3 }],
  ['watch', 'watch', { '#7A4A9C': 0, '#C9D3E4': 2 }],
  ['kite', 'kite drone', { '#FF7A2E': 0, '#FFC531': 2, '#2E9BFF': 1, '#FF5E55': 0 }],
];

/* Both overlap: the first behind, above and to the left. */
function pair(first, second, size) {
  const back = icon(first, size * 0.72, { outline: 12, turn: -14 });
  const front = icon(second, (size * 66) / 100, { outline: 12 });
  const corner = (place, content) => `<div class="n" style="${place}">${content}</div>`;
  const both = corner('left:0;top:0', back) + corner('right:0;bottom:0', front);
  return `<div style="position:relative;width:${size}px;height:${size}px">${both}</div>`;
}

function recolour(shapes, colours, quality) {
  return shapes.replace(/#[0-9A-F]{6}/g, (colour) => QUALITY_COLOURS[quality][colours[colour]] ?? colour);
}

const baked = (name, size) => `<img src="baked/${name}.png" width="${size}" height="${size}" style="display:block;">`;

/* draw(size) gives the html; frame and reach are the sprite's size and how much of it the icon may fill. */
function* iconSprites() {
  const plain = (name, drawn, use, outline, change = (shapes) => shapes) => ({
    name,
    use,
    frame: 128,
    reach: 126,
    draw: (size) => change(icon(drawn, size, { outline })),
  });
  for (const name in PLAIN) yield plain('icon_' + (OTHER_NAMES[name] || name), name, PLAIN[name], OUTLINES[name] || 9);
  for (const name in ON_QUIET_BUTTONS)
    yield plain(`icon_${name}_ink`, name, ON_QUIET_BUTTONS[name] + ', on a quiet button', 0, (shapes) =>
      shapes.replace(/#fff/g, INK),
    );
  yield plain('icon_up_off', 'up', 'better, on a disabled button', 9, (shapes) =>
    shapes.replace(/#5BE36B/g, '#F1ECF4'),
  );
  yield plain('icon_up_gold', 'up', 'from here to there: bench, choice of a slot', 11, (shapes) =>
    shapes.replace(/#5BE36B/g, '#FFC531'),
  );
  yield plain('watch_video', 'ad', 'ad', 9);
  for (const button of PAD) yield plain('pad_' + button, 'pad_' + button, 'hint: this button of a gamepad', 9);

  const attribute = { folder: 'Res/ItemIcon/attr/', frame: 128, reach: 126 };
  for (const [name, drawn] of Object.entries(ATTRIBUTES))
    yield { ...attribute, name, use: 'attribute', draw: (size) => oneOrTwo(drawn, size) };
  for (const [name, gun] of Object.entries(GUNS)) {
    const use = 'attribute: damage of this kind of weapon';
    yield { ...attribute, name, use, draw: (size) => baked(`gun-${gun}-0`, size) };
  }

  const item = { folder: 'Res/ItemIcon/items/', frame: 160 };
  for (const [id, [drawn, use]] of Object.entries(ITEMS))
    yield { ...item, name: id, use, reach: Array.isArray(drawn) ? 128 : 116, draw: (size) => oneOrTwo(drawn, size) };
  for (const [slot, [drawn, use, colours]] of GEAR.entries())
    for (let quality = 0; quality < 5; quality++)
      yield {
        ...item,
        reach: 116,
        name: String(50010101 + slot * 10000 + quality * 100),
        use: `${use}, quality ${quality + 1}`,
        draw: (size) => recolour(icon(drawn, size, { outline: 9 }), colours, quality),
      };
}
const oneOrTwo = (drawn, size) => (Array.isArray(drawn) ? pair(...drawn, size) : icon(drawn, size, { outline: 9 }));

/* A first, small photograph shows how far each icon reaches. */
function fit(sprites, bounds) {
  const margin = 30;
  const trials = sprites.map((sprite) => ({
    width: 160,
    height: 160,
    sprite,
    html: `<div class="n" style="left:${margin}px;top:${margin}px">${sprite.draw(100)}</div>`,
  }));
  return [...photograph(trials, 1, 2)].map(([{ sprite }, photo]) => {
    const [left, top, right, bottom] = bounds(photo).map((edge) => edge - margin);
    const scale = (Math.min(1.12, 100 / (right - left), 100 / (bottom - top)) * sprite.reach) / 100;
    const x = sprite.frame / 2 - ((left + right) / 2) * scale;
    const y = sprite.frame / 2 - ((top + bottom) / 2) * scale;
    const html = `<div class="n" style="left:${x}px;top:${y}px">${sprite.draw(100 * scale)}</div>`;
    return { ...sprite, width: sprite.frame, height: sprite.frame, ppu: 2, html };
  });
}

module.exports = { iconSprites, fit };
