import { median, report, reportRatio } from './figures.mjs';
import { open } from './phone.mjs';
import { application, empty } from './servers.mjs';

const ROUNDS = 15;
const LIMIT_START = 1.2; // times the empty application
const LIMIT_SIZE = 160_000; // bytes of scripts and styles before the first screen

export default async function start() {
  const ours = await application();
  await compareStarts('Welcome slides', [`${ours}/?phone=new-bench`, 'button.next', '.dots i:nth-child(2).current']);
  await compareStarts('PIN keypad', [`${ours}/?phone=asha-bench`, 'pin-keypad button', 'pin-dots .filled']);
}

/**
 * Milliseconds from the request for the page until it has answered a tap. The tap is repeated in every frame from the
 * moment at which there is something to tap on.
 */
async function startOf(/** @type {string} */ address, /** @type {string} */ button, /** @type {string} */ answer) {
  const page = await open(address);
  const taken = await page.evaluate(
    ({ button, answer }) =>
      new Promise((done) => {
        const look = () => {
          if (document.querySelector(answer)) return done(performance.now());
          /** @type {HTMLElement | null} */ (document.querySelector(button))?.click();
          requestAnimationFrame(look);
        };
        look();
      }),
    { button, answer },
  );
  const sent = await page.evaluate(() =>
    performance
      .getEntriesByType('resource')
      .filter(({ name }) => /\.(js|css)$/.test(name))
      .reduce((sum, entry) => sum + /** @type {PerformanceResourceTiming} */ (entry).transferSize, 0),
  );
  await page.context().close();
  return { taken: Number(taken), sent };
}

/** Ours and the empty one take turns, so that a busy machine slows both. */
async function compareStarts(/** @type {string} */ name, /** @type {Parameters<typeof startOf>} */ ours) {
  const starts = [];
  const emptyStarts = [];
  for (let round = 0; round < ROUNDS; round++) {
    starts.push(await startOf(...ours));
    emptyStarts.push(await startOf(await empty(), 'ion-button', 'output[data-taps]'));
  }
  const time = median(starts.map(({ taken }) => taken));
  const emptyTime = median(emptyStarts.map(({ taken }) => taken));
  reportRatio(`${name}, beside the empty application`, time, emptyTime, LIMIT_START);
  report(`${name}, scripts and styles as sent`, median(starts.map(({ sent }) => sent)), LIMIT_SIZE, 'bytes');
}
