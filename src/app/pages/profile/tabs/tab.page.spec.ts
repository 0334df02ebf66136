import { TestBed } from '@angular/core/testing';
import { vi } from 'vitest';
import type { ClientDocumentRow, ClientProfileReply, ClientProfileRow } from '#contract';
import { PageFrameComponent } from '../../../controls/page-frame/page-frame.component';
import { Navigation } from '../../../core/navigation/navigation';
import { BankError, MAYBE_DONE } from '../../../core/server/bank-error';
import { fill, late, press } from '../../../core/testing/form-steps';
import { REFUSING, showPage } from '../../../core/testing/show-page';
import { Pictures } from '../pictures';
import { TabPage } from './tab.page';

beforeEach(() => void vi.spyOn(PageFrameComponent.prototype, 'toTop').mockReturnValue());
afterEach(() => {
  vi.restoreAllMocks();
  vi.unstubAllGlobals();
});

const PICTURE = 'data:image/png;base64,AQID';
const image = { type: 'Buffer' as const, data: [1, 2, 3] };
const proof = (DOC_TYPE: string): ClientDocumentRow => ({
  DOC_TYPE,
  DOCUMENT_MST_ID: 7,
  DOCUMENT_DET_ID: 70,
  DOCUMENT_IMAGE: image,
});
const asha = {
  CLIENT_REQ_DET_ID: 9,
  CUSTOMER_TYPE: 11,
  CLIENT_FNAME: 'Asha',
  CLIENT_LNAME: 'Kulkarni',
  ADDRESS_1: '4 Station Road',
};

interface Stored {
  state?: string;
  row?: ClientProfileRow;
  documents?: ClientDocumentRow[];
  /** Replies to the first requests for the profile. */
  failures?: (Error | Partial<ClientProfileReply>)[];
  saved?: Partial<ClientProfileReply>;
  bank?: NonNullable<Parameters<typeof showPage>[1]>['bank'];
}

async function show({ state = 'Y', row, documents = [], failures = [], saved = { status: 'RNF' }, bank }: Stored = {}) {
  const shown = await showPage(TabPage, {
    login: { approvalflag: state, AGELIMIT: 18 },
    bank: {
      '/auth/local/Search': {
        cursor1: [
          { KEY: '11-I', DESCRIPTION: 'Individual' },
          { KEY: '12-M', DESCRIPTION: 'Firm' },
        ],
      },
      '/auth/local/addClient': ({ opflag }) =>
        opflag === 'V' ? (failures.shift() ?? { cursor1: [{ ...asha, ...row }], cursor2: documents }) : saved,
      '/api/quandimore/UpdateDocument': {},
      ...bank,
    },
  });
  await shown.settled();
  const saves = () =>
    shown.asked.map(([, body]) => body as Record<string, unknown>).filter(({ opflag }) => opflag && opflag !== 'V');
  return { ...shown, saves };
}

it.each([
  ['N', '11-I', 'Personal Bank', ['Next', 'Submit'], ['N']],
  ['N', '12-M', 'Personal Business Bank', ['Next', 'Next', 'Submit'], ['N']],
  ['Y', '11-I', 'Personal', ['Submit'], ['M']],
  ['Y', '12-M', 'Personal Business', ['Next', 'Submit'], ['M']],
  ['R', '12-M', 'Personal Business', [], []],
])('in state %s the type %s has the tabs %s', async (state, type, tabs, steps, opflags) => {
  const shown = await show({ state, documents: [proof('C')] });
  for (const [label, text] of Object.entries({
    'First Name': 'A',
    'Last Name': 'K',
    Address: 'Pune',
    'Customer Type': type,
  }))
    await fill(shown, label, text);
  expect(
    [...shown.element.querySelectorAll('ion-segment-button')].map((tab) => tab.textContent?.trim()).join(' '),
  ).toBe(tabs);
  expect(!!shown.element.querySelector('ion-footer ion-button')).toBe(steps.length > 0);
  for (const step of steps) await press(shown, step);
  expect(shown.saves().map(({ opflag }) => opflag)).toEqual(opflags);
  expect(shown.opened).toEqual(opflags.map(() => ['FirstPage']));
});

it('shows the whole form on a phone that is never idle', async () => {
  vi.stubGlobal('requestIdleCallback', (work: () => void, options?: IdleRequestOptions) =>
    options?.timeout ? setTimeout(work, options.timeout) : 0,
  );
  vi.stubGlobal('cancelIdleCallback', clearTimeout);
  const { element } = await show();
  await vi.waitFor(() => expect([...element.querySelectorAll('ion-input')].at(-1)?.label).toBe('Pincode'), 3000);
});

it('sends back what was stored, numbers and nulls included, and keeps the photo as bytes', async () => {
  const row = {
    AADHAR_NUMBER: 729400100101,
    AREA_NAME: 'Sector 21',
    DATE_OF_BIRTH: '1988-03-04T00:00:00',
    EMAIL_ID: null,
    STATE_CODE: 27,
    TAN_NUMBER: 'PNES00112D',
    BANK_AC_NUMBER: '0030',
    CLIENT_PHOTO: image,
  };
  const shown = await show({ row, documents: [proof('B'), { ...proof('A'), DOCUMENT_IMAGE: null }] });
  await press(shown, 'Submit');
  expect(shown.saves()).toMatchObject([
    {
      client_req_det_id: 9,
      aadhar_number: '729400100101',
      area_name: 'Sector 21',
      date_of_birth: '4/Mar/1988',
      email_id: '',
      state_code: '27',
      tan_number: 'PNES00112D',
      bank_ac_number: '0030',
      Bank_ProofID: 7,
      Bank_Proof: PICTURE,
      address_id: undefined,
      taxable_flag: undefined,
      bank_ac_type: undefined,
      client_photo: PICTURE,
    },
  ]);
  expect(shown.session.loginInfo.CLIENT_PHOTO).toEqual(image);
});

it.each([
  [{ msg: 'Aadhaar in use', status: 'RF' }, 'Aadhaar in use'],
  [{}, `Service unavailable, Please try after sometime. ${MAYBE_DONE}`],
])('only "RNF" counts as stored: %o', async (saved, message) => {
  const shown = await show({ saved });
  await press(shown, 'Submit');
  expect([shown.alerts, shown.opened]).toEqual([[message], []]);
});

it.each([new BankError('No line'), { cursor1: [] }])(
  'a profile that has not come is asked for again, not saved: %o',
  async (failure) => {
    const shown = await show({ failures: [failure], row: { PAN_NUMBER: 'ABCPA0101K' } });
    for (const label of ['First Name', 'Last Name', 'Address']) await fill(shown, label, 'Typed');
    await press(shown, 'Submit');
    expect(shown.saves()).toEqual([]);
    await press(shown, 'Submit');
    expect(shown.saves()).toMatchObject([{ pan_number: 'ABCPA0101K' }]);
  },
);

it('the marker never overwrites a stored proof; a picture replaces it at once', async () => {
  const shown = await show({ documents: [proof('I')] });
  await press(shown, 'upload picture: Address Proof');
  vi.spyOn(TestBed.inject(Navigation), 'openModal').mockResolvedValue({ ID: '23~PAN Card' });
  await press(shown, 'Identity Proof');
  await press(shown, 'Submit');
  expect([shown.alerts, shown.saves()]).toEqual([['Select Address Proof First', 'Identity Proof is Required'], []]);

  vi.spyOn(Pictures.prototype, 'ask').mockResolvedValue('data:taken');
  await press(shown, 'upload picture: Identity Proof');
  expect(shown.asked.at(-1)![1]).toMatchObject({
    Flag: 'A',
    Document_ID: '23',
    Document: 'data:taken',
    Documet_MstID: 70,
  });
  await press(shown, 'Submit');
  expect(shown.saves()).toMatchObject([{ identity_id: '23', identity_proof: 'data:taken' }]);
});

it('no proof is uploaded until the profile has loaded, for only that tells which stored one it replaces', async () => {
  const shown = await show({ documents: [proof('I')], failures: [new BankError('No line')] });
  vi.spyOn(TestBed.inject(Navigation), 'openModal').mockResolvedValue({ ID: '23~PAN Card' });
  vi.spyOn(Pictures.prototype, 'ask').mockResolvedValue('data:taken');
  for (const button of ['Identity Proof', 'upload picture: Identity Proof', 'upload picture: Identity Proof'])
    await press(shown, button);
  const uploads = shown.asked.filter(([path]) => path === '/api/quandimore/UpdateDocument');
  expect(uploads.map(([, request]) => request)).toMatchObject([{ Documet_MstID: 70 }]);
});

it('a marker left on the Business tab is not sent once the client is an individual', async () => {
  const shown = await show({ row: { CUSTOMER_TYPE: 12 }, documents: [proof('C')] });
  vi.spyOn(TestBed.inject(Navigation), 'openModal').mockResolvedValue({ ID: '44~Lease' });
  for (const button of ['Next', 'Business Document Proof', 'Previous']) await press(shown, button);
  await fill(shown, 'Customer Type', '11-I');
  await press(shown, 'Submit');
  expect(shown.saves()).toMatchObject([{ business_id: 7, Business_proof: PICTURE }]);
});

it('an approved business needs its proof', async () => {
  const shown = await show({ row: { CUSTOMER_TYPE: '12', TAXABLE_FLAG: 'N' } });
  await press(shown, 'Next');
  expect(shown.read()).not.toContain('GST Reg. Date');
  await press(shown, 'Submit');
  expect([shown.alerts, shown.saves()]).toEqual([['Business Proof is Required'], []]);
});

it("a new client's photo waits for the request, but its removal is sent at once", async () => {
  const shown = await show({ state: 'N' });
  vi.spyOn(Pictures.prototype, 'ask').mockResolvedValueOnce(PICTURE).mockResolvedValueOnce('');
  await press(shown, 'Change Photo');
  await press(shown, 'Change Photo');
  expect(shown.asked.slice(1)).toMatchObject([['/api/quandimore/UpdateDocument', { Flag: 'P', Document: '' }]]);
  expect(shown.alerts).toEqual(['Image Inserted Successfully']);
  expect(shown.session.loginInfo.CLIENT_PHOTO).toBeNull(); // nor does the menu show one any more
});

it('the corrected pincode counts, though the first is answered last', async () => {
  const first = late<{ cursor1: { DISPLAY_CODE: number }[] }>();
  const second = { cursor1: [{ DISPLAY_CODE: null }, { DISPLAY_CODE: 30 }] };
  const shown = await show({
    row: { CITY_NAME: 'Pune' },
    bank: { '/api/quandimore/GetPinCodeData': ({ PinCode }) => (PinCode === '411030' ? first.reply : second) },
  });
  for (const pincode of ['411030', '40000', '400001']) await fill(shown, 'Pincode', pincode);
  first.give({ cursor1: [{ DISPLAY_CODE: 91 }, { DISPLAY_CODE: 27 }] });
  await shown.settled();
  await press(shown, 'Submit');
  expect(shown.saves()).toMatchObject([
    { pin_code: '400001', country_code: '1', state_code: '30', city_code: '0', city_name: '' },
  ]);
});

const lost = new BankError('Lost', false);
const unknown = new BankError('Unknown pincode');
const goa = { cursor1: [{ DISPLAY_CODE: 1 }, { DISPLAY_CODE: 30 }] };
it.each<[string, (Error | typeof goa)[], string[], string[]]>([
  ['Y', [lost, goa], ['Lost'], ['30']],
  ['Y', [lost, lost], ['Lost', 'Lost'], []],
  ['Y', [unknown, unknown], ['Unknown pincode', 'Unknown pincode'], []],
  ['N', [unknown, unknown], ['Unknown pincode'], ['0']],
  ['N', [lost, lost], ['Lost', 'Lost'], []],
])('in state %s no place is saved that is not that of the pincode: %j', async (state, answers, said, saved) => {
  const shown = await show({ state, bank: { '/api/quandimore/GetPinCodeData': () => answers.shift()! } });
  if (state === 'N') for (const label of ['First Name', 'Last Name', 'Address']) await fill(shown, label, 'Typed');
  await fill(shown, 'Pincode', '403001');
  await press(shown, state === 'N' ? 'Next' : 'Submit');
  if (shown.page['tab']() === 'Bank') await press(shown, 'Submit');
  expect(shown.alerts.slice(0, said.length)).toEqual(said);
  expect(shown.saves().map(({ state_code }) => state_code)).toEqual(saved);
});

it('an emptied pincode leaves nothing of the place that was found for it', async () => {
  const shown = await show({
    row: { PIN_CODE: 411030, STATE_CODE: 27, STATE: 'Maharashtra' },
    bank: { '/api/quandimore/GetPinCodeData': goa },
  });
  for (const pincode of ['403001', '']) await fill(shown, 'Pincode', pincode);
  await press(shown, 'Submit');
  expect(shown.saves()).toMatchObject([{ pin_code: '', state_code: '27', city_code: undefined }]);
});

it('a name is shown only below the GSTIN that it belongs to', async () => {
  const slow = late<{ message: string }>();
  const shown = await show({
    row: { CUSTOMER_TYPE: 12, TAXABLE_FLAG: 'Y' },
    bank: {
      '/api/quandimore/GetGSTData': ({ GSTNumber }) => (GSTNumber.endsWith('Z5') ? { message: 'SHANTI' } : slow.reply),
    },
  });
  await press(shown, 'Next');
  await fill(shown, 'GSTIN', '27abcps0112k1z5');
  expect(shown.read()).toContain('SHANTI');
  for (const gstin of ['27ABCPS0112K1Z6', '27ABCPS0112K1Z']) await fill(shown, 'GSTIN', gstin);
  slow.give({ message: 'OTHER' });
  await shown.settled();
  expect(shown.read()).not.toMatch(/SHANTI|OTHER/);
});

it('a place is searched within the level above, and drops the levels below', async () => {
  const shown = await show({ row: { COUNTRY_CODE: 1, STATE_CODE: 27, DISTRICT_CODE: 521, CITY_CODE: 7030 } });
  const search = vi.spyOn(TestBed.inject(Navigation), 'openModal').mockResolvedValue({ ID: '30~Goa' });
  for (const list of ['STATEMAST', 'TAHMAST'] as const) await shown.page['presentDropdownModal'](list);
  expect(search.mock.calls).toEqual([['MasterSearchModalPage', { input: 'STATEMAST~1' }]]);
  expect(shown.alerts).toEqual(['Select District First']);
  await press(shown, 'Submit');
  expect(shown.saves()).toMatchObject([{ country_code: '1', state_code: '30', city_code: undefined }]);
});

it('takes a refusing row for no profile: "Submit" asks again and saves nothing', async () => {
  const shown = await show({ failures: [REFUSING, REFUSING] });
  await shown.page['savedata']();
  expect(shown.alerts).toEqual(['Core system down', 'Core system down']);
});
