import { dialogs } from './dialogs';
import { platform } from './platform';
import { storage } from './storage';

export interface DevicePosition {
  latitude: number;
  longitude: number;
  accuracy: number;
}
type Report = (position: DevicePosition) => void;

/** A played phone is in Pune. */
const PLAYED_POSITION: DevicePosition = { latitude: 18.5204, longitude: 73.8567, accuracy: 20 };

/** The watches that have no position yet: location is off, or the permission is missing. */
const waiting = new Set<Report>();

/** Where the phone is, and whether it may be asked. */
export const geo = {
  /** Reports the position now and at every change; while location is off it waits. */
  watch(report: Report): void {
    waiting.add(report);
    geo.isEnabled().catch(() => undefined);
  },

  /** Reads the position once. Fails while location is off, or without the permission. */
  async position(): Promise<DevicePosition> {
    if (platform.isPhone()) {
      const { Geolocation } = await import('@capacitor/geolocation');
      return (await Geolocation.getCurrentPosition()).coords;
    }
    if (!(await look()).isOn) throw refused();
    return PLAYED_POSITION;
  },

  /** Whether location is switched on. */
  async isEnabled(): Promise<boolean> {
    const { isOn, permission } = await look();
    if (isOn && permission === 'GRANTED') resume();
    return isOn;
  },

  /** "GRANTED", "NOT_REQUESTED", "DENIED_ONCE" or "DENIED_ALWAYS". */
  async authorizationStatus(): Promise<string> {
    return (await look()).permission;
  },

  /** Asks the customer for the permission; answers like `authorizationStatus`. */
  async requestAuthorization(): Promise<string> {
    if (platform.isPhone()) {
      const { Geolocation } = await import('@capacitor/geolocation');
      // It refuses to ask while location is off; switching it on asks for both.
      await Geolocation.requestPermissions({ permissions: ['location'] }).catch(() => undefined);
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
      if (!dialogs.confirm('Turn on the location of this phone?')) throw refused();
      sessionStorage.setItem(SWITCHED_ON, 'yes');
    }
    await geo.isEnabled();
  },

  /** Opens the application's page in the phone's settings; "OK" when the customer comes back. */
  async openSettings(): Promise<string> {
    if (!platform.isPhone()) return 'OK';
    const { App } = await import('@capacitor/app');
    return openOnPhone('APPLICATION_DETAILS_SETTINGS', `package:${(await App.getInfo()).id}`);
  },

  /** Opens the page on which location is switched on and off. */
  async openLocationSettings(): Promise<string> {
    return platform.isPhone() ? openOnPhone('LOCATION_SOURCE_SETTINGS') : 'OK';
  },
};

async function openOnPhone(settings: string, data?: string): Promise<string> {
  const { IntentLauncher } = await import('@capgo/capacitor-intent-launcher');
  await IntentLauncher.startActivityAsync({ action: `android.settings.${settings}`, data });
  return 'OK';
}

const SWITCHED_ON = 'location-switched-on';
const refused = () => Object.assign(new Error('Location stays off.'), { code: 4 });

/** The plug-in's codes for the two that we tell apart. */
const LOCATION_IS_OFF = 'OS-PLUG-GLOC-0007';
const SWITCHING_ON_REFUSED = 'OS-PLUG-GLOC-0009';
const codeOf = (failure: unknown) => (failure as { code?: string } | undefined)?.code;

const PERMISSIONS = {
  granted: 'GRANTED',
  prompt: 'NOT_REQUESTED',
  'prompt-with-rationale': 'DENIED_ONCE',
  denied: 'DENIED_ALWAYS',
};
const LAST_PERMISSION = 'locationPermission';

async function look() {
  if (!platform.isPhone()) {
    const isOn = platform.flag('location') !== 'off' || sessionStorage.getItem(SWITCHED_ON) !== null;
    return { isOn, permission: 'GRANTED' };
  }
  const { Geolocation } = await import('@capacitor/geolocation');
  try {
    const permission = PERMISSIONS[(await Geolocation.checkPermissions()).coarseLocation];
    storage.set(LAST_PERMISSION, permission);
    return { isOn: true, permission };
  } catch (failure) {
    if (codeOf(failure) !== LOCATION_IS_OFF) throw failure;
    return { isOn: false, permission: storage.get(LAST_PERMISSION) ?? 'NOT_REQUESTED' }; // not told while it is off
  }
}

/** Starts the watches that were waiting. */
function resume() {
  for (const report of waiting) {
    waiting.delete(report);
    if (platform.isPhone()) void watchPhone(report);
    else report(PLAYED_POSITION);
  }
}

async function watchPhone(report: Report) {
  const { Geolocation } = await import('@capacitor/geolocation');
  const id = Geolocation.watchPosition({}, (position) => {
    if (position) return report(position.coords);
    waiting.add(report); // it failed: started anew when location is next found in order
    void id.then((id) => Geolocation.clearWatch({ id })).catch(() => undefined);
  });
}

/** Asking for a position brings up Android's own question. The answer counts, not the position, which may take long. */
async function switchOnPhone() {
  const { Geolocation } = await import('@capacitor/geolocation');
  let isAnswered = false;
  const isSwitchedOn = async () => {
    while (!isAnswered && !(await geo.isEnabled())) await new Promise((resolve) => setTimeout(resolve, 500));
  };
  try {
    await Promise.race([Geolocation.getCurrentPosition({ enableHighAccuracy: true }), isSwitchedOn()]);
  } catch (failure) {
    throw codeOf(failure) === SWITCHING_ON_REFUSED ? refused() : failure;
  } finally {
    isAnswered = true;
  }
}
