/* Photographs pieces of a page with a browser, many on one sheet. */
const fs = require('fs');
const os = require('os');
const path = require('path');
const { execFileSync } = require('child_process');
const { crop, decode } = require('./png.js');

const SHEET = 1900; // units along a side
const FRAME = 200; // newer browsers take their own frame out of the window's height

/* A sprite has width, height and html. Sheets are filled in shelves, the highest first. */
function* sheets(sprites, gap) {
  let [x, y, shelf, cells] = [0, 0, 0, []];
  for (const sprite of [...sprites].sort((a, b) => b.height - a.height)) {
    if (x + sprite.width > SHEET) [x, y, shelf] = [0, y + shelf, 0];
    if (y + sprite.height + gap > SHEET && cells.length) {
      yield { cells, height: y + shelf };
      [x, y, shelf, cells] = [0, 0, 0, []];
    }
    cells.push({ sprite, x, y });
    x += Math.ceil((sprite.width + gap) / 2) * 2;
    shelf = Math.max(shelf, Math.ceil((sprite.height + gap) / 2) * 2);
  }
  if (cells.length) yield { cells, height: y + shelf };
}

function cellHtml({ sprite, x, y }) {
  const place = `left:${x}px;top:${y}px;width:${sprite.width}px;height:${sprite.height}px`;
  return `<div class="n ov" style="${place}">${sprite.html}</div>`;
}

function shoot(html, height, pixelsPerUnit) {
  const folder = fs.mkdtempSync(path.join(os.tmpdir(), 'sprites-'));
  const page = path.join(__dirname, `.sheet-${path.basename(folder)}.html`); // beside the pictures it shows
  const picture = path.join(folder, 'sheet.png');
  const size = `html,body{width:${SHEET}px;height:${height}px;background:transparent}`;
  fs.writeFileSync(page, `<meta charset=utf-8><link rel=stylesheet href=look.css><style>${size}</style><body>${html}`);
  const flags = ['--headless', '--no-sandbox', '--disable-gpu', '--hide-scrollbars', '--allow-file-access-from-files'];
  flags.push('--user-data-dir=' + path.join(folder, 'profile'), '--force-device-scale-factor=' + pixelsPerUnit);
  flags.push(`--window-size=${SHEET},${height + FRAME}`, '--default-background-color=00000000', '--virtual-time-budget=3000');
  try {
    execFileSync('chromium', [...flags, '--screenshot=' + picture, 'file://' + page], {
      stdio: 'ignore',
      timeout: 90000,
    });
    return decode(fs.readFileSync(picture));
  } finally {
    fs.unlinkSync(page);
    fs.rmSync(folder, { recursive: true });
  }
}

/* Gives each sprite and its picture. */
function* photograph(sprites, pixelsPerUnit, gap) {
  for (const sheet of sheets(sprites, gap)) {
    const photo = shoot(sheet.cells.map(cellHtml).join(''), sheet.height, pixelsPerUnit);
    for (const { sprite, x, y } of sheet.cells) {
      const box = [x, y, sprite.width, sprite.height].map((units) => Math.round(units * pixelsPerUnit));
      yield [sprite, crop(photo, ...box)];
    }
  }
}

module.exports = { photograph };
