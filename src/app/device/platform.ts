/** The part of the native bridge that tells a phone from a browser. It is there before our first line runs. */
interface Bridge {
  isNativePlatform?(): boolean;
}

const bridge = () => (window as { Capacitor?: Bridge }).Capacitor;

/** Where the application runs. A browser plays an Android phone with `android` in its address. */
export const platform = {
  /** A phone, real or played: what pages ask. */
  isAndroid(): boolean {
    return platform.isPhone() || platform.flag('android') !== undefined;
  },

  /** A real phone with plug-ins. Only the facilities beside this file need to know. */
  isPhone(): boolean {
    return bridge()?.isNativePlatform?.() === true;
  },

  /** Whose phone a browser plays: `?phone=asha`. */
  phoneName(): string {
    return platform.flag('phone') || 'asha';
  },

  /** A word of the address: "off" for `?location=off`, empty for `?android`, undefined when it is missing. */
  flag(name: string): string | undefined {
    return new URLSearchParams(location.search).get(name) ?? undefined;
  },
};
