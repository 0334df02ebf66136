// The bank's proxies to two outside verification services. Several areas have tasks there.
import type { KarzaTasks } from '#contract';
import type { Context } from './context.ts';
import { optionalText, textOf } from './fields.ts';
import type { OperationTable, Received } from './operations.ts';
import { refuse } from './refusals.ts';

/** The users of the two services, with the keys that `public/settings.json` has by default. */
export const verificationUsers = {
  zoop: { id: '2', key: 'DEMO123' },
  karza: { id: '3', key: 'DEMO1234' },
};

/** Refuses a request that comes from none of these users, or has a wrong key. */
export function checkVerificationKey(
  request: { UserId?: unknown; VerificationKey?: unknown },
  ...services: (keyof typeof verificationUsers)[]
): void {
  const [id, key] = [optionalText(request, 'UserId'), optionalText(request, 'VerificationKey')];
  const users = services.map((service) => verificationUsers[service]);
  if (!users.some((user) => user.id === id && user.key === key)) refuse('The verification key is not valid.');
}

type KarzaHandler<M extends keyof KarzaTasks> = (
  request: Received<KarzaTasks[M]['request']>,
  context: Context,
) => KarzaTasks[M]['reply'] | Promise<KarzaTasks[M]['reply']>;

const karzaHandlers = new WeakMap<OperationTable, Map<string, KarzaHandler<keyof KarzaTasks>>>();

/** Carries out one `Method` of `karza_Process`. Login and key are checked before the handler runs. */
export function onKarza<M extends keyof KarzaTasks>(
  operations: OperationTable,
  method: M,
  handler: KarzaHandler<M>,
): void {
  if (!karzaHandlers.has(operations)) {
    karzaHandlers.set(operations, new Map());
    operations.on('/api/zoopone/karza_Process', (request, context) => {
      checkVerificationKey(request, 'karza');
      const task = karzaHandlers.get(operations)!.get(textOf(request, 'Method'));
      return task ? task(request, context) : refuse('The service does not know this method.');
    });
  }
  karzaHandlers.get(operations)!.set(method, handler as KarzaHandler<keyof KarzaTasks>);
}
