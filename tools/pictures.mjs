/**
 * Makes the pictures from their drawings, before each build. A picture that is newer than its drawing is left alone.
 *
 * An SVG is used as it is. `help.png.svg` is the drawing of `help.png`: it is rendered three times as large as the
 * width that it states, which is the width shown. An animation is drawn by a module: `loading.gif.mjs` exports
 * `frame(time)`, which gives an SVG for each time from 0 to 1, and `loop`, how often it runs (0: for ever).
 * Pictures that look like another one stand in `art/alike.json`, each with its drawing.
 */
import { Buffer } from 'node:buffer';
import { copyFile, mkdir, readFile, readdir, stat } from 'node:fs/promises';
import { dirname, join } from 'node:path';
import { pathToFileURL } from 'node:url';

const PIXELS_PER_INCH = 72 * 3; // an SVG has 72 to an inch
const FRAMES = 24;
const FRAME_TIME = 50; // ms
const RENDERED = /\.(png|jpg|gif)\.(svg|mjs)$/;

const root = join(import.meta.dirname, '..');
const alike = JSON.parse(await readFile(join(root, 'art/alike.json'), 'utf8'));
const rules = Math.max(await changed(import.meta.filename), await changed(join(root, 'art/alike.json')));
await Promise.all([
  ...(await drawings('art', /\.(svg|mjs)$/)).map((name) => make(`art/${name}`, `public/assets/${pictureOf(name)}`)),
  ...Object.entries(alike).map(([name, drawing]) => make(drawing, `public/assets/${name}`)),
  // The bank sends its pictures from where they are drawn.
  ...(await drawings('bank/pictures', RENDERED)).map((name) =>
    make(`bank/pictures/${name}`, `bank/pictures/${pictureOf(name)}`),
  ),
]);

async function drawings(folder, kinds) {
  return (await readdir(join(root, folder), { recursive: true })).filter((name) => kinds.test(name));
}

function pictureOf(name) {
  return name.replace(RENDERED, '.$1');
}

async function make(from, to) {
  const [drawing, picture] = [join(root, from), join(root, to)];
  const { mtimeMs: drawn } = await stat(drawing); // fails for a drawing that has moved, even where its picture is left
  if ((await changed(picture)) >= Math.max(rules, drawn)) return;
  await mkdir(dirname(picture), { recursive: true });
  await (to.endsWith('.svg') ? copyFile(drawing, picture) : render(drawing, picture));
}

async function changed(file) {
  const found = await stat(file).catch(() => undefined);
  return found?.mtimeMs ?? 0;
}

async function render(drawing, picture) {
  const { default: sharp } = await import('sharp'); // only when there is work: loading it takes a while
  const options = { density: PIXELS_PER_INCH };
  if (picture.endsWith('.gif')) {
    const { frame, loop } = await import(pathToFileURL(drawing).href);
    const frames = Array.from({ length: FRAMES }, (_, i) => Buffer.from(frame((i + 1) / FRAMES)));
    const delay = frames.map(() => FRAME_TIME);
    const animation = sharp(frames, { ...options, join: { animated: true } });
    await animation.gif({ delay, loop, colours: 16, dither: 0 }).toFile(picture);
  } else if (/\.jpe?g$/.test(picture)) {
    await sharp(drawing, options).flatten({ background: '#fff' }).jpeg({ quality: 85 }).toFile(picture);
  } else {
    await sharp(drawing, options).png({ palette: true }).toFile(picture);
  }
}
