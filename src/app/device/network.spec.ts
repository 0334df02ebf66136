// Starts a fresh `network` offline and feeds it window events, to show that handlers follow
// changes of state, not events.
it('tells each change once, and nothing after the end', async () => {
  history.replaceState(null, '', '?network=off');
  vi.resetModules(); // another test may have asked already
  const { network } = await import('./network');
  const heard: string[] = [];
  const end = network.onConnect(() => heard.push(`on ${network.type()}`));
  network.onDisconnect(() => heard.push(`off ${network.type()}`));
  expect([network.isOnline(), network.type()]).toEqual([false, 'none']);

  // From offline, only the second and fourth events change the state; `last` is set before the
  // handlers run, so they read the new type.
  for (const event of ['offline', 'online', 'online', 'offline', 'offline']) dispatchEvent(new Event(event));
  expect(heard).toEqual(['on wifi', 'off none']);

  end();
  dispatchEvent(new Event('online'));
  expect(heard).toHaveLength(2);
  expect(network.isOnline()).toBe(true);
  history.replaceState(null, '', location.pathname);
});
