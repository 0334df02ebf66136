import * as store from 'idb-keyval';
import { platform } from '../../device/platform';
import { storage } from '../../device/storage';
import { addLoginData, checkLoginDataAlreadyAvailable } from './install-record';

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

  vi.mocked(store.update).mockRejectedValueOnce(new Error('The disk is full.'));
  await expect(write()).rejects.toThrow('full');
  expect(log).toHaveBeenLastCalledWith(expect.any(String), new Error('The disk is full.'));
  expect([storage.get('selectedName'), await checkLoginDataAlreadyAvailable()]).toEqual(['Nikhil Joshi', false]);

  expect(await write()).toBe(true);
  expect([storage.get('selectedName'), await checkLoginDataAlreadyAvailable()]).toEqual(['', true]);
  vi.restoreAllMocks();
});
