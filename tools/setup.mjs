// Installs what is missing: the packages and, with --browser, Chromium for the tests.
// Runs before anything is installed, on an older Node too: only Node's own modules here.
import { execFileSync } from 'node:child_process';
import { existsSync, readFileSync } from 'node:fs';
import { delimiter } from 'node:path';
import { findChromium, findHeadlessShell } from './chromium.mjs';

const windows = process.platform === 'win32';

// npm ci deletes node_modules, so it must not run on the Node that lives there.
const folders = process.env.PATH.split(delimiter).filter((folder) => !folder.includes('node_modules'));
const env = { ...process.env, PATH: folders.join(delimiter), DEBIAN_FRONTEND: 'noninteractive' };
const run = (command, ...args) => execFileSync(command, args, { stdio: 'inherit', env, shell: windows });

function stop(reason) {
  console.error(reason);
  process.exit(1);
}

function packagesAreThere() {
  const packages = (file) => JSON.parse(readFileSync(file, 'utf8')).packages;
  try {
    const have = packages('node_modules/.package-lock.json');
    const wanted = Object.entries(packages('package-lock.json'));
    return (
      existsSync(windows ? 'node_modules/.bin/node.cmd' : 'node_modules/.bin/node') &&
      wanted.every(([path, entry]) => !path || entry.optional || have[path]?.version === entry.version)
    );
  } catch {
    return false;
  }
}

function installPackages() {
  console.log('Installing the packages. The first time this takes a minute or two…');
  try {
    run('npm', 'ci');
  } catch {
    stop('The packages could not be installed: npm says why above.');
  }
}

/** What a command prints, or nothing when it fails or isn't there. */
function output(command, ...args) {
  try {
    return execFileSync(command, args, { env, encoding: 'utf8', stdio: ['ignore', 'pipe', 'ignore'], maxBuffer: 1e8 });
  } catch {
    return '';
  }
}

/** Debian's installer, when this user may run it without being asked for a password. */
function installer() {
  if (!output('apt-get', '--version')) return undefined;
  if (process.getuid() === 0) return ['apt-get'];
  return output('sudo', '-n', 'id') ? ['sudo', '-n', 'apt-get'] : undefined;
}

function installBrowser() {
  const missing = [];
  if (!findChromium()) missing.push('chromium');
  if (!findHeadlessShell()) missing.push('chromium-headless-shell');
  // Without these fonts Hindi, Marathi, Gujarati and Kannada are empty boxes in the tests' pictures.
  if (!output('fc-list', ':lang=gu').includes('Noto')) missing.push('fonts-noto-core');
  if (!output('openssl', 'version')) missing.push('openssl'); // the Android journeys are served over https
  const apt = missing.length ? installer() : undefined;
  if (apt) {
    console.log(`Installing ${missing.join(', ')} for the tests…`);
    output(...apt, 'update', '-qq');
    // One by one: not every system offers the headless shell, and the tests can do without it.
    for (const name of missing) output(...apt, 'install', '-y', '-qq', '--no-install-recommends', name);
  }
  if (!findChromium()) stop('Please install Chromium or Google Chrome and run this again: the tests need a browser.');
}

if (Number(process.versions.node.split('.')[0]) < 20)
  stop(`Please install Node.js 20 or later; this is ${process.version}.`);
if (!packagesAreThere()) installPackages();
if (process.argv.includes('--browser')) installBrowser();
