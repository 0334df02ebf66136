import { TestBed } from '@angular/core/testing';
import { application } from '../../device/application';
import { geo } from '../../device/geo';
import { network } from '../../device/network';
import { LocationService } from './location.service';
import { Navigation } from '../navigation/navigation';
import { NetworkProvider } from './network.provider';

afterEach(() => vi.restoreAllMocks());

it('each change of the network is told once, and a connection at the start is none', () => {
  const phone: Record<string, () => void> = {};
  vi.spyOn(network, 'onConnect').mockImplementation((handler) => (phone['connects'] = handler));
  vi.spyOn(network, 'onDisconnect').mockImplementation((handler) => (phone['disconnects'] = handler));
  const provider = TestBed.inject(NetworkProvider);
  const told: string[] = [];
  provider.events.subscribe((event) => told.push(event));
  provider.initializeNetworkEvents();
  for (const event of ['connects', 'disconnects', 'disconnects', 'connects', 'connects']) phone[event]!();
  expect(told).toEqual(['network:offline', 'network:online']);
});

it.each<[string, failure: object | undefined, status: string, goesOn: boolean]>([
  ['is switched on', undefined, 'DENIED_ONCE', true],
  ['stays off, but may be used', { code: 4 }, 'GRANTED', true],
  ['stays off and may not be used', { code: 4 }, 'DENIED_ONCE', false],
  ['can not be switched on', { code: 1 }, 'GRANTED', false],
])('when location %s, the application starts anew or ends', async (_, failure, status, goesOn) => {
  const setRoot = vi.fn();
  TestBed.configureTestingModule({ providers: [{ provide: Navigation, useValue: { setRoot } }] });
  const close = vi.spyOn(application, 'close').mockReturnValue();
  vi.spyOn(geo, 'canRequestAccuracy').mockRejectedValue(new Error());
  vi.spyOn(geo, 'requestAccuracy').mockImplementation(async () => {
    if (failure) throw failure;
  });
  const location = TestBed.inject(LocationService);
  location.gpsstatus = status;
  await location.ok();
  expect(setRoot.mock.calls).toEqual(goesOn ? [['FirstPage']] : []);
  expect(close).toHaveBeenCalledTimes(goesOn ? 0 : 1);
});
