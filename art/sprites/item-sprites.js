/* Sprites with pictures of models, the numbers of damage, and the large pictures. */
const { INK, icon } = require('./icons.js');
const { box, centred, drawing, picture, text } = require('./drawing.js');

const ITEM_PICTURES = 'Res/ItemIcon/items/';

/* id: picture and quality */
const WEAPONS = {
  20050101: ['smg', 1],
  20010101: ['pistol', 1],
  20020101: ['shotgun', 1],
  20050201: ['smg', 2],
  20030201: ['minigun', 2],
  20040201: ['sniper', 2],
  20010301: ['pistol', 3],
  20020301: ['shotgun', 3],
  20040301: ['sniper', 3],
  20060301: ['grenade', 3],
  20050401: ['smg', 4],
  20030401: ['minigun', 4],
  20060401: ['lava', 4],
  20010501: ['pistol', 5],
  20020501: ['shotgun', 5],
  20040501: ['sniper', 5],
  20060501: ['tesla', 5],
};
const HOTKEY_WEAPONS = { 20060391: 'melon', 20060392: 'tester' };
const TOWER_PARCEL = 3;
const PARCELS = ['small parcel', 'big parcel', 'golden parcel', 'the best parcel of the tower'];

function addItems(sprite) {
  const weapon = (name, baked, options) => sprite(name, 160, 160, picture(baked, 160, 160), options);
  for (const [id, [kind, quality]] of Object.entries(WEAPONS))
    weapon(id, `gun-${kind}-${quality - 1}`, { folder: ITEM_PICTURES, use: `${kind}, quality ${quality}` });
  for (const [id, baked] of Object.entries(HOTKEY_WEAPONS))
    weapon(id, baked, { folder: ITEM_PICTURES, use: `${baked}, quality 3` });
  weapon('20030401', 'gun-minigun-3', { use: 'the gift item once more, under its bare number' });

  for (const quality of [2, 3, 5]) {
    const gun = picture(`gun-smg-${quality - 1}`, 160, 160, 'filter:brightness(.86)');
    const sign = centred(0, 6, 160, 160, text('?', 96, { outline: 17, drop: 6 }));
    const options = { folder: 'Res/ItemIcon/', use: 'some weapon of quality ' + quality };
    sprite('parcel_weapon_' + quality, 160, 160, gun + sign, options);
  }
  for (const [tier, use] of PARCELS.entries())
    for (const [baked, name, more] of [
      ['', '', ''],
      ['-open', '_open', ', open'],
    ]) {
      if (name && tier === TOWER_PARCEL) continue; // nobody opens it on that page
      const options = { folder: 'Res/ItemIcon/', use: use + more };
      sprite(`parcel_${tier + 1}${name}`, 220, 220, picture(`parcel-${tier}${baked}`, 220, 220), options);
    }
  const options = { flat: INK, use: 'empty parcel slot (NullBox), show at 30 %' };
  sprite('parcel_empty', 220, 220, picture('parcel-0', 220, 220, 'filter:brightness(0)'), options);

  const edge = `border:7px solid ${INK};border-radius:22px;background:linear-gradient(#7CC8FF,#1C74E0);`;
  const card = centred(24, 6, 112, 148, '', edge + 'box-shadow:inset 0 0 0 5px #C2E8FF');
  const maple = picture('hero', 152, 180, 'left:-27px;top:-12px');
  const window = box(31, 13, 98, 134, 'border-radius:15px;overflow:hidden', maple);
  sprite('60000001', 160, 160, card + window, { folder: ITEM_PICTURES, use: "Maple's card" });
}

/* White, critical ones in gold, the hero's own in red with a white rim; cut to the width of each sign. */
function addNumbers(sprite) {
  const number = (name, sign, isCritical, use) => {
    const width = sign.length > 1 ? 210 : 96;
    const colour = isCritical ? '#FFD23D' : sign.length > 1 ? '#D8ECFF' : '#fff';
    const letters = text(sign, isCritical ? 74 : 64, { outline: isCritical ? 15 : 13, drop: 5, colour });
    const options = { trim: true, overlap: isCritical ? 7.5 : 6.5, folder: 'numbers/', use };
    sprite(name, width, 72, centred(0, 0, width, 72, letters, 'padding-bottom:3px'), options);
  };
  const lost = (name, sign, use) => {
    const letters = (options) => centred(0, 0, 96, 72, text(sign, 64, options), 'padding-bottom:3px');
    const rim = letters({ outline: 19, drop: 4, colour: '#fff' });
    const red = letters({ outline: 9, drop: 0, colour: '#D43C3B', edge: '#fff' });
    sprite(name, 96, 72, rim + red, { trim: true, overlap: 9.5, folder: 'numbers/hero/', use });
  };
  for (let digit = 0; digit < 10; digit++) {
    lost('number_0' + (digit || 10), String(digit), 'damage to the hero, ' + digit);
    number('number_0' + (digit || 10), String(digit), false, 'damage, ' + digit);
    number('CriticalHit_0' + (digit || 10), String(digit), true, `damage, ${digit}, critical`);
  }
  lost('number_011', '-', 'damage to the hero, minus');
  number('number_011', '-', false, 'damage, minus');
  number('CriticalHit_011', '-', true, 'damage, minus, critical');
  number('CriticalHit_012', '+', true, 'damage, plus, critical');
  number('Miss', 'MISS', false, 'missed');
  const star = centred(0, 0, 72, 72, icon('crit', 66, { outline: 11 }));
  const options = { trim: true, overlap: 3, folder: 'numbers/', use: 'stands before a critical number' };
  sprite('Critical', 72, 72, star, options);
}

function addLargePictures(sprite) {
  const large = (name, baked, width, height, use) =>
    sprite(name, width, height, picture(baked, width, height), { ppu: 1, use });
  large('world_1', 'world-1', 1080, 960, 'Harbour Market, 1020 x 907 in the lobby');
  large('world_2', 'world-2', 1080, 960, 'Windmill Meadows');
  large('world_3', 'world-3', 1080, 960, 'Cloudtop Fair');
  large('world_4', 'world-4', 1080, 960, 'Harbour Lanterns');
  large('world_5', 'world-5', 1080, 960, 'Meadow Lanterns');
  large('world_6', 'world-6', 1080, 960, 'Fair Lanterns');
  large('maple', 'hero', 760, 900, 'Maple');
  large('login', 'key', 1080, 1150, 'Maple and the Grumbles on the login page');
  addLogo(sprite, 'logo', ['LANTERN', 148], ['POST', 200], 'title of the game');
  addLogo(sprite, 'logo_zh', ['灯笼', 150], ['邮局', 170], 'title of the game, Chinese');
  addTower(sprite);
  const cloud = 'M30,110 a34,34 0 0 1 6,-66 a56,56 0 0 1 104,-16 a46,46 0 0 1 80,22 a32,32 0 0 1 44,60Z';
  const options = { ppu: 1, flat: '#FFFFFF', use: 'cloud on the tower page' };
  sprite('cloud', 300, 120, drawing(300, 120, `<path d="${cloud}" fill="#fff"/>`), options);
}

function addLogo(sprite, name, [above, aboveSize], [below, belowSize], use) {
  const slanted = 'transform:rotate(-4deg) skewX(-9deg);border:13px solid ' + INK;
  const turned = 'transform:rotate(-4deg)';
  const lip = (dark, light, depth) =>
    `box-shadow:inset 0 -${depth}px 0 ${dark},inset 0 11px 0 ${light},0 18px 0 rgba(27,14,38,.35)`;
  const violet = `border-radius:52px;background:linear-gradient(#9A62DA,#5B3390);${lip('#41206E', '#C091F2', 22)}`;
  const orange = `border-radius:56px;background:linear-gradient(#FFA142,#FF5F2A);${lip('#C93D16', '#FFC58A', 24)}`;
  const stamp =
    `<circle cx="115" cy="115" r="98" fill="#E8274B" stroke="${INK}" stroke-width="13"/>` +
    '<circle cx="115" cy="115" r="78" fill="none" stroke="#FFF3DA" stroke-width="8" stroke-dasharray="15 10"/>';
  const star = `<div class="n ctr" style="inset:0">${icon('star', 122, { outline: 8 })}</div>`;
  const html =
    box(96, 24, 720, 210, `${slanted};${violet}`) +
    centred(96, 18, 720, 210, text(above, aboveSize, { outline: 28, drop: 12 }), turned) +
    box(270, 212, 620, 214, `${slanted};${orange}`) +
    centred(270, 208, 620, 214, text(below, belowSize, { outline: 34, drop: 14, colour: '#FFF3DA' }), turned) +
    '<div class="n" style="left:40px;top:224px;transform:rotate(-14deg)">' +
    `<svg width="230" height="230" viewBox="0 0 230 230">${stamp}</svg>${star}</div>`;
  sprite(name, 960, 470, html, { ppu: 1, use });
}

/* Five parcels piled up, from below: place of the top, width, height, colours of the sides, top and ribbon. */
const TOWER = [
  [560, 420, 170, '#D9924F', '#B8743A', '#F2BE80', '#E8274B'],
  [404, 372, 150, '#D9924F', '#B8743A', '#F2BE80', '#1E96FF'],
  [262, 326, 134, '#FF8F45', '#E0602A', '#FFD0A0', '#FFF3DA'],
  [140, 280, 114, '#9AA4DC', '#7981BE', '#C5CCF0', '#fff'],
  [38, 236, 94, '#9AA4DC', '#7981BE', '#C5CCF0', '#fff'],
];

function parcelOfTower([y, width, height, left, right, top, ribbon]) {
  const x = 300;
  const depth = width * 0.23;
  const [west, east] = [x - width / 2, x + width / 2];
  const shape = (way, fill, more = '') => `<path d="${way}" fill="${fill}" ${more}/>`;
  const outline = `M${x},${y - depth} L${east},${y} V${y + height} L${x},${y + height + depth} L${west},${y + height} V${y}Z`;
  const start = `M${x - width * 0.3},${y + depth * 0.4}`;
  const step = `l${width * 0.11},${depth * 0.22}`;
  return (
    shape(outline, INK, `stroke="${INK}" stroke-width="18" stroke-linejoin="round"`) +
    shape(`M${west},${y} L${x},${y + depth} V${y + depth + height} L${west},${y + height}Z`, left) +
    shape(`M${east},${y} L${x},${y + depth} V${y + depth + height} L${east},${y + height}Z`, right) +
    shape(`M${x},${y - depth} L${east},${y} L${x},${y + depth} L${west},${y}Z`, top) +
    shape(
      `${start} ${step} v${height} l-${width * 0.11},-${depth * 0.22}Z ` +
        `${start} L${x + width * 0.2},${y - depth * 0.6} ${step} L${x - width * 0.19},${y + depth * 0.62}Z`,
      ribbon,
    ) +
    shape(`M${x},${y + depth} V${y + depth + height}`, 'none', `stroke="${INK}" stroke-width="6" opacity=".55"`)
  );
}

function addTower(sprite) {
  const pile = `<g transform="translate(300 70) scale(.88) translate(-300 0)">${TOWER.map(parcelOfTower).join('')}</g>`;
  const svg = `<svg class="n" style="left:0;top:70px;overflow:visible" width="600" height="840">${pile}</svg>`;
  const flag = `<div class="n" style="left:264px;top:0">${icon('flag', 150, { outline: 8 })}</div>`;
  sprite('tower', 600, 910, svg + flag, { ppu: 1, use: 'Chime Tower' });
}

module.exports = { addItems, addNumbers, addLargePictures };
