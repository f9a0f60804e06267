#!/usr/bin/env node
/* Draws the sprites of the interface into content/sprites and lists them in its sprites.json.
   node art/sprites/make.js [beginning of a name ...] */
const fs = require('fs');
const path = require('path');
const { execFile } = require('child_process');
const { addInterface } = require('./interface-sprites.js');
const { fit, iconSprites } = require('./icon-sprites.js');
const { addItems, addLargePictures, addNumbers } = require('./item-sprites.js');
const { photograph } = require('./photograph.js');
const { bounds, crop, encode, paint, spreadColours } = require('./png.js');

const OUT = path.join(__dirname, '../../content/sprites');
const LIST = path.join(OUT, 'sprites.json');

const beginnings = process.argv.slice(2);
const isWanted = (sprite) => !beginnings.length || beginnings.some((beginning) => sprite.name.startsWith(beginning));

/* Pictures of models are made by bake.sh and not kept in the repository. */
function hasItsPictures(sprite) {
  const missing = [...sprite.html.matchAll(/src="(baked\/[^"]+)"/g)].filter(
    (src) => !fs.existsSync(path.join(__dirname, src[1])),
  );
  if (missing.length) console.log(`${sprite.name} stays as it is: there is no ${missing[0][1]}, see bake.sh`);
  return !missing.length;
}

/* ppu: pixels a unit; slice and over: left, top, right, bottom; flat: one colour for all pixels; trim: cut to the
   width of what is drawn, where neighbours overlap by so much. */
function listSprites() {
  const sprites = [];
  const sprite = (name, width, height, html, options) =>
    sprites.push({ name, width, height, html, ppu: 2, ...options });
  addInterface(sprite);
  addItems(sprite);
  addNumbers(sprite);
  addLargePictures(sprite);
  const icons = [...iconSprites()].filter((icon) => isWanted(icon) && hasItsPictures({ ...icon, html: icon.draw(1) }));
  return [...sprites.filter((sprite) => isWanted(sprite) && hasItsPictures(sprite)), ...fit(icons, bounds)];
}

/* Writes the picture and returns its entry in the list. */
function save(sprite, picture) {
  const [left, , right] = bounds(picture);
  if (right <= left) throw Error(sprite.name + ' is empty');
  if (sprite.trim) picture = crop(picture, left, 0, right - left, picture.height);
  if (sprite.flat) paint(picture, sprite.flat);
  else spreadColours(picture);
  const file = (sprite.folder || '') + sprite.name + '.png';
  fs.mkdirSync(path.dirname(path.join(OUT, file)), { recursive: true });
  fs.writeFileSync(path.join(OUT, file), encode(picture));

  const entry = { file, size: [picture.width, picture.height], ppu: sprite.ppu };
  for (const key of ['slice', 'over', 'tile']) if (sprite[key]) entry[key] = sprite[key];
  if (isSolid(picture)) entry.solid = true;
  if (sprite.trim) entry.advance = Math.round((picture.width / sprite.ppu - sprite.overlap) * 10) / 10;
  return { ...entry, use: sprite.use };
}

const isSolid = (picture) => picture.pixels.every((value, i) => i % 4 != 3 || value == 255);

/* Smaller files, same pixels; several at a time. */
async function squeeze(files) {
  const work = async () => {
    for (let file; (file = files.pop());)
      await new Promise((done) => execFile('optipng', ['-quiet', '-o1', '-strip', 'all', path.join(OUT, file)], done));
  };
  await Promise.all(Array.from({ length: 8 }, work));
}

async function main() {
  const sprites = listSprites();
  const entries = new Map(JSON.parse(fs.readFileSync(LIST)).map((entry) => [entry.file, entry]));
  const files = [];
  for (const ppu of new Set(sprites.map((sprite) => sprite.ppu)))
    for (const [sprite, picture] of photograph(
      sprites.filter((one) => one.ppu == ppu),
      ppu,
      4,
    )) {
      const entry = save(sprite, picture);
      entries.set(entry.file, entry);
      files.push(entry.file);
    }
  const lines = [...entries.values()].sort((a, b) => (a.file < b.file ? -1 : 1)).map((entry) => JSON.stringify(entry));
  fs.writeFileSync(LIST, '[\n' + lines.join(',\n') + '\n]\n');
  console.log(files.length + ' sprites');
  await squeeze(files);
}
main();
