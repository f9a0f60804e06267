/* Pieces of a page: html with everything placed in units of the canvas. look.css has the classes. */
const { INK } = require('./icons.js');

const QUALITIES = ['#E9EEF5', '#45D15B', '#2E9BFF', '#A855F7', '#FFB81F'];
const shadow = (alpha) => `rgba(27,14,38,${alpha})`;

const place = (x, y, width, height) => `left:${x}px;top:${y}px;width:${width}px;height:${height}px;`;
const box = (x, y, width, height, css, content = '') =>
  `<div class="n" style="${place(x, y, width, height)}${css}">${content}</div>`;
const centred = (x, y, width, height, content, css = '') =>
  `<div class="n ctr" style="${place(x, y, width, height)}${css}">${content}</div>`;
const drawing = (width, height, shapes, more = '') =>
  `<svg class="n" style="left:0;top:0;overflow:visible" width="${width}" height="${height}" ${more}>${shapes}</svg>`;
/* One that bake.sh has made. */
const picture = (name, width, height, css = '') =>
  `<img src="baked/${name}.png" width="${width}" height="${height}" style="position:absolute;left:0;top:0;${css}">`;

/* drop: length of the hard shadow below */
function text(words, size, { outline, drop, colour = '#fff', edge = INK }) {
  let style = `font-size:${size}px;color:${colour};letter-spacing:.018em;-webkit-text-stroke:${outline}px ${edge};`;
  style += `text-shadow:0 ${drop}px 0 ${edge};`;
  if (/[\u4e00-\u9fff]/.test(words)) style += 'position:relative;top:.05em;'; // Chinese letters sit higher
  return `<span class="t" style="${style}">${words}</span>`;
}

const channels = (colour) => [1, 3, 5].map((i) => parseInt(colour.slice(i, i + 2), 16));
function mix(a, b, share) {
  const [from, to] = [channels(a), channels(b)];
  const mixed = from.map((value, i) => Math.round(value * (1 - share) + to[i] * share));
  return '#' + mixed.map((value) => value.toString(16).padStart(2, '0')).join('');
}
/* A gradient that stays even when the middle of a sliced sprite is stretched. */
const even = (top, bottom, start, end) =>
  `linear-gradient(${top},${mix(top, bottom, 0.35)} ${start}px,${mix(top, bottom, 0.65)} ${end}px,${bottom})`;

module.exports = { QUALITIES, shadow, box, centred, drawing, picture, text, even };
