import { geo } from './geo';
import { platform } from './platform';

const isLocation = (name: string) => /^ACCESS_(FINE|COARSE)_LOCATION$/.test(name);

/** Android's runtime permissions, by their names: "ACCESS_FINE_LOCATION". */
export const permissions = {
  /**
   * Asks the customer for what is missing; true when all is granted. Only location is asked for ahead of its use:
   * the camera asks when it opens, and files of our own need no permission.
   */
  async request(names: string[]): Promise<boolean> {
    if (platform.isPhone() && names.some(isLocation)) return (await geo.requestAuthorization()) === 'GRANTED';
    return true;
  },

  async has(name: string): Promise<boolean> {
    return !platform.isPhone() || !isLocation(name) || (await geo.authorizationStatus()) === 'GRANTED';
  },
};
