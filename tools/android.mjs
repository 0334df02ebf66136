// Packs the application for phones: builds it, tells it where its bank is, and hands both to the Android project.
import { execFileSync } from 'node:child_process';
import { join } from 'node:path';
import { fileURLToPath, URL } from 'node:url';
import { pack, stillDefault } from './pack.mjs';

const root = fileURLToPath(new URL('..', import.meta.url));
const packed = join(root, 'dist/android'); // the "webDir" of capacitor.config.json

const bank = URL.parse(process.env['BANK_URL'] ?? '');
if (bank?.protocol !== 'https:') {
  console.error('Say where the bank is, with an https address: BANK_URL=https://bank.example:9002 npm run android');
  process.exit(1);
}

await import('./build.mjs');

const settings = pack(join(root, 'dist/app/browser'), packed, bank);

const cap = join(root, 'node_modules/@capacitor/cli/bin/capacitor');
execFileSync(process.execPath, [cap, 'sync', 'android'], { cwd: root, stdio: 'inherit' });
console.log(
  'The Android project is up to date. Open the folder "android" in Android Studio, or run "./gradlew assembleRelease" there.',
);

const defaults = stillDefault(settings);
if (defaults.length)
  console.warn(`\nStill to be filled in for your bank, in public/settings.json: ${defaults.join(', ')}.`);
