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

/** Settings that a bank may leave empty. */
const OPTIONAL = /^(developmentUrls|PrepaidCardNumber|branchLocatorUrl|mapTilesUrl|mapCredit)\b/;

/** What only the stand-in bank takes: its addresses, its keys, its placeholders and made-up numbers. */
const OF_STAND_IN =
  /^\/|\.example\b|solvane|stand-in|^(DEMO\d+|report123|BUSTRAVEL|9999999|10{3,}\d)$|^0{8}|^192\.0\.2\./i;

/**
 * The settings that still have to be filled in for a real bank, each by its way down: "recharge.gatewayKey".
 * @param {object} settings
 * @param {string} [above]
 * @returns {string[]}
 */
export function stillDefault(settings, above = '') {
  return Object.entries(settings).flatMap(([key, value]) => {
    const name = above + key;
    if (value && typeof value === 'object') return stillDefault(value, `${name}.`);
    const missing = value === '' ? !OPTIONAL.test(name) : OF_STAND_IN.test(String(value));
    return missing && name !== 'serviceUrl' ? [name] : [];
  });
}
