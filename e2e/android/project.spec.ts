import { expect, test } from '@playwright/test';
import { stillDefault } from '../../tools/pack.mjs';
import { linked, plugins, read } from './project.ts';

test('the Android project links every plug-in that is installed', () => {
  const packages = Object.keys(JSON.parse(read('package.json')).dependencies);
  const native = packages.filter((name) => JSON.parse(read('node_modules', name, 'package.json')).capacitor?.android);
  expect(linked.filter((folder) => folder.endsWith('/android')).sort()).toEqual(
    native.map((name) => `node_modules/${name}/android`).sort(),
  );
});

test('the manifest names every permission that we let a plug-in ask for', () => {
  // Our own folders need none, and the address book opens as another application's screen.
  const notAskedFor = /STORAGE|MEDIA|CONTACTS|RECORD_AUDIO/;
  const needed = plugins.flatMap(({ permissions }) => permissions).filter((name) => !notAskedFor.test(name));
  const named = [...read('android/app/src/main/AndroidManifest.xml').matchAll(/permission\.(\w+)"/g)].map(([, n]) => n);
  expect(needed).toEqual(expect.arrayContaining(['ACCESS_FINE_LOCATION', 'CAMERA']));
  expect(named).toEqual(expect.arrayContaining(needed));
  expect(named.filter((name) => /CONTACTS/.test(name!))).toEqual([]);
});

test('of the settings, those are named that a real bank still has to fill in', () => {
  const { developmentUrls, PrepaidCardNumber, storePage, busMerchant, recharge, bills } = JSON.parse(
    read('public/settings.json'),
  );
  const own = { loginCode: 'POCKET', password: 'secret', originalUrl: 'https://pocketbank.coop' };
  const cases: [settings: object, named: string[]][] = [
    [{ developmentUrls, PrepaidCardNumber, storePage }, []],
    [{ developmentUrls: ['', ''], branchLocatorUrl: '', googleClientId: '' }, ['googleClientId']],
    [{ busMerchant }, ['busMerchant.loginCode', 'busMerchant.password', 'busMerchant.originalUrl']],
    [{ busMerchant: { ...busMerchant, ...own } }, []],
    [{ recharge: { gatewayKey: recharge.gatewayKey } }, ['recharge.gatewayKey']],
    [{ bills: { dore: bills.dore } }, ['bills.dore.deviceId']],
    [{ bills: { yes: { ...bills.yes, fetchIp: '10.20.30.40', fetchImei: '356938035643809' } } }, ['bills.yes.payIp', 'bills.yes.payImei']], // prettier-ignore
  ];
  for (const [settings, named] of cases) expect(stillDefault(settings)).toEqual(named);
});
