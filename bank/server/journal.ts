import type { Phone } from '../core/phone.ts';

interface ReceivedRequest {
  /** The operation's path in the contract. */
  operation: string;
  authorization: string;
  /** As it came in. */
  body: string;
  at: string;
}

/** The journal's size in characters, for all phones together, so that large requests cannot fill the memory. */
const room = 50_000_000;
let taken = 0;
const kept: (ReceivedRequest & { phone: string })[] = [];

/** Remembers for tests what the bank has received; the oldest requests make room for new ones. */
export function note({ id }: Phone, request: ReceivedRequest): void {
  kept.push({ ...request, phone: id });
  taken += request.body.length;
  while (taken > room) taken -= kept.shift()!.body.length;
}

/** What this phone has sent, the first request first. */
export const requestsOf = ({ id }: Phone): object[] =>
  kept
    .filter(({ phone }) => phone === id)
    .map((request) => ({ ...request, body: JSON.parse(request.body) as unknown }));
