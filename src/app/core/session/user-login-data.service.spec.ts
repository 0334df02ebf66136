import { TestBed } from '@angular/core/testing';
import { geo } from '../../device/geo';
import { Overlays } from '../shell/ionic';
import { UserLoginDataService } from './user-login-data.service';

it('turns the bytes of a picture into its address, of a large one too', () => {
  vi.spyOn(geo, 'watch').mockReturnValue();
  const session = TestBed.inject(UserLoginDataService);
  expect(session.arrayBufferToBase64([])).toBe('data:image/png;base64,');
  expect(session.arrayBufferToBase64([255, 216, 255, 224])).toBe('data:image/png;base64,/9j/4A==');
  expect(session.arrayBufferToBase64(new Uint8Array(300_000).buffer)).toHaveLength(22 + 400_000);
});

it('writes a position into the record that it holds by then', () => {
  const watch = vi.spyOn(geo, 'watch').mockReturnValue();
  const session = TestBed.inject(UserLoginDataService);
  session.beforeLoginInfo = { token: 'new' };
  const position = { latitude: 18.5, longitude: 73.8, accuracy: 20 };
  watch.mock.calls.at(-1)![0](position);
  expect(session).toMatchObject(position);
  expect(session.beforeLoginInfo).toEqual({ token: 'new', ...position });
});

it('shows the loading layer again after the back key has closed it', async () => {
  vi.spyOn(geo, 'watch').mockReturnValue();
  let closed = () => {};
  const overlay = { present: vi.fn(), onDidDismiss: () => new Promise<void>((resolve) => (closed = resolve)) };
  const loaders = async () => ({ create: async () => overlay });
  TestBed.configureTestingModule({ providers: [{ provide: Overlays, useValue: { loaders } }] });
  const session = TestBed.inject(UserLoginDataService);
  session.showloader();
  session.showloader();
  await vi.waitFor(() => expect(overlay.present).toHaveBeenCalledOnce());
  await new Promise((resolve) => setTimeout(resolve));
  closed();
  await new Promise((resolve) => setTimeout(resolve));
  session.showloader();
  await vi.waitFor(() => expect(overlay.present).toHaveBeenCalledTimes(2));
});
