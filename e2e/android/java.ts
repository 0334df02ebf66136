// The Java side, played. Each answer has the shape, and each refusal the code, that the plug-in's source gives it.
import { DatabaseSync } from 'node:sqlite';
import { read } from './project.ts';

/** What a test may set on a phone, and read from it. */
export const newHandset = (id: string) => ({
  id,
  network: { connected: true, connectionType: 'wifi' },
  locationOn: true,
  locationPermission: 'prompt',
  /** The number that the customer picks in the address book; without one he leaves it. */
  contact: undefined as string | undefined,
  sql: new DatabaseSync(':memory:'),
  /** By their `file://` address. */
  files: new Map<string, Buffer>(),
  /** The file that was last handed to a viewer. */
  opened: undefined as Buffer | undefined,
});
export type Handset = ReturnType<typeof newHandset>;

// eslint-disable-next-line @typescript-eslint/no-explicit-any -- each method has options of its own
export type Answers = Record<string, (options: any) => unknown>;

export function refuse(message: string, code?: string): never {
  throw Object.assign(new Error(message), { code });
}

export const nothing = () => undefined;

/** The answers to what the application asks on every phone. A journey adds its facility's to `phone.java`. */
export function answersOf(phone: Handset): Answers {
  const { appId, appName } = JSON.parse(read('capacitor.config.json'));
  const { version } = JSON.parse(read('package.json'));
  const position = { timestamp: 1, coords: { latitude: 18.52, longitude: 73.85, accuracy: 20 } };
  const permissions = () => {
    if (!phone.locationOn) refuse('Location is off.', 'OS-PLUG-GLOC-0007');
    return { location: phone.locationPermission, coarseLocation: phone.locationPermission };
  };
  const filesIn = (folder: string) => [...phone.files.keys()].filter((uri) => uri.startsWith(folder));
  const noSuchFile = () => refuse('The file does not exist.', 'OS-PLUG-FILE-0008');
  return {
    'App.exitApp': nothing,
    'App.getInfo': () => ({ id: appId, name: appName, version, build: '1' }),
    'CapacitorContacts.pickContact'({ property }) {
      if (!property) refuse('Failed to process contact picker result.'); // a whole contact needs a permission
      const picked = { id: '1', displayName: 'Contact', phoneNumbers: [{ value: phone.contact }] };
      return { contacts: phone.contact ? [picked] : [] };
    },
    'CapacitorSQLite.checkConnectionsConsistency': () => ({ result: false }),
    'CapacitorSQLite.createConnection': nothing,
    'CapacitorSQLite.execute'({ statements }) {
      phone.sql.exec(statements);
      return { changes: { changes: 0 } };
    },
    'CapacitorSQLite.open': nothing,
    'CapacitorSQLite.query': ({ statement, values }) => ({ values: phone.sql.prepare(statement).all(...values) }),
    'CapacitorSQLite.run': ({ statement, values }) => ({ changes: phone.sql.prepare(statement).run(...values) }),
    'Device.getId': () => ({ identifier: phone.id }),
    'Device.getInfo': () => ({ model: 'Phone', manufacturer: 'Maker', osVersion: '15', platform: 'android' }),
    'FileOpener.open'({ filePath }) {
      phone.opened = phone.files.get(filePath) ?? refuse('File not found', '9');
    },
    'Filesystem.deleteFile'({ directory, path }) {
      if (!phone.files.delete(directory ? `file:///${directory}/${path}` : path)) noSuchFile();
    },
    'Filesystem.readdir'({ directory }) {
      const paths = filesIn(`file:///${directory}/`).map((uri) => uri.split('/').slice(4));
      return { files: paths.map(([name, below]) => ({ name, type: below ? 'directory' : 'file' })) };
    },
    'Filesystem.rmdir'({ directory, path }) {
      const inside = filesIn(`file:///${directory}/${path}/`);
      if (!inside.length) noSuchFile();
      for (const uri of inside) phone.files.delete(uri);
    },
    'Filesystem.writeFile'({ directory, path, data }) {
      const uri = `file:///${directory}/${encodeURI(path)}`;
      phone.files.set(uri, Buffer.from(data, 'base64'));
      return { uri };
    },
    'Geolocation.checkPermissions': permissions,
    'Geolocation.clearWatch': nothing,
    'Geolocation.getCurrentPosition'() {
      Object.assign(phone, { locationOn: true, locationPermission: 'granted' }); // the customer agrees to both
      return position;
    },
    'Geolocation.requestPermissions'() {
      if (phone.locationOn) phone.locationPermission = 'granted';
      return permissions();
    },
    'Geolocation.watchPosition': () => position,
    'IntentLauncher.startActivityAsync': () => ({ resultCode: 0 }),
    'Network.getStatus': () => phone.network,
    'Share.share'({ files = [] }) {
      for (const uri of files) if (!phone.files.has(uri)) refuse('only file urls are supported');
      return { activityType: '' };
    },
    'SocialLogin.initialize': nothing,
    'SocialLogin.login': () => ({ result: { profile: { name: 'Asha Kulkarni', email: 'asha@example.com' } } }),
    'SocialLogin.logout': nothing,
    'SplashScreen.hide': nothing,
    'SystemBars.setStyle': nothing,
  };
}
