import { platform } from '../../device/platform';
import { storage } from '../../device/storage';
import { addLoginData, checkLoginDataAlreadyAvailable } from './install-record';

/** The document of these tests has no database. This one answers a moment later, as a browser's does. */
const answering = (result?: unknown) => {
  const request: { result: unknown; onsuccess?: () => void } = { result };
  queueMicrotask(() => request.onsuccess?.());
  return request;
};
const entries = new Map<unknown, unknown>();
const store = {
  get: (key: unknown) => answering(entries.get(key)),
  put: (value: unknown, key: unknown) => void entries.set(key, value),
  get transaction() {
    return answering();
  },
};
vi.stubGlobal('indexedDB', { open: () => answering({ transaction: () => ({ objectStore: () => store }) }) });

const write = () => addLoginData('Nikhil Joshi', '9800000102', 'n@example.com', '0');

it('marks an install as registered, and says so only when it is written', async () => {
  const log = vi.spyOn(console, 'error').mockReturnValue();
  const android = vi.spyOn(platform, 'isAndroid').mockReturnValue(false);
  await expect(checkLoginDataAlreadyAvailable()).rejects.toThrow();
  await expect(write()).rejects.toThrow();

  android.mockReturnValue(true);
  storage.set('selectedName', 'Nikhil Joshi');
  expect(await write()).toBe(false); // the check makes the table
  expect(await checkLoginDataAlreadyAvailable()).toBe(false);

  vi.spyOn(store, 'put').mockImplementationOnce(() => {
    throw new Error('The disk is full.');
  });
  await expect(write()).rejects.toThrow('full');
  expect(log).toHaveBeenLastCalledWith(expect.any(String), new Error('The disk is full.'));
  expect([storage.get('selectedName'), await checkLoginDataAlreadyAvailable()]).toEqual(['Nikhil Joshi', false]);

  expect(await write()).toBe(true);
  expect([storage.get('selectedName'), await checkLoginDataAlreadyAvailable()]).toEqual(['', true]);
  vi.restoreAllMocks();
});
