import { randomUUID } from 'node:crypto';
import { existsSync, readFileSync } from 'node:fs';

const logoFile = new URL('../pictures/logo.png', import.meta.url);

/** What the bank says about itself in the device check and at login. */
export const identity = {
  code: 'SOLVANE',
  name: 'Solvane Co-operative Bank',
  address: '12 Laxmi Road, Pune 411030',
  registrationId: 17,
  branchId: 3,
  branch: 'Laxmi Road',
  ifscPrefix: 'SLVN0',
  majorVersion: '15.07.19',
  /** The version of the application that the bank expects on a phone. */
  applicationVersion: (
    JSON.parse(readFileSync(new URL('../../package.json', import.meta.url), 'utf8')) as { version: string }
  ).version,
  secretKey: randomUUID(),
  logo: existsSync(logoFile) ? { type: 'Buffer' as const, data: [...readFileSync(logoFile)] } : undefined,
};
