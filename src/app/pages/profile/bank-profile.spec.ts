import { vi } from 'vitest';
import type { ProfileRecord } from '#contract';
import { BankError } from '../../core/server/bank-error';
import { REFUSING, showPage } from '../../core/testing/show-page';
import { camera } from '../../device/camera';
import { documentScanner } from '../../device/document-scanner';
import { BankProfilePage } from './bank-profile.page';

afterEach(() => vi.restoreAllMocks());

it.each([
  [{ EMAIL_ID: 'abcdef@x.in' }, '******@x.in'],
  [{ PANNO: 'ABCDE1234F' }, 'PAN Number A********F'],
  [{ DOB: '1990-12-05' }, 'DOB *5/*2/**** PAN'],
  [{ DOB: 'fifth of December' }, 'DOB PAN'],
  [{ MOBILE: 9800000101, AADHARNO: 729400100101 }, '******0101 DOB PAN Number Aadhar Number ********0101'],
  [{ CUST_ID: null, MOBILE: null, ADDRESS: null }, 'Customer ID - Mobile Number DOB'],
])('shows %o as "%s"', async (profile, shown) => {
  const { read } = await showPage(BankProfilePage, { session: { userProfData: profile as unknown as ProfileRecord } });
  expect(read()).toContain(shown);
});

it('fills in a profile that comes after it has opened, and keeps a photo just taken', async () => {
  vi.spyOn(camera, 'takeSelfie').mockResolvedValue('data:new');
  const refused = { '/api/quandimore/UpdateDocument': { msg: 'Too dark' } };
  const { session, settled, read, element, tap } = await showPage(BankProfilePage, { bank: refused });
  const photo = () => element.querySelector('photo-button img')!.getAttribute('src');
  const arrive = async (profile: Partial<ProfileRecord>) => {
    session.userProfData = profile as ProfileRecord;
    await settled();
  };
  await arrive({ CUSTOMER_NAME: 'Asha Kulkarni', GENDER: 'F' });
  expect(read()).toContain('Asha Kulkarni');
  expect(photo()).toBe('assets/imgs/profemale.png');
  await tap('Change Photo');
  await arrive({ GENDER: 'M' });
  expect(photo()).toBe('data:new');
});

it.each([
  [{}, 'Your Profile Picture Updated Successfully', 'data:new'],
  [{ msg: 'Too dark' }, 'Too dark', null],
  [REFUSING as object, 'Core system down', null],
  [new BankError('No line'), ' UpdateDocumentNo line', null],
])('a new photo stays on the page, and only a stored one reaches the others: %o', async (reply, message, kept) => {
  vi.spyOn(camera, 'takeSelfie').mockResolvedValue('data:new');
  const shown = await showPage(BankProfilePage, { bank: { '/api/quandimore/UpdateDocument': reply } });
  await shown.tap('Change Photo');
  await shown.settled();
  expect(shown.asked[0][1]).toEqual({
    Client_Mst_ID: 5,
    Flag: 'P',
    Document_ID: 5,
    Document: 'data:new',
    Documet_MstID: 0,
  });
  expect(shown.element.querySelector('photo-button img')!.getAttribute('src')).toBe('data:new');
  expect([shown.alerts, shown.session.TempImage]).toEqual([[message], kept]);
});

it('a scan is labelled PNG, whatever it is', async () => {
  vi.spyOn(documentScanner, 'scan').mockResolvedValue('data:image/jpeg;base64,AQID');
  const { page, asked } = await showPage(BankProfilePage, { bank: { '/api/quandimore/UpdateDocument': {} } });
  await page['changePicture']();
  expect(asked[0][1]).toMatchObject({ Document: 'data:image/png;base64,AQID' });
});
