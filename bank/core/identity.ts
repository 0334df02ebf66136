import { randomUUID } from 'node:crypto';
import { existsSync, readFileSync } from 'node:fs';
import type { ByteArray } from '#contract';

const file = (path: string): URL => new URL(`../../${path}`, import.meta.url);

/** A picture of the bank, when it has been rendered. */
export function picture(name: string): Buffer | undefined {
  const path = file(`bank/pictures/${name}`);
  return existsSync(path) ? readFileSync(path) : undefined;
}

/** As replies carry pictures. */
export const toByteArray = (bytes: Buffer | undefined): ByteArray | undefined =>
  bytes && { type: 'Buffer', data: [...bytes] };

/** What the bank says about itself in the device check and at login. */
export const identity = {
  code: 'SOLVANE',
  name: 'Solvane Co-operative Bank',
  address: '12 Laxmi Road, Pune 411030',
  registrationId: 17,
  /** Its id as an agent of the bill-payment system. */
  subAgentId: 41,
  branchId: 3,
  branch: 'Laxmi Road',
  ifscPrefix: 'SLVN0',
  majorVersion: '15.07.19',
  /** The version of the application that the bank expects on a phone. */
  applicationVersion: (JSON.parse(readFileSync(file('package.json'), 'utf8')) as { version: string }).version,
  secretKey: randomUUID(),
  logo: toByteArray(picture('logo.png')),
};
