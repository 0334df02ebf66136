import { accessSync, constants } from 'node:fs';
import { delimiter, join } from 'node:path';

const NAMES = ['chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable'];
const ELSEWHERE = [
  '/Applications/Google Chrome.app/Contents/MacOS/Google Chrome',
  '/Applications/Chromium.app/Contents/MacOS/Chromium',
  'C:\\Program Files\\Google\\Chrome\\Application\\chrome.exe',
];

/** A full browser, as the bench needs it: $CHROMIUM, the first one on PATH, or one at its usual place. */
export function findChromium() {
  return [process.env['CHROMIUM'], ...NAMES.flatMap(onPath), ...ELSEWHERE].find((file) => file && isProgram(file));
}

/** Chromium without its windows, which runs the journeys in less than half the processor time. */
export function findHeadlessShell() {
  return onPath('chromium-headless-shell').find(isProgram);
}

/** The browser for the journeys: $CHROMIUM, else the headless shell, else a full one. */
export function findTestBrowser() {
  return (!process.env['CHROMIUM'] && findHeadlessShell()) || findChromium();
}

function onPath(/** @type {string} */ name) {
  return (process.env['PATH'] ?? '').split(delimiter).map((folder) => join(folder, name));
}

function isProgram(/** @type {string} */ file) {
  try {
    accessSync(file, constants.X_OK);
    return true;
  } catch {
    return false;
  }
}
