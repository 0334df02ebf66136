// Packs the application for phones: builds it, tells it where its bank is, and hands both to the Android project.
import { execFileSync } from 'node:child_process';
import { cpSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { fileURLToPath, URL } from 'node:url';

const root = fileURLToPath(new URL('..', import.meta.url));
const packed = join(root, 'dist/android'); // the "webDir" of capacitor.config.json

const bank = URL.parse(process.env['BANK_URL'] ?? '');
if (bank?.protocol !== 'https:') {
  console.error('Say where the bank is, with an https address: BANK_URL=https://bank.example:9002 npm run android');
  process.exit(1);
}

await import('./build.mjs');

// What only a browser needs stays behind: compressed files and the page that stands for a closed application.
rmSync(packed, { recursive: true, force: true });
cpSync(join(root, 'dist/app/browser'), packed, {
  recursive: true,
  filter: (file) => !/\.br$|closed\.html$/.test(file),
});
const settings = join(packed, 'settings.json');
const values = JSON.parse(readFileSync(settings, 'utf8'));
writeFileSync(settings, JSON.stringify({ ...values, serviceUrl: bank.href.replace(/\/$/, '') }, null, 2));

const cap = join(root, 'node_modules/@capacitor/cli/bin/capacitor');
execFileSync(process.execPath, [cap, 'sync', 'android'], { cwd: root, stdio: 'inherit' });
console.log(
  'The Android project is up to date. Open the folder "android" in Android Studio, or run "./gradlew assembleRelease" there.',
);
