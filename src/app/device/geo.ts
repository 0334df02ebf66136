import { dialogs } from './dialogs';
import { platform } from './platform';

export interface DevicePosition {
  latitude: number;
  longitude: number;
  accuracy: number;
}
type Report = (position: DevicePosition) => void;

/** The watches that have no position yet: location is off, or the permission is missing. */
const waiting = new Set<Report>();

/** Where the phone is, and whether it may be asked. */
export const geo = {
  /** Reports the position now and at every change; while location is off it waits. */
  watch(report: Report): void {
    waiting.add(report);
    geo.isEnabled().catch(() => undefined);
  },

  /** Whether location is switched on. */
  async isEnabled(): Promise<boolean> {
    const state = await look();
    if (state === 'GRANTED') resume();
    return state !== 'OFF';
  },

  /** "GRANTED", "NOT_REQUESTED", "DENIED_ONCE" or "DENIED_ALWAYS". Fails while location is off. */
  async authorizationStatus(): Promise<string> {
    const state = await look();
    if (state === 'OFF') throw new Error('Location is switched off.');
    return state;
  },

  /** Asks the customer for the permission; answers like `authorizationStatus`. */
  async requestAuthorization(): Promise<string> {
    if (platform.isPhone()) {
      const { Geolocation } = await import('@capacitor/geolocation');
      await Geolocation.requestPermissions({ permissions: ['location'] });
    }
    await geo.isEnabled();
    return geo.authorizationStatus();
  },

  async canRequestAccuracy(): Promise<boolean> {
    return true;
  },

  /** Has the customer switch location on. Fails with the code 4 when the answer is no. */
  async requestAccuracy(): Promise<void> {
    if (platform.isPhone()) await switchOnPhone();
    else if (!(await geo.isEnabled())) {
      if (!dialogs.confirm('Turn on the location of this phone?'))
        throw Object.assign(new Error('Location stays off.'), { code: 4 });
      sessionStorage.setItem(SWITCHED_ON, 'yes');
    }
    await geo.isEnabled();
  },

  /** Opens the application's page in the phone's settings; "OK" when the customer comes back. */
  async openSettings(): Promise<string> {
    if (platform.isPhone()) {
      const { IntentLauncher } = await import('@capgo/capacitor-intent-launcher');
      const { App } = await import('@capacitor/app');
      const data = `package:${(await App.getInfo()).id}`;
      await IntentLauncher.startActivityAsync({ action: 'android.settings.APPLICATION_DETAILS_SETTINGS', data });
    }
    return 'OK';
  },
};

const SWITCHED_ON = 'location-switched-on';
const STATES = {
  granted: 'GRANTED',
  prompt: 'NOT_REQUESTED',
  'prompt-with-rationale': 'DENIED_ONCE',
  denied: 'DENIED_ALWAYS',
} as const;

async function look() {
  if (!platform.isPhone()) {
    const isOff = platform.flag('location') === 'off' && !sessionStorage.getItem(SWITCHED_ON);
    return isOff ? 'OFF' : 'GRANTED';
  }
  const { Geolocation } = await import('@capacitor/geolocation');
  try {
    return STATES[(await Geolocation.checkPermissions()).coarseLocation];
  } catch (failure) {
    if (codeOf(failure) === LOCATION_OFF) return 'OFF';
    throw failure;
  }
}

/** Starts the watches that were waiting. */
function resume() {
  for (const report of waiting) {
    waiting.delete(report);
    if (platform.isPhone()) void watchPhone(report);
    else report({ latitude: 18.5204, longitude: 73.8567, accuracy: 20 }); // a played phone is in Pune
  }
}

const LOCATION_OFF = 'OS-PLUG-GLOC-0007';
const SWITCHING_ON_REFUSED = 'OS-PLUG-GLOC-0009';
const codeOf = (failure: unknown) => (failure as { code?: string } | undefined)?.code;

async function watchPhone(report: Report) {
  const { Geolocation } = await import('@capacitor/geolocation');
  const id = Geolocation.watchPosition({}, (position) => {
    if (position) return report(position.coords);
    waiting.add(report); // it failed: started anew when location is next found in order
    void id.then((id) => Geolocation.clearWatch({ id })).catch(() => undefined);
  });
}

async function switchOnPhone() {
  const { Geolocation } = await import('@capacitor/geolocation');
  try {
    // Asking for a position brings up Android's own question. An old position will do: only the answer counts.
    await Geolocation.getCurrentPosition({ enableHighAccuracy: true, maximumAge: 3_600_000 });
  } catch (failure) {
    if (codeOf(failure) === SWITCHING_ON_REFUSED) throw Object.assign(new Error('Location stays off.'), { code: 4 });
    if (!(await geo.isEnabled())) throw failure; // on, but no position yet: that is enough
  }
}
