/*
 * The terms operation is called twice by one client and once by another: it succeeds, then reports
 * the earlier acceptance, then refuses the client without the facility.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { logIn } from '../../server/testing.ts';

test('the Kavu terms are accepted once, and only where the service is offered', async () => {
  const path = '/api/quandimore/Kavu_Accept_Term';
  const { ask } = logIn('asha');
  assert.equal((await ask(path)).msg, 'SUCCESS');
  assert.match((await ask(path)).msg, /already/);
  assert.match((await logIn('rich').ask(path)).msg, /not available/);
});
