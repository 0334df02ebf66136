// What the phone offers, read from the sources that Gradle would compile.
import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import { root } from '../../tools/run.mjs';

export const read = (...path: string[]): string => readFileSync(join(root, ...path), 'utf8');

const CAPACITOR = 'node_modules/@capacitor/android/capacitor/src/main';

/** The folders of the packages that the Android project links. */
export const linked = [...read('android/capacitor.settings.gradle').matchAll(/new File\('\.\.\/(.+?)'\)/g)].map(
  ([, folder]) => folder!,
);

const methodsOf = (source: string) =>
  [...source.matchAll(/^\s*@PluginMethod(\(.*?\))?[^{]*?(?:void|fun) (\w+)\(/gm)].map(([, kind = '', name]) => ({
    name,
    rtype: /NONE/.test(kind) ? undefined : /CALLBACK/.test(kind) ? 'callback' : 'promise',
  }));

const sources = linked.flatMap((folder) =>
  readdirSync(join(root, folder, 'src/main'), { recursive: true, encoding: 'utf8' })
    .filter((file) => /\.(java|kt)$/.test(file))
    .map((file) => read(folder, 'src/main', file)),
);
const inherited = methodsOf(read(CAPACITOR, 'java/com/getcapacitor/Plugin.java'));

export const plugins = sources.flatMap((source) => {
  const [, annotation, className] = /^@CapacitorPlugin([^]*?)class (\w+)/m.exec(source) ?? [];
  if (annotation === undefined) return [];
  return {
    name: /name = "(\w+)"/.exec(annotation)?.[1] ?? className!,
    permissions: [...annotation.matchAll(/permission\.(\w+)/g)].map(([, permission]) => permission!),
    methods: [...methodsOf(source), ...inherited],
  };
});

/** The script that Android puts at the head of the page. `toJava` is the fixture's end of the bridge. */
export const bridgeScript = `
  window.androidBridge = { postMessage: (text) => void toJava(text) };
  window.CapacitorCookiesAndroidInterface = { isEnabled: () => false };
  window.CapacitorHttpAndroidInterface = { isEnabled: () => false };
  window.Capacitor = { DEBUG: false, isLoggingEnabled: false, Plugins: {} };
  window.WEBVIEW_SERVER_URL = 'https://localhost';
  ${read(CAPACITOR, 'assets/native-bridge.js')}
  Capacitor.PluginHeaders = ${JSON.stringify(plugins.map(({ name, methods }) => ({ name, methods })))};
  for (const { name } of Capacitor.PluginHeaders)
    Capacitor.Plugins[name] = { addListener: (event, heard) => Capacitor.addListener(name, event, heard) };`;
