/*
 * Takes `geo` through its browser path: a watch waits while location is off, outlives a refusal,
 * and gets its one report after consent.
 */
import { dialogs } from './dialogs';
import { geo } from './geo';

it('reports no position before location is switched on, which the customer may refuse', async () => {
  history.replaceState(null, '', '?location=off');
  const ask = vi.spyOn(dialogs, 'confirm').mockReturnValue(false);
  const report = vi.fn();
  geo.watch(report);
  expect(await geo.isEnabled()).toBe(false);
  await expect(geo.requestAccuracy()).rejects.toMatchObject({ code: 4 });
  expect(report).not.toHaveBeenCalled();

  ask.mockReturnValue(true);
  await geo.requestAccuracy();
  expect(await geo.isEnabled()).toBe(true);
  // `resume` drops the watch from `waiting` as it reports, so the second `isEnabled` adds no call.
  expect(report).toHaveBeenCalledExactlyOnceWith({ latitude: 18.5204, longitude: 73.8567, accuracy: 20 });
  sessionStorage.clear();
  history.replaceState(null, '', location.pathname);
});
