import { vi } from 'vitest';
import type { LoginInfoRecord } from '#contract';
import { checksOf, ProfileValues, Tab } from './profile-fields';
import { saveRequest } from './requests';

afterEach(() => vi.useRealTimers());

const asha = { firstname: 'Asha', lastname: 'Kulkarni', address: '4, Station Road' };
const problemOf = (tab: Tab, change: ProfileValues) =>
  checksOf(tab, { ...asha, ...change }, 18).find(([, wrong]) => wrong)?.[2];

it.each<[Tab, ProfileValues, string | undefined]>([
  ['Personal', { firstname: 'A'.repeat(30), pannumber: 'abcde1234f', emailid: ' ', pincode: '' }, undefined],
  ['Personal', { firstname: 'A'.repeat(31), lastname: '' }, 'Maximum 30 characters required in First Name'],
  ['Personal', { middlename: 'S.', lastname: '' }, 'Enter characters only in Middle Name'],
  ['Personal', { lastname: ' '.repeat(31), aadharnumber: '1' }, 'Enter Last Name'],
  ['Personal', { aadharnumber: '12345678901', pannumber: 'A' }, 'Minimum 12 digit required in AAdhar Number'],
  ['Personal', { pannumber: 'ABCD12345F', DOB: 'never' }, 'Pan Number is Invalid ex:(ABCDE1234F)'],
  ['Personal', { DOB: 'never', emailid: 'x' }, 'Age below 18 Years'],
  ['Personal', { emailid: 'asha@mail2.in', address: '' }, 'Email ID is Invalid'],
  ['Personal', { address: 'Flat 4 (rear)', pincode: '4' }, 'Address is Invalid'],
  ['Personal', { pincode: '41103' }, 'Minimum 6 digits required in Pincode'],
  ['Business', { tannumber: 'PNES00112D' }, undefined],
  ['Business', { businessdetail: 'A'.repeat(51) }, 'Maximum 50 characters required in Business Details'],
  ['Bank', { ifsc: '', accountnumber: '12345678' }, undefined],
  ['Bank', { ifsc: 'BHVB000120' }, 'Maximum 11 characters required in IFSE Code'],
])('%s with %o reads %s', (tab, change, message) => {
  expect(problemOf(tab, change)).toBe(message);
});

it.each([
  ['2026-03-07', '07 / Mar / 2008', true],
  ['2026-03-07', '8/Mar/2008', false],
  ['2026-02-28', '29/Feb/2008', false],
  ['2026-03-01', '29/Feb/2008', true],
])('on %s, somebody born on %s is old enough: %s', (today, DOB, passes) => {
  vi.useFakeTimers({ now: new Date(`${today}T00:00:00`) });
  expect(problemOf('Personal', { DOB }) === undefined).toBe(passes);
});

it('a rejected profile would be sent as "U", with today for its GST date and without the proofs that were never set', () => {
  vi.useFakeTimers({ now: new Date(2026, 2, 7) });
  const profile = { values: asha, proofs: { A: {}, I: {}, C: {}, B: {} }, customerTypeID: '11-I', clientphoto: '' };
  const sent = JSON.parse(JSON.stringify(saveRequest({ approvalflag: 'R' } as LoginInfoRecord, profile)));
  expect(sent).toMatchObject({
    opflag: 'U',
    client_name: 'Asha  Kulkarni',
    gst_reg_date: '7/Mar/2026',
    pan_number: '',
  });
  for (const unset of ['address_proof', 'date_of_birth', 'Client_Mst_Id']) expect(sent).not.toHaveProperty(unset);
});
