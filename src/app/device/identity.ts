import { version } from '../../../package.json';
import { platform } from './platform';

/** Who this phone is. `start` finds it out once, before the application starts; then it is known without waiting. */
export const identity = {
  uuid: '',
  model: '',
  manufacturer: '',
  /** Phones keep their serial number to themselves, so this is the id once more. */
  serial: '',
  /** Of the phone's system. A browser has none: that is how pages tell one from the other. */
  version: undefined as string | undefined,

  async start(): Promise<void> {
    Object.assign(identity, platform.isPhone() ? await ofThisPhone() : ofThePlayedPhone());
    identity.serial = identity.uuid;
  },

  /** The version of the installed application. */
  async appVersion(): Promise<string> {
    if (!platform.isPhone()) return platform.isAndroid() ? version : '0.0.1';
    const { App } = await import('@capacitor/app');
    return (await App.getInfo()).version;
  },
};

async function ofThisPhone() {
  const { Device } = await import('@capacitor/device');
  const [{ identifier }, info] = await Promise.all([Device.getId(), Device.getInfo()]);
  return { uuid: identifier, model: info.model, manufacturer: info.manufacturer, version: info.osVersion };
}

const ofThePlayedPhone = () => ({
  uuid: platform.phoneName(),
  model: 'Browser',
  manufacturer: 'Browser',
  version: platform.isAndroid() ? '16' : undefined,
});
