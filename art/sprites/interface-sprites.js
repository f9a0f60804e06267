/* The pieces that the pages are built of. "use" tells what each is for; art/README.md explains slice, over and tile. */
const { INK, icon } = require('./icons.js');
const { QUALITIES, box, centred, drawing, even, picture, shadow } = require('./drawing.js');

function addPanels(sprite, shape) {
  shape(
    'panel',
    128,
    136,
    `background:#FFF3DA;border:7px solid ${INK};border-radius:44px;box-shadow:inset 0 -16px 0 #D9B27C,inset 0 7px 0 #fff,0 12px 0 ${shadow(0.38)}`,
    { slice: [56, 56, 56, 68], over: [0, 0, 0, 12], use: 'paper panel' },
  );
  const field = (name, css, use, more = {}) => shape(name, 72, 72, css, { slice: [32, 32, 32, 32], use, ...more });
  field('well', 'background:#F4DDB4;border-radius:28px;box-shadow:inset 0 6px 0 #DCBE8B', 'field in a panel');
  field(
    'well_gold',
    'background:#FFE2AC;border:6px solid #E0A95C;border-radius:32px',
    'field for the next step in a panel (level up)',
  );
  field('dark', 'background:#0B4F66;border-radius:28px;box-shadow:inset 0 6px 0 #083C52', 'dark field on a teal page');
  field('pill', 'background:rgba(43,24,56,.78);border-radius:28px', 'strip behind light text on a bright page', {
    flat: INK,
  });
  field('hud', 'background:rgba(30,16,42,.62);border-radius:26px', 'strip behind counters over the 3D view', {
    flat: '#1E102A',
  });
  field(
    'counter',
    `background:#4A2F5C;border:5px solid ${INK};border-radius:24px`,
    'counter of coins, diamonds, power, tickets',
  );
  field('timer', `background:${INK};border-radius:22px`, 'running time on a parcel slot');
  field(
    'tray',
    `background:rgba(18,52,74,.55);border:6px solid ${INK};border-radius:32px;box-shadow:inset 0 6px 0 rgba(0,0,0,.2)`,
    'tray under the weapon cards',
  );
  field(
    'input',
    `background:#FFF8E8;border:5px solid ${INK};border-radius:28px`,
    'white field: material with count, drop-down list, Go label',
  );
  field('fill', 'background:#fff;border-radius:28px', 'white field to tint', { flat: '#FFFFFF' });
  field('frame', `border:7px solid ${INK};border-radius:32px`, 'ink outline alone, over a tinted fill');
  shape(
    'ring',
    104,
    104,
    `border:5px solid ${INK};border-radius:49px;box-shadow:inset 0 0 0 10px #FF7A2E,inset 0 0 0 14px ${INK}`,
    { slice: [50, 50, 50, 50], over: [22, 22, 22, 22], use: 'orange ring around the current choice' },
  );
  shape(
    'slot',
    104,
    112,
    `border:7px solid ${INK};border-radius:36px;background:${even('#1A8FA6', '#0A5E78', 42, 48)};box-shadow:inset 0 6px 0 #45BCCB,0 8px 0 ${shadow(0.3)}`,
    { slice: [46, 49, 46, 50], over: [0, 0, 0, 8], use: 'parcel slot of the lobby' },
  );
  shape(
    'slot_open',
    104,
    112,
    `border:7px solid ${INK};border-radius:36px;background:${even('#FFE58A', '#FFB01F', 42, 48)};box-shadow:inset 0 6px 0 #FFF6C8,0 8px 0 ${shadow(0.3)}`,
    { slice: [46, 49, 46, 50], over: [0, 0, 0, 8], use: 'parcel slot with a ready parcel' },
  );
  const row = (name, top, bottom, lip, use, height = 92) =>
    shape(
      name,
      96,
      height,
      `border:7px solid ${INK};border-radius:32px;background:${even(top, bottom, 35, height - 50)};box-shadow:inset 0 -10px 0 ${lip}`,
      { slice: [42, 42, 42, 46], use },
    );
  row('row', '#FFFBF0', '#FBE8C6', '#D9B27C', 'list row, task');
  row('row_done', '#FFF0A6', '#FFCB3D', '#E8981F', 'task with a reward to take');
  row('row_on', '#E9FFE0', '#B9EFAE', '#7FCB78', 'row that is switched on');
  row('row_off', '#DCCAAE', '#D2BC9A', '#B79D7C', 'row that is not yet open');
  sprite(
    'task_tick',
    108,
    78,
    `<div class="n ov" style="left:0;top:0;width:108px;height:78px;border-radius:0 25px 25px 0"><div class="n ctr" style="right:0;top:0;width:108px;height:78px;background:linear-gradient(#FFA142,#FF6A2B);border-left:7px solid ${INK};box-shadow:inset 0 -10px 0 #CE4318;padding-bottom:8px">${icon('checkw', 58, { outline: 14 })}</div></div>`,
    { use: 'orange tick in the right cap of row_done, 7 from its edges' },
  );
  ['#E4E8EF,#AEBBCB', '#D3F2CC,#45B858', '#CFE6FF,#2E9BFF', '#EBD5FC,#A855F7', '#FFE9A8,#F0A01C'].forEach((a, i) => {
    const [b, f] = a.split(',');
    shape('term_' + (i + 1), 64, 64, `background:${b};border:5px solid ${f};border-radius:26px`, {
      slice: [28, 28, 28, 28],
      use: 'line of a random term, quality ' + (i + 1),
    });
  });

  shape(
    'ring_panel',
    140,
    140,
    `border:5px solid ${INK};border-radius:66px;box-shadow:inset 0 0 0 10px #FF7A2E,inset 0 0 0 15px ${INK}`,
    { slice: [67, 67, 67, 67], over: [17, 17, 17, 17], use: 'orange ring around a panel (weapon tips)' },
  );
}

/* Small for heights 70 to 105, plain 106 to 145, big from 146. */
function addButtons(sprite, shape) {
  const BT = {
    main: ['#FFA142', '#FF6A2B', '#CE4318', 0.26, 0.4],
    second: ['#2CC7C4', '#139FAE', '#0B6F86', 0.26, 0.4],
    quiet: ['#FFFBF0', '#FBE6C2', '#D9B27C', 0.75, 0.4],
    off: ['#C9BFCD', '#B4A8BB', '#8E8098', 0.2, 0.3],
  };
  const SZ = {
    '': { w: 112, h: 110, r: 34, b: 7, lip: 16, s: 10, bt: [12, 9, 36, 20], sl: [46, 56, 46, 50] },
    _small: { w: 88, h: 76, r: 26, b: 7, lip: 12, s: 8, bt: [9, 6, 22, 14], sl: [36, 38, 36, 36] },
    _big: { w: 136, h: 142, r: 48, b: 9, lip: 20, s: 14, bt: [14, 10, 48, 28], sl: [60, 70, 60, 74] },
  };
  for (const k in BT)
    for (const z in SZ) {
      const [a, b, lip, bo, so] = BT[k],
        m = SZ[z],
        g0 = m.sl[1] - m.b,
        g1 = m.h + m.s - m.sl[3] - m.b,
        [bx, by, bh, br] = m.bt;
      const use =
        {
          main: 'main button, orange',
          second: 'second button, teal',
          quiet: 'quiet button, paper',
          off: 'disabled button',
        }[k] + { '': '', _small: ', for heights up to 105', _big: ', for heights from 146' }[z];
      const o = { slice: m.sl, over: [0, 0, 0, m.s] };
      sprite(
        `btn_${k}${z}`,
        m.w,
        m.h + m.s,
        box(
          0,
          0,
          m.w,
          m.h,
          `border:${m.b}px solid ${INK};border-radius:${m.r}px;background:${even(a, b, g0, g1)};box-shadow:inset 0 -${m.lip}px 0 ${lip},0 ${m.s}px 0 ${shadow(so)}`,
          box(bx, by, m.w - 2 * m.b - 2 * bx, bh, `border-radius:${br}px;background:rgba(255,255,255,${bo})`),
        ),
        { ...o, use },
      );
      if (k != 'off')
        sprite(
          `btn_${k}${z}_down`,
          m.w,
          m.h + m.s,
          box(
            0,
            8,
            m.w,
            m.h,
            `border:${m.b}px solid ${INK};border-radius:${m.r}px;background:${k == 'main' ? even('#F2752F', '#F0602A', g0 - 8, g1 - 8) : even(a, b, g0 - 8, g1 - 8)};box-shadow:inset 0 8px 0 ${lip}`,
          ),
          { ...o, use: use + ', pressed' },
        );
    }
}

/* Stretch in width only. */
function addPlates(sprite, shape) {
  const T9 = Math.tan((9 * Math.PI) / 180);
  function plate(n, h, a, b, lip, hi, use, folder = '') {
    const s = h > 100 ? 10 : 9,
      o = (h + s) * T9,
      w = 160 - Math.ceil(o),
      x0 = o / 2 + (s * T9) / 2,
      rv = (X) =>
        box(
          X,
          (h - 14) / 2 - 11,
          16,
          16,
          `border-radius:9px;background:#FFD98A;box-shadow:inset 0 -5px 0 #D98E2A,0 0 0 4px ${INK}`,
        );
    sprite(
      n,
      160,
      h + s,
      box(
        x0,
        0,
        w,
        h,
        `transform:skewX(-9deg);border:7px solid ${INK};border-radius:20px;background:linear-gradient(${a},${b});box-shadow:inset 0 -10px 0 ${lip},inset 0 5px 0 ${hi},0 ${s}px 0 ${shadow(0.35)}`,
        rv(18) + rv(w - 14 - 34),
      ),
      { slice: [64, 0, 64, 0], over: [Math.round(o / 2), 0, Math.round(o / 2), s], folder, use },
    );
  }
  for (const h of [66, 86, 116])
    plate('plate_' + h, h, '#7B4BB8', '#5B3390', '#41206E', '#9A6BD6', 'title plate, ' + h + ' high');
  plate(
    'parcel_title_1',
    116,
    '#C98A52',
    '#9A6234',
    '#6E4220',
    '#E8B27E',
    'title of the parcel preview: small parcel',
    'Res/ItemIcon/',
  );
  plate(
    'parcel_title_2',
    116,
    '#3E9DF2',
    '#2267C0',
    '#164688',
    '#8CC8FF',
    'title of the parcel preview: big parcel',
    'Res/ItemIcon/',
  );
  plate(
    'parcel_title_3',
    116,
    '#FFC02E',
    '#E58A16',
    '#B05E0C',
    '#FFE68A',
    'title of the parcel preview: golden parcel',
    'Res/ItemIcon/',
  );
  sprite(
    'tag_red',
    80,
    44,
    box(3.5, 0, 73, 44, `transform:skewX(-9deg);border-radius:12px;border:5px solid ${INK};background:#F0384F`),
    { slice: [26, 0, 26, 0], over: [4, 0, 4, 0], use: 'slanted tag: NEW, x2' },
  );
  sprite(
    'toast',
    120,
    104,
    box(8.5, 0, 103, 104, `transform:skewX(-9deg);border-radius:28px;background:${INK};border:6px solid #FFF3DA`),
    { slice: [50, 0, 50, 0], over: [9, 0, 9, 0], use: 'toast, 104 high' },
  );
  shape(
    'label_gold',
    72,
    64,
    `border:7px solid ${INK};border-radius:22px;background:#FFC531;box-shadow:inset 0 -8px 0 #E28A17`,
    { slice: [32, 28, 32, 32], use: 'stage label under a banner' },
  );
  const banner = (name, top, bottom, lip, light, use) =>
    sprite(
      name,
      200,
      164,
      box(
        13,
        0,
        174,
        150,
        `transform:skewX(-9deg);border:9px solid ${INK};border-radius:34px;background:linear-gradient(${top},${bottom});box-shadow:inset 0 -16px 0 ${lip},inset 0 7px 0 ${light},0 14px 0 ${shadow(0.4)}`,
      ),
      { slice: [70, 0, 70, 0], over: [13, 0, 13, 14], use },
    );
  banner('banner', '#9A62DA', '#5B3390', '#41206E', '#C091F2', 'big title: victory, tower floor');
  banner('banner_fail', '#8C7BA6', '#66557F', '#4C3D64', '#B5A6CC', 'big title: failure');
  sprite(
    'banner_tail',
    160,
    132,
    box(11, 0, 138, 120, `transform:skewX(9deg);border:9px solid ${INK};border-radius:22px;background:#41206E`),
    { use: 'end of the ribbon behind the victory banner, left; mirror for the right' },
  );
}

function addBars(sprite, shape) {
  shape('bar_back', 56, 48, `background:#4A2F5C;border:6px solid ${INK};border-radius:20px`, {
    slice: [22, 22, 22, 22],
    use: 'bar, back',
  });
  shape('bar_boss', 72, 62, `background:#4A1F3A;border:8px solid ${INK};border-radius:24px`, {
    slice: [28, 28, 28, 28],
    use: 'health bar of a boss, back',
  });
  for (const [n, a, b] of [
    ['gold', '#FFE36E', '#FF9A12'],
    ['orange', '#FFB457', '#FF6A2B'],
    ['red', '#FF8A7A', '#E2263F'],
    ['green', '#8CF08F', '#27A94A'],
    ['blue', '#BDEBFF', '#2E9BFF'],
    ['pale', '#FFE9B3', '#FFE9B3'],
  ])
    sprite(
      'bar_' + n,
      44,
      36,
      box(
        0,
        0,
        44,
        36,
        `border-radius:13px;background:linear-gradient(${a},${b})`,
        n == 'pale' ? '' : box(6, 4, 32, 11, 'border-radius:6px;background:rgba(255,255,255,.45)'),
      ),
      {
        slice: [17, 16, 17, 16],
        use:
          {
            gold: 'bar fill: experience, ammunition, loading',
            orange: 'bar fill: volume',
            red: 'bar fill: health of enemies',
            green: 'bar fill: health of the hero',
            blue: 'bar fill: reload',
            pale: 'bar fill: the part just lost',
          }[n] + '; 6 inside bar_back',
      },
    );
  shape(
    'slider_knob',
    64,
    66,
    `border-radius:24px;border:7px solid ${INK};background:#FFF8E8;box-shadow:inset 0 -9px 0 #D9B27C`,
    { use: 'handle of a slider' },
  );
  for (const on of [0, 1])
    sprite(
      'switch_' + (on ? 'on' : 'off'),
      164,
      82,
      box(
        6,
        6,
        152,
        70,
        `border:7px solid ${INK};border-radius:35px;background:${on ? 'linear-gradient(#2EBB52,#6BE37A)' : '#A594AE'};box-shadow:inset 0 7px 0 rgba(0,0,0,.16)`,
      ) +
        centred(
          on ? 82 : 0,
          0,
          82,
          82,
          on ? icon('check', 44, { outline: 12 }) : '',
          `border-radius:41px;border:7px solid ${INK};background:#FFF8E8;box-shadow:inset 0 -9px 0 #D9B27C`,
        ),
      { use: 'switch, ' + (on ? 'on ("check" lies over switch_off)' : 'off') },
    );
  for (const on of [0, 1])
    sprite(
      'checkbox' + (on ? '_on' : ''),
      78,
      78,
      centred(
        0,
        0,
        78,
        78,
        on ? icon('check', 56, { outline: 12 }) : '',
        `border:7px solid ${INK};border-radius:26px;background:${on ? '#fff' : '#F4DDB4'}`,
      ),
      { use: 'tick box' },
    );
}

function addLobby(sprite, shape) {
  shape(
    'bottom_bar',
    16,
    200,
    `background:linear-gradient(#6A3FA6,#472478);border-top:7px solid ${INK};box-shadow:inset 0 7px 0 #8F62CC`,
    { slice: [4, 0, 4, 0], use: 'bottom bar' },
  );
  shape('bottom_line', 6, 130, 'border-radius:3px;background:#3A1B66', {
    flat: '#3A1B66',
    use: 'line between two tabs',
  });
  sprite(
    'tab_select',
    128,
    222,
    box(
      0,
      0,
      128,
      232,
      `background:linear-gradient(#FFA142,#FF6A2B);border:7px solid ${INK};border-bottom:0;border-radius:34px 34px 0 0;box-shadow:inset 0 9px 0 #FFC58A`,
    ),
    { slice: [46, 0, 46, 0], use: 'open tab of the bottom bar (SelectBG)' },
  );
  const tab = (name, height, fill, light, use) =>
    sprite(
      name,
      96,
      height,
      box(
        0,
        0,
        96,
        height + 8,
        `border:7px solid ${INK};border-bottom:0;border-radius:34px 34px 0 0;background:${fill};${light ? `box-shadow:inset 0 7px 0 ${light}` : ''}`,
      ),
      { slice: [42, 44, 42, 10], use },
    );
  tab('tab_paper', 112, '#FFF3DA', '#fff', 'open tab over a paper list');
  tab('tab_orange', 112, 'linear-gradient(#FFA142,#FF6A2B)', '#FFC58A', 'open tab of the workshop');
  tab('tab_closed', 100, 'linear-gradient(#6A3FA6,#53308A)', '', 'closed tab');
  for (const [n, h, g, o, u] of [
    ['stage_done', 46, '#8CF08F,#2EBB52', 1, 'passed level on the level strip (Fill01)'],
    ['stage_now', 62, '#FFB457,#FF6A2B', 1, 'current level (Fill06)'],
    ['stage_next', 46, '#3E7F93,#3E7F93', 0.75, 'level to come'],
  ]) {
    const w = h == 62 ? 108 : 100,
      ex = h * Math.tan((14 * Math.PI) / 180);
    sprite(
      n,
      Math.ceil(w + ex),
      h,
      box(
        ex / 2,
        0,
        w,
        h,
        `transform:skewX(-14deg);border:6px solid ${INK};border-radius:14px;background:linear-gradient(${g});opacity:${o};box-shadow:inset 0 5px 0 rgba(255,255,255,.45)`,
      ),
      { over: [Math.round(ex / 2), 0, Math.round(ex / 2), 0], use: u },
    );
  }
  sprite(
    'lamp',
    900,
    300,
    drawing(
      900,
      300,
      `<defs><linearGradient id="bm" x1="0" x2="0" y1="1" y2="0"><stop offset="0" stop-color="#FFF3B0" stop-opacity=".85"/><stop offset="1" stop-color="#FFF3B0" stop-opacity="0"/></linearGradient></defs><path d="M300,236 L600,236 L790,0 L110,0Z" fill="url(#bm)"/><ellipse cx="450" cy="252" rx="206" ry="42" fill="#2B1838"/><ellipse cx="450" cy="244" rx="198" ry="36" fill="#5B3390"/><ellipse cx="450" cy="234" rx="172" ry="27" fill="#FFC531"/><ellipse cx="450" cy="231" rx="150" ry="20" fill="#FFF6C8"/>`,
    ),
    { ppu: 1, use: 'lamp under the world picture (ProjectorLamp)' },
  );
  sprite(
    'stand',
    380,
    90,
    `<div class="n" style="left:0;top:14px;width:380px;height:74px;border-radius:50%;background:${INK}"></div><div class="n" style="left:8px;top:4px;width:364px;height:66px;border-radius:50%;background:#5B3390"></div><div class="n" style="left:36px;top:4px;width:308px;height:46px;border-radius:50%;background:#FFC531"></div>`,
    { ppu: 1, use: 'stand under the hero' },
  );
  sprite('shadow', 128, 32, '<div class="n" style="inset:0;border-radius:50%;background:#1B0E26"></div>', {
    flat: '#1B0E26',
    ppu: 1,
    use: 'flat shadow under a figure or parcel, show at 35 to 50 %',
  });
  const face = (name, top, bottom, use) =>
    shape(
      name,
      104,
      122,
      `border:7px solid ${INK};border-radius:38px;background:${even(top, bottom, 45, 50)};box-shadow:inset 0 -13px 0 rgba(27,14,38,.22),inset 0 7px 0 rgba(255,255,255,.45),0 10px 0 ${shadow(0.35)}`,
      { slice: [47, 52, 47, 62], over: [0, 0, 0, 10], use },
    );
  [
    ['paper', '#FFFBF0', '#FBE8C6', 'shop: daily deal'],
    ['gold', '#FFF0A6', '#FFB01F', 'shop: coins, legendary weapon; failure: upgrade'],
    ['brown', '#FFE9B0', '#F2B45A', 'shop: small parcel'],
    ['blue', '#C4E7FF', '#4F9DF0', 'shop: big parcel, rare weapon, diamonds'],
    ['violet', '#EDD3FF', '#A45BE8', 'shop: epic weapon; failure: buy'],
    ['teal', '#4BD0C6', '#139FAE', 'failure: make'],
    ['purple', '#6A3FA6', '#41206E', 'shop: monthly card'],
  ].forEach((a) => face('face_' + a[0], a[1], a[2], 'large card, ' + a[3]));
}

/* What lies in a card's ground: nothing, one band, two, ten rays, fourteen. */
function cardPattern(quality) {
  const svg = (way, opacity) =>
    `<svg style="position:absolute;inset:0" width="100%" height="100%" viewBox="0 0 186 222" preserveAspectRatio="xMidYMid slice"><path d="${way}" fill="#ffffff" opacity="${opacity}"/></svg>`;
  if (quality == 0) return '';
  if (quality == 1) return svg('M-20,120 L206,10 V60 L-20,170Z', 0.2);
  if (quality == 2) return svg('M-20,96 L206,-14 V26 L-20,136Z M-20,166 L206,56 V96 L-20,206Z', 0.2);
  const rays = quality == 3 ? 10 : 14;
  const at = (angle) => `${(93 + 260 * Math.cos(angle)).toFixed()},${(92 + 260 * Math.sin(angle)).toFixed()}`;
  const way = Array.from({ length: rays }, (_, i) => {
    const angle = (i * 2 * Math.PI) / rays;
    return `M93,92 L${at(angle)} L${at(angle + Math.PI / rays)}Z`;
  });
  return svg(way.join(' '), quality == 3 ? 0.2 : 0.34);
}

function addCards(sprite, shape) {
  const RIM = ['#fff', '#C4FFC2', '#C2E8FF', '#F0D2FF', '#FFF6B8'];
  for (let q = 0; q < 5; q++)
    sprite(
      'card_' + (q + 1),
      200,
      236,
      `<div class="card q${q}" style="left:0;top:0"><div class="bg">${cardPattern(q)}<div class="n" style="left:-12px;top:-14px;width:210px;height:210px;background:radial-gradient(closest-side,rgba(255,255,255,.85),rgba(255,255,255,.5) 45%,transparent)"></div></div><div class="rim"></div></div>`,
      { use: 'card, quality ' + (q + 1) },
    );
  shape('card_empty', 200, 236, 'border:7px solid #9C7A63;border-radius:30px;background:#CFAE7F', {
    use: 'empty slot; the picture of what belongs there lies on it at 55 %',
  });
  shape('card_foot', 64, 50, 'background:rgba(43,24,56,.82);border-radius:0 0 22px 22px', {
    slice: [26, 10, 26, 26],
    flat: INK,
    use: 'foot of a card: 186 x 50, 7 from its edges',
  });
  shape('card_dim', 64, 64, 'background:rgba(43,24,56,.62);border-radius:23px', {
    slice: [28, 28, 28, 28],
    flat: INK,
    use: 'card that cannot be used: 186 x 222, 7 from its edges',
  });
  shape('card_up', 64, 44, `border:5px solid ${INK};border-radius:16px;background:#1F9A45`, {
    slice: [22, 20, 22, 20],
    use: 'field of the upgrade hint',
  });
  sprite(
    'tick',
    64,
    64,
    centred(
      0,
      0,
      64,
      64,
      icon('checkw', 38, { flat: true }),
      `border-radius:32px;background:#FF6A2B;border:6px solid ${INK}`,
    ),
    { use: 'tick of the chosen card' },
  );
  sprite(
    'dot',
    54,
    54,
    box(5, 5, 44, 44, `border-radius:22px;background:#F0384F;border:5px solid #fff;box-shadow:0 0 0 5px ${INK}`),
    { over: [5, 5, 5, 5], use: 'red dot' },
  );
  sprite(
    'dot_count',
    62,
    62,
    box(5, 5, 52, 52, `border-radius:26px;background:#F0384F;border:5px solid #fff;box-shadow:0 0 0 5px ${INK}`),
    { slice: [30, 30, 30, 30], over: [5, 5, 5, 5], use: 'red dot for a number' },
  );
  sprite(
    'tip_up',
    80,
    80,
    centred(
      0,
      0,
      80,
      80,
      icon('up', 46, { flat: true }).replace(/#5BE36B/g, '#fff'),
      `border-radius:40px;border:7px solid ${INK};background:#F0384F`,
    ),
    { use: 'failure page: "tip" on a card that helps' },
  );
  for (let q = 0; q < 5; q++) {
    sprite('mark_' + (q + 1), 64, 64, centred(0, 0, 64, 64, icon('q' + q, 60, { outline: 16 })), {
      use: 'quality mark, show at 36 to 52',
    });
    sprite(
      'mark_' + (q + 1) + 'c',
      64,
      64,
      centred(0, 0, 64, 64, icon('q' + q, 60, { outline: 14 }).replace(/#fff/g, QUALITIES[q])),
      { use: 'quality mark in its colour, on paper' },
    );
  }
}

/** White along two opposite edges, gone after so many percent of the way. */
const rim = (angle, percent) =>
  `linear-gradient(${angle},#fff,#fff4 ${percent / 2}%,#fff0 ${percent}% ${100 - percent}%,#fff4 ${100 - percent / 2}%,#fff)`;

function addLightAndGrounds(sprite, shape) {
  shape('halo', 256, 256, 'background:radial-gradient(closest-side,#fff,transparent)', {
    ppu: 1,
    flat: '#FFFFFF',
    use: 'soft light, to tint',
  });
  for (const [n, k] of [
    ['rays', 12],
    ['rays_16', 16],
  ]) {
    let s = '';
    const R = 512;
    for (let i = 0; i < k; i++) {
      const a = (i * 2 * Math.PI) / k + 0.11,
        b = a + Math.PI / k;
      s += `M${R},${R} L${R + R * 1.5 * Math.cos(a)},${R + R * 1.5 * Math.sin(a)} L${R + R * 1.5 * Math.cos(b)},${R + R * 1.5 * Math.sin(b)}Z `;
    }
    sprite(
      n,
      1024,
      1024,
      drawing(
        1024,
        1024,
        `<defs><radialGradient id="${n}" gradientUnits="userSpaceOnUse" cx="${R}" cy="${R}" r="${R}"><stop offset=".15" stop-color="#fff"/><stop offset="1" stop-color="#fff" stop-opacity="0"/></radialGradient></defs><path d="${s}" fill="url(#${n})"/>`,
      ),
      { ppu: 0.5, flat: '#FFFFFF', use: `${k} rays, to tint; show at 16 to 60 %` },
    );
  }
  sprite(
    'spark',
    64,
    64,
    drawing(
      64,
      64,
      '<path d="M50,0 Q56,44 100,50 Q56,56 50,100 Q44,56 0,50 Q44,44 50,0Z" fill="#fff"/>',
      'viewBox="-2 -2 104 104"',
    ),
    { flat: '#FFFFFF', use: 'spark, to tint' },
  );
  shape('confetti', 34, 22, 'border-radius:7px;background:#fff', { flat: '#FFFFFF', use: 'paper snippet, to tint' });
  shape('shade', 4, 128, 'background:linear-gradient(transparent,#fff)', {
    ppu: 1,
    flat: '#FFFFFF',
    use: 'fade, to tint: lower end of a list',
  });
  for (const [n, g, u] of [
    ['lobby', '#23C6B8,#0B7F92', 'lobby'],
    ['equipment', '#2AC3C0,#0B7488', 'equipment'],
    ['shop', '#3A2C7C,#231650', 'shop'],
    ['workshop', '#F08A4B,#A83E3E', 'workshop'],
    ['reveal', '#3C2470,#7A2F9E 60%,#3C2470', 'parcel reveal'],
    ['fail', '#5D3F86,#2D1B4E', 'failure'],
    ['victory', '#FFB457,#F2663A 46%,#B53A5A', 'victory'],
    ['details', '#B36BF0,#5A2A9A 50%,#3B1D6B', 'weapon and gear details'],
    ['tower', '#4AC3F0,#8FE0F0 34%,#F7D9A0 60%,#F0935A', 'trial tower'],
    ['login', '#19B9C4,#3AD6C0 40%,#FFC76B 72%,#FF7A3C', 'login'],
  ])
    shape('bg_' + n, 4, 960, `background:linear-gradient(${g})`, {
      ppu: 0.5,
      use: 'page ground, stretched over the whole screen: ' + u,
    });
  sprite(
    'flash',
    270,
    480,
    `<div class="n" style="inset:0;background:${rim('90deg', 22)},${rim('0deg', 13)}"></div>`,
    { ppu: 0.5, flat: '#FFFFFF', use: 'hit flash over the whole screen, tint #F0384F (HitByLightning)' },
  );
  shape('head', 16, 158, `background:linear-gradient(#6A3FA6,#53308A);border-bottom:8px solid ${INK}`, {
    slice: [4, 20, 4, 20],
    use: 'head of shop and workshop',
  });
  sprite(
    'awning',
    240,
    60,
    drawing(
      240,
      60,
      [-1, 0, 1, 2]
        .map(
          (i) =>
            `<path d="M${i * 120},-6 h120 v26 a60,34 0 0 1 -120,0Z" fill="${i & 1 ? '#FFF3DA' : '#FF5E55'}" stroke="${INK}" stroke-width="7"/>`,
        )
        .join(''),
    ),
    { tile: 'x', use: 'awning under the head of the shop' },
  );
  sprite(
    'airmail',
    88,
    14,
    drawing(
      88,
      14,
      [-88, 0, 88]
        .map((X) =>
          [
            [0, 26, '#FF5E55'],
            [26, 44, '#FFF3DA'],
            [44, 70, '#2E9BFF'],
            [70, 88, '#FFF3DA'],
          ]
            .map(
              ([a, b, f]) => `<path d="M${X + a},14 L${X + a + 8},0 H${X + b + 8.3} L${X + b + 0.3},14Z" fill="${f}"/>`,
            )
            .join(''),
        )
        .join(''),
    ),
    { tile: 'x', use: 'airmail stripe at the foot of a panel' },
  );
  sprite(
    'hazard',
    80,
    34,
    drawing(80, 34, `<rect width="80" height="34" fill="#FFC531"/><path d="M0,34 L34,0 H74 L40,34Z" fill="${INK}"/>`),
    { tile: 'x', use: 'stripe under the head of the workshop' },
  );
  sprite(
    'dots',
    104,
    180,
    drawing(
      104,
      180,
      [
        [0, 0],
        [104, 0],
        [0, 180],
        [104, 180],
        [52, 90],
      ]
        .map((a) => `<circle cx="${a[0]}" cy="${a[1]}" r="21" fill="#fff"/>`)
        .join(''),
    ),
    { ppu: 0.5, tile: 'xy', flat: '#FFFFFF', use: 'dotted tile of the revive page, tint #FF8FB0 at 13 %' },
  );
  {
    let s = '';
    for (let j = -1; j < 7; j++)
      for (let i = -2; i < 5; i++) {
        const X = i * 230 + (j & 1 ? 115 : 0) + 20,
          Y = j * 190 + 40,
          k = (((i + j) % 3) + 3) % 3;
        s +=
          k == 0
            ? `<path d="M${X},${Y + 20} h70 v50 h-70z M${X},${Y + 20} l35,26 l35,-26" fill="none"/>`
            : k == 1
              ? `<path d="M${X + 10},${Y + 45} h50 M${X + 42},${Y + 25} l20,20 l-20,20" fill="none"/>`
              : `<rect x="${X + 12}" y="${Y + 22}" width="46" height="46" rx="10" transform="rotate(45 ${X + 35} ${Y + 45})" fill="none"/>`;
      }
    sprite(
      'ground',
      690,
      1140,
      drawing(690, 1140, s, 'stroke="#fff" stroke-width="12" stroke-linejoin="round" stroke-linecap="round"'),
      { ppu: 0.5, tile: 'xy', flat: '#FFFFFF', use: 'ground tile with letters and arrows, white at 10 %' },
    );
  }
}

function addLevel(sprite, shape) {
  sprite(
    'stick_ring',
    340,
    340,
    box(0, 0, 340, 340, 'border-radius:170px;border:9px solid rgba(255,243,218,.95)') +
      [0, 90, 180, 270]
        .map(
          (a) =>
            `<div class="n" style="left:152px;top:18px;transform:rotate(${a}deg);transform-origin:18px 152px;width:36px;height:26px"><svg width="36" height="26"><path d="M4,22 L18,5 L32,22Z" fill="#FFF3DA" stroke="#FFF3DA" stroke-width="5" stroke-linejoin="round" opacity=".9"/></svg></div>`,
        )
        .join(''),
    { ppu: 1, flat: '#FFF3DA', use: 'joystick, ring' },
  );
  shape('stick_shade', 340, 340, 'border-radius:170px;background:rgba(255,255,255,.24)', {
    ppu: 1,
    flat: INK,
    use: 'joystick, behind the ring',
  });
  shape(
    'stick_knob',
    148,
    148,
    `border-radius:74px;background:linear-gradient(#FFFBF0,#F3D7A6);border:8px solid ${INK};box-shadow:inset 0 -14px 0 #D9B27C,inset 0 8px 0 #fff`,
    { use: 'joystick, handle' },
  );
  shape('weapon_slot', 96, 96, `border:7px solid ${INK};border-radius:36px;background:rgba(43,24,56,.66)`, {
    slice: [44, 44, 44, 44],
    flat: INK,
    use: 'weapon in the level',
  });
  shape(
    'weapon_slot_on',
    96,
    96,
    `border:7px solid ${INK};border-radius:36px;background:${even('#FFF8E8', '#F6DDAE', 37, 45)};box-shadow:inset 0 -12px 0 #D9B27C`,
    { slice: [44, 44, 44, 44], use: 'weapon in hand; "Checked" is ring' },
  );
  for (const on of [0, 1])
    sprite(
      'room_' + (on ? 'on' : 'off'),
      63,
      28,
      box(
        3.5,
        0,
        56,
        28,
        `transform:skewX(-14deg);border:6px solid ${INK};border-radius:11px;background:${on ? 'linear-gradient(#FFE36E,#FF9A12)' : '#5A4A6E'}`,
      ),
      { over: [4, 0, 4, 0], use: 'room mark, ' + (on ? 'reached' : 'to come') },
    );
  sprite(
    'hint',
    256,
    72,
    box(
      0,
      0,
      300,
      72,
      'border-radius:22px;background:linear-gradient(90deg,rgba(30,16,42,.82),rgba(30,16,42,.5) 60%,transparent 85%)',
    ),
    { slice: [30, 26, 110, 26], flat: '#1E102A', ppu: 1, use: 'strip of a pickup hint' },
  );
  const tip = (name, fill, drawn, isPointed, use) =>
    sprite(
      name,
      76,
      76,
      drawing(
        76,
        76,
        `<g transform="translate(2.5 2)">${isPointed ? `<path d="M68,36 L47,15 A29,29 0 1 0 47,57Z"` : '<circle cx="36" cy="36" r="31"'} fill="${fill}" stroke="${INK}" stroke-width="7" stroke-linejoin="round"/></g>`,
      ) + centred(isPointed ? -4 : 0, 0, 76, 76, icon(drawn, 44, { flat: true })),
      { use: 'screen edge, show at 71.5: ' + use },
    );
  tip('tip_enemy', '#8E7BA0', 'skull', 1, 'enemy (turns, point to the right at 0)');
  tip('tip_alert', '#F0384F', 'skull', 1, 'enemy who has noticed the hero (turns)');
  tip('tip_heal', '#FFF3DA', 'cure', 0, 'healing');
  tip('tip_chest', '#7B4BB8', 'gift', 0, 'chest');
  tip('tip_exit', '#1F7A45', 'onward', 0, 'exit, with the sign of its gate');
  tip('tip_diamond', '#7B4BB8', 'diamond', 0, 'diamonds that would stay behind');
  sprite(
    'danger',
    26,
    76,
    drawing(
      26,
      76,
      `<path transform="translate(3 3.5)" d="M2,2 H18 L15,42 H5Z M10,52 a8,8 0 1 0 .1,0Z" fill="#FFC531" stroke="${INK}" stroke-width="6" paint-order="stroke" stroke-linejoin="round"/>`,
    ),
    { use: 'danger mark, show at 19.5 x 68.9' },
  );
  shape('bubble', 72, 72, `background:${INK};border:6px solid #FFF3DA;border-radius:28px`, {
    slice: [32, 32, 32, 32],
    use: 'speech bubble (DialogBG), white text',
  });
  sprite(
    'bubble_point',
    38,
    28,
    drawing(
      38,
      28,
      `<path d="M4,0 L19,22 L34,0" fill="${INK}" stroke="#FFF3DA" stroke-width="6" stroke-linejoin="round"/><path d="M7.5,-2 L30.500,-2 L30.500,3 H7.5Z" fill="${INK}"/>`,
    ),
    { use: 'point of the bubble (DialogTop), its upper edge over the lower edge of the bubble' },
  );
  {
    const R = 214,
      C = 2 * Math.PI * R;
    sprite(
      'count_back',
      500,
      500,
      drawing(
        500,
        500,
        `<circle cx="250" cy="250" r="${R}" fill="#5B2A66" stroke="${INK}" stroke-width="66"/><circle cx="250" cy="250" r="${R}" fill="none" stroke="#7C4A86" stroke-width="48"/>`,
      ),
      { ppu: 1, use: 'revive: ring of the countdown' },
    );
    sprite(
      'count_fill',
      494,
      494,
      drawing(
        494,
        494,
        `<circle cx="247" cy="247" r="${R}" fill="none" stroke="#FFB01F" stroke-width="48"/><circle cx="247" cy="247" r="${R + 9}" fill="none" stroke="#FFE58A" stroke-width="10"/>`,
      ),
      { ppu: 1, use: 'revive: what is left, filled radially from the top' },
    );
  }
  for (const [n, f, u] of [
    ['bomber', 'boss', 'Captain Thump'],
    ['sniper', 'boss-2', 'Madam Longlook'],
  ])
    sprite(
      'boss_' + n,
      160,
      160,
      box(
        0,
        0,
        160,
        160,
        `border:8px solid ${INK};border-radius:50px;background:linear-gradient(#FF8A5A,#E2263F)`,
        `<div class="n ov" style="inset:0;border-radius:42px"><img src="baked/${f}.png" width="150" style="position:absolute;left:-3px;top:2px"></div>`,
      ),
      { use: 'boss bar: ' + u },
    );

  {
    let a = '';
    for (let i = 0; i < 96; i++) {
      const f = (i * Math.PI) / 48;
      a += `${i ? 'L' : 'M'}${(210 + Math.sin(f) * 151).toFixed(1)},${(150 + Math.sin(2 * f) * 60).toFixed(1)}`;
    } /* the curve that the pointer runs along */
    sprite(
      'loop',
      420,
      300,
      drawing(
        420,
        300,
        [`stroke="${INK}" stroke-width="34" opacity=".45"`, 'stroke="#FFF3DA" stroke-width="18"']
          .map((k) => `<path d="${a}Z" fill="none" stroke-linejoin="round" ${k}/>`)
          .join(''),
      ),
      { ppu: 1, use: 'movement hint (Loop), 420 x 300; its ui_pointer is icon_tap' },
    );
  }
}

/* Gift, supply, workshop and what is said when the power changes. */
function addOffers(sprite, shape) {
  const sign = (isAdd) => {
    const face = isAdd ? 'linear-gradient(#2CC7C4,#139FAE)' : '#FFF3DA';
    const css = `border:6px solid ${INK};border-radius:24px;background:${face};box-shadow:inset 0 -8px 0 ${isAdd ? '#0B6F86' : '#D9B27C'};padding-bottom:5px`;
    const shapes = isAdd ? icon('plus', 40, { flat: true }) : icon('close', 34, { outline: 0 }).replace(/#fff/g, INK);
    return centred(0, 0, 68, 68, shapes, css);
  };
  sprite('sign_add', 68, 68, sign(true), { use: 'material that a tap puts on the bench' });
  sprite('sign_remove', 68, 68, sign(false), { use: 'material that a tap takes back' });
  shape('card_slot', 200, 236, 'border:6px dashed #fff;border-radius:30px', {
    flat: '#FFFFFF',
    use: 'empty place for a card, to tint; 34 % on the bench, 20 % under the loot',
  });
  sprite(
    'toast_gold',
    168,
    144,
    box(
      18,
      6,
      132,
      132,
      `transform:skewX(-9deg);border-radius:34px;background:${INK};border:7px solid #FFC531;box-shadow:0 0 0 6px ${INK}`,
    ),
    { slice: [62, 0, 62, 0], over: [18, 6, 18, 6], use: 'power change, 132 high' },
  );

  const light = Array.from({ length: 12 }, (_, i) => {
    const corner = (angle) => `${(119 + 285 * Math.cos(angle)).toFixed()},${(110 + 285 * Math.sin(angle)).toFixed()}`;
    const from = (i * Math.PI) / 6 + 0.11;
    return `M119,110 L${corner(from)} L${corner(from + Math.PI / 12)}Z`;
  });
  const fading = `<defs><radialGradient id="gift" gradientUnits="userSpaceOnUse" cx="119" cy="110" r="190"><stop offset=".15" stop-color="#fff"/><stop offset="1" stop-color="#fff" stop-opacity="0"/></radialGradient></defs>`;
  sprite(
    'gift_card',
    256,
    300,
    `<div class="n ov" style="inset:0;border:9px solid ${INK};border-radius:50px;background:linear-gradient(#FF8FC0,#C9327E);box-shadow:inset 0 -16px 0 #9A1F60,inset 0 7px 0 #FFD0E6">${drawing(238, 282, `${fading}<path d="${light.join(' ')}" fill="url(#gift)" opacity=".55"/>`)}</div>`,
    { use: 'ground of the gift' },
  );
  const loops = 'M65,70 Q10,78 14,44 Q30,12 65,70 Q100,12 116,44 Q120,78 65,70';
  const ribbon = (colour, width) =>
    `<path d="${loops}" stroke="${colour}" stroke-width="${width}" fill="none" stroke-linejoin="round"/>`;
  const knot = `<rect x="50" y="56" width="30" height="28" rx="10" fill="#FFE36E" stroke="${INK}" stroke-width="8"/>`;
  sprite('gift_bow', 130, 100, drawing(130, 100, ribbon(INK, 28) + ribbon('#FFC531', 13) + knot), {
    use: 'bow on the upper edge of the gift',
  });

  const gold = 'linear-gradient(#FFE36E,#FF9A12)';
  const coins = [
    [150, 48, -8],
    [206, 38, 6],
    [254, 52, 0],
    [104, 56, 10],
    [178, 66, 4],
    [234, 74, -4],
    [56, 68, 0],
  ].map(([x, y, turn]) => box(x, y, 76, 76, `transform:rotate(${turn}deg)`, icon('coin', 76, { outline: 11 })));
  const bands = [44, 250].map((x) =>
    box(x, 0, 34, 92, `background:${gold};border:solid ${INK};border-width:0 6px`),
  );
  const body = `border:7px solid ${INK};border-radius:30px;overflow:hidden;background:linear-gradient(#FF7A6B,#D92F4E);box-shadow:inset 0 -14px 0 #A31C3C,inset 0 7px 0 #FFB0A0`;
  const clasp = `border:6px solid ${INK};border-radius:22px;background:${gold};box-shadow:inset 0 -8px 0 #D9741F`;
  const keyhole = box(20, 17, 16, 28, `border-radius:8px;background:${INK}`);
  const chest = box(26, 100, 340, 106, body, bands.join('')) + box(158, 90, 68, 78, clasp, keyhole);
  sprite('supply_box', 344, 182, box(-24, -32, 323, 199, '', coins.join('') + chest), {
    use: "the boss's box of coins; its right end lies beyond the screen",
  });
  sprite('boss_peek', 480, 430, picture('boss-2', 480, 480), {
    ppu: 1,
    use: 'Madam Longlook behind the box and behind the supply panel',
  });
}

function addInterface(sprite) {
  /* A sprite that is one styled box. Its hard shadow, if any, lies in "over". */
  const shape = (name, width, height, css, options) => {
    const [left, top, right, bottom] = options.over || [0, 0, 0, 0];
    const drop = left || top || right ? 0 : bottom;
    sprite(name, width, height, box(0, 0, width, height - drop, css), options);
  };
  addPanels(sprite, shape);
  addButtons(sprite, shape);
  addPlates(sprite, shape);
  addBars(sprite, shape);
  addLobby(sprite, shape);
  addCards(sprite, shape);
  addLightAndGrounds(sprite, shape);
  addLevel(sprite, shape);
  addOffers(sprite, shape);
}

module.exports = { addInterface };
