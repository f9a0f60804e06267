/* Pictures as { width, height, pixels } with four bytes a pixel, straight alpha. */
const zlib = require('zlib');

const SIGNATURE = Buffer.from([137, 80, 78, 71, 13, 10, 26, 10]);

function* chunks(file) {
  for (let at = SIGNATURE.length; at < file.length;) {
    const length = file.readUInt32BE(at);
    yield { name: file.toString('latin1', at + 4, at + 8), data: file.subarray(at + 8, at + 8 + length) };
    at += length + 12;
  }
}

function nearest(left, above, corner) {
  const sum = left + above - corner;
  const [a, b, c] = [left, above, corner].map((value) => Math.abs(sum - value));
  return a <= b && a <= c ? left : b <= c ? above : corner;
}

/* Undoes the filter of one row: 1 left, 2 above, 3 their mean, 4 the nearest of them. */
function unfilter(filter, row, previous, step) {
  for (let i = 0; filter && i < row.length; i++) {
    const left = i >= step ? row[i - step] : 0;
    const corner = i >= step ? previous[i - step] : 0;
    const guess = [0, left, previous[i], (left + previous[i]) >> 1, nearest(left, previous[i], corner)][filter];
    row[i] = (row[i] + guess) & 255;
  }
  return row;
}

/* Eight bits a channel, with or without alpha, as the browser writes them. */
function decode(file) {
  const all = [...chunks(file)];
  const header = all.find((chunk) => chunk.name == 'IHDR').data;
  const [width, height, step] = [header.readUInt32BE(0), header.readUInt32BE(4), header[9] == 6 ? 4 : 3];
  const rows = zlib.inflateSync(Buffer.concat(all.filter((chunk) => chunk.name == 'IDAT').map((chunk) => chunk.data)));
  const pixels = Buffer.alloc(width * height * 4, 255);
  const size = width * step;
  let previous = Buffer.alloc(size);
  for (let y = 0; y < height; y++) {
    const start = y * (size + 1);
    const row = unfilter(rows[start], Buffer.from(rows.subarray(start + 1, start + 1 + size)), previous, step);
    if (step == 4) row.copy(pixels, y * size);
    else for (let x = 0; x < width; x++) row.copy(pixels, (y * width + x) * 4, x * 3, x * 3 + 3);
    previous = row;
  }
  return { width, height, pixels };
}

const CHECK = Array.from({ length: 256 }, (_, n) => {
  for (let bit = 0; bit < 8; bit++) n = n & 1 ? 0xedb88320 ^ (n >>> 1) : n >>> 1;
  return n >>> 0;
});

function chunk(name, data) {
  const body = Buffer.concat([Buffer.from(name, 'latin1'), data]);
  let check = ~0;
  for (const byte of body) check = CHECK[(check ^ byte) & 255] ^ (check >>> 8);
  const whole = Buffer.alloc(body.length + 8);
  whole.writeUInt32BE(data.length, 0);
  body.copy(whole, 4);
  whole.writeUInt32BE(~check >>> 0, body.length + 4);
  return whole;
}

function encode({ width, height, pixels }) {
  const rows = Buffer.alloc((width * 4 + 1) * height);
  for (let y = 0; y < height; y++) pixels.copy(rows, y * (width * 4 + 1) + 1, y * width * 4, (y + 1) * width * 4);
  const header = Buffer.alloc(13);
  header.writeUInt32BE(width, 0);
  header.writeUInt32BE(height, 4);
  header[8] = 8;
  header[9] = 6;
  const data = zlib.deflateSync(rows, { level: 6 });
  return Buffer.concat([SIGNATURE, chunk('IHDR', header), chunk('IDAT', data), chunk('IEND', Buffer.alloc(0))]);
}

function crop(picture, left, top, width, height) {
  const pixels = Buffer.alloc(width * height * 4);
  for (let y = 0; y < height; y++) {
    const start = ((top + y) * picture.width + left) * 4;
    picture.pixels.copy(pixels, y * width * 4, start, start + width * 4);
  }
  return { width, height, pixels };
}

/* left, top, right and bottom of what can be seen. */
function bounds({ width, height, pixels }) {
  const box = [width, height, 0, 0];
  for (let y = 0; y < height; y++)
    for (let x = 0; x < width; x++)
      if (pixels[(y * width + x) * 4 + 3] >= 8) {
        box[0] = Math.min(box[0], x);
        box[1] = Math.min(box[1], y);
        box[2] = Math.max(box[2], x + 1);
        box[3] = Math.max(box[3], y + 1);
      }
  return box;
}

function paint({ width, height, pixels }, colour) {
  const channels = [1, 3, 5].map((i) => parseInt(colour.slice(i, i + 2), 16));
  for (let i = 0; i < width * height; i++) pixels.set(channels, i * 4);
}

/* Faint pixels lose their colour in the photograph, empty ones have none. Both take that of the nearest solid pixel, so
   that a scaled sprite has no dark rim. */
function spreadColours({ width, height, pixels }) {
  const count = width * height;
  const isKnown = new Uint8Array(count);
  for (let i = 0; i < count; i++) isKnown[i] = pixels[i * 4 + 3] >= 48 ? 1 : 0;
  const neighbours = (i) => {
    const x = i % width;
    return [x ? i - 1 : -1, x < width - 1 ? i + 1 : -1, i - width, i + width].filter((j) => j >= 0 && j < count);
  };

  let edge = [];
  const colours = new Map();
  for (let i = 0; i < count; i++)
    if (isKnown[i] && neighbours(i).some((j) => !isKnown[j])) {
      edge.push(i);
      const colour = pixels.readUInt32BE(i * 4) >>> 8;
      colours.set(colour, (colours.get(colour) || 0) + 1);
    }
  const commonest = [...colours].sort((a, b) => b[1] - a[1])[0]?.[0] ?? 0;

  for (let ring = 0; edge.length; ring++) {
    const next = [];
    for (const i of edge)
      for (const j of neighbours(i))
        if (!isKnown[j] && (ring < 6 || pixels[j * 4 + 3])) {
          isKnown[j] = 1;
          pixels.copy(pixels, j * 4, i * 4, i * 4 + 3);
          next.push(j);
        }
    edge = next;
  }
  for (let i = 0; i < count; i++)
    if (!isKnown[i]) pixels.set([commonest >> 16, (commonest >> 8) & 255, commonest & 255], i * 4);
}

module.exports = { decode, encode, crop, bounds, paint, spreadColours };
