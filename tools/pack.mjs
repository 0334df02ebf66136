import { cpSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';

/**
 * Copies a build as a phone gets it, and tells it where its bank is.
 * @param {string} built
 * @param {string} packed
 * @param {URL} bank
 */
export function pack(built, packed, bank) {
  // What only a browser needs stays behind: compressed files and the page that stands for a closed application.
  rmSync(packed, { recursive: true, force: true });
  cpSync(built, packed, { recursive: true, filter: (file) => !/\.br$|closed\.html$/.test(file) });
  const file = join(packed, 'settings.json');
  const settings = { ...JSON.parse(readFileSync(file, 'utf8')), serviceUrl: bank.href.replace(/\/$/, '') };
  writeFileSync(file, JSON.stringify(settings, null, 2));
  return settings;
}

/**
 * The settings that work only with the stand-in bank: empty ones, its addresses, its keys and its placeholders.
 * @param {Record<string, unknown>} settings
 */
export function stillDefault(settings) {
  const ofStandIn = /^$|^\/|localhost|127\.0\.0\.1|\.example\b|solvane|^(DEMO\d+|report123|9999999)$|stand-in/i;
  const valuesOf = (/** @type {unknown} */ value) =>
    value && typeof value === 'object' ? Object.values(value) : [value];
  return Object.entries(settings)
    .filter(([name, value]) => name !== 'serviceUrl' && valuesOf(value).some((one) => ofStandIn.test(String(one))))
    .map(([name]) => name);
}
