/**
 * Makes the pictures from their drawings, before each build. A picture that is newer than its drawing is left alone.
 *
 * An SVG is used as it is. `help.png.svg` is the drawing of `help.png`: it is rendered three times as large as the
 * width that it states, which is the width shown. An animation is drawn by a module: `loading.gif.mjs` exports
 * `frame(time)`, which gives an SVG for each time from 0 to 1, and `loop`, how often it runs (0: for ever).
 */
import { copyFile, mkdir, readdir, stat } from 'node:fs/promises';
import { dirname, join } from 'node:path';
import { pathToFileURL } from 'node:url';

const PIXELS_PER_INCH = 72 * 3; // an SVG has 72 to an inch
const FRAMES = 24;
const FRAME_TIME = 50; // ms
const RENDERED = /\.(png|jpg|gif)\.(svg|mjs)$/;

await make('art', /\.(svg|mjs)$/, 'public/assets');
await make('bank/pictures', RENDERED, 'bank/pictures/rendered'); // its other drawings are sent as they are

async function make(from, kinds, to) {
  const root = join(import.meta.dirname, '..');
  const names = await readdir(join(root, from), { recursive: true });
  await Promise.all(
    names.map(async (name) => {
      if (!kinds.test(name)) return;
      const drawing = join(root, from, name);
      const picture = join(root, to, name.replace(RENDERED, '.$1'));
      if ((await changed(picture)) >= (await changed(drawing))) return;
      await mkdir(dirname(picture), { recursive: true });
      await (RENDERED.test(name) ? render(drawing, picture) : copyFile(drawing, picture));
    }),
  );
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
    await sharp(frames, { ...options, join: { animated: true } }).gif({ delay, loop, colours: 16, dither: 0 }).toFile(picture);
  } else if (picture.endsWith('.jpg')) {
    await sharp(drawing, options).flatten({ background: '#fff' }).jpeg({ quality: 85 }).toFile(picture);
  } else {
    await sharp(drawing, options).png({ palette: true }).toFile(picture);
  }
}
