import { afterEach, describe, expect, it, vi } from 'vitest';
import type { DocReply, DocVerifyRequest } from '#contract';
import { pictureOfSize, playCompression } from '../../../controls/capture/testing';
import { BankError } from '../../../core/server/bank-error';
import { fill } from '../../../core/testing/form-steps';
import { showPage } from '../../../core/testing/show-page';
import { documentScanner } from '../../../device/document-scanner';
import { CibilKarzaModalPage } from './cibil-karza-modal.page';
import { ID_KINDS, IdCode } from './id-kinds';

type Reply = Partial<DocReply>;

const sent = { number: 'ABCPA0101K', birthDate: '' };
const noPan = { warning: 'Invalid PAN Photo!' };
const noLicence = { warning: 'Invalid Driving License Photo!' };
const wrongPan = { warning: 'Please Enter Proper PAN !', message: 'Please Enter Proper PAN !' };
const Z = { apival: 'Z', transaction_status: '1' };
const K = { apival: 'K', statusCode: '101', request_id: 'r' };
const whole = (reply: Reply) => ({ code: 1, msg: 'SUCCESS', ...reply }) as DocReply<never>;

it.each<[IdCode, Reply, unknown]>([
  ['PAN', { ...Z, id_type: 'PAN', result: [{ card_info: { card_no: sent.number } }] }, { read: sent }],
  ['PAN', { ...Z, id_type: 'PAN', result: { card_info: { card_no: sent.number } } as never }, { read: sent }],
  ['PAN', { ...Z, id_type: 'VOTERID', result: [{ card_info: { card_no: 'X' } }] }, noPan],
  ['PAN', { ...Z, id_type: 'PAN', result: null }, noPan],
  ['PAN', { ...K, result: [{ type: 'Pan', details: { panNo: { value: sent.number } } }] }, { read: sent }],
  ['PAN', { ...K, statusCode: 102, result: [{ type: 'Pan' }] }, noPan],
  ['PAN', { ...K, statusCode: 102, msg: 'Blurred', result: [{ type: 'Pan' }] }, { warning: 'Blurred' }],
  ['PAN', {}, noPan],
  [
    'DRIVINGLICENSE',
    { ...Z, result: [{ card_info: { card_id: 'MH1', dob: '1/2/1990' } }] },
    { read: { number: 'MH1', birthDate: '1/2/1990' } },
  ],
  ['DRIVINGLICENSE', { ...Z, transaction_status: 0 }, noLicence],
  ['DRIVINGLICENSE', { ...K, result: [{ type: 'DL Front' }] }, 'type'],
  ['DRIVINGLICENSE', { ...K, result: [{ type: 'Pan' }] }, { ...noLicence, message: 'Invalid Driving License Photo!.' }],
  ['DRIVINGLICENSE', { ...K, result: [] }, noLicence],
])('the reading of a %s, answered with %j', (code, reply, outcome) => {
  expect(ID_KINDS[code].reading(whole(reply))).toEqual(outcome);
});

const holder = {
  name: 'Ira Rao',
  dlNumber: 'MH12 2010 1',
  address: [{ completeAddress: 'Pune', state: 'MH', pin: 411005 }],
};

it.each<[IdCode, Reply, object]>([
  [
    'PAN',
    { ...Z, data: [{ first_name: 'Ira', middle_name: null, last_name: 'Rao' }] },
    { proof: { verifyIDName: 'Ira Rao' } },
  ],
  ['PAN', { ...Z, data: [{ pan_status: 'INVALID' }] }, wrongPan],
  ['PAN', { ...Z, data: { pan_status: 'INVALID' } as never }, wrongPan],
  ['PAN', { ...Z, data: null }, wrongPan],
  ['PAN', { ...K, result: { name: 'Ira Rao' } }, { proof: { verifyIDName: 'Ira Rao', verifyIDvalue: sent.number } }],
  ['PAN', { ...K, result: { name: ' ' } }, wrongPan],
  [
    'DRIVINGLICENSE',
    { ...K, result: holder },
    { proof: { objDrivingData: { Address: 'PuneMH', DOB: '', License: 'MH1220101', Pincode: '411005' } } },
  ],
  [
    'DRIVINGLICENSE',
    { ...Z, statusCode: 101, response_code: 110 },
    { message: 'Please Enter Proper Driving License!' },
  ],
  ['DRIVINGLICENSE', { statusCode: 101 }, { message: 'Enter proper credentials!' }],
  ['VOTEDID', K, { message: 'Please use your PAN or Driving License for the credit report.' }],
])('the verification of a %s, answered with %j', (code, reply, outcome) => {
  expect(ID_KINDS[code].verdict(whole(reply), sent)).toMatchObject(outcome);
});

describe('the identity proof', () => {
  afterEach(() => {
    vi.restoreAllMocks();
    vi.unstubAllGlobals();
  });

  async function opened(
    verify: (request: DocVerifyRequest) => Reply | Promise<Reply> = () => ({}),
    size = 20,
    reading: Reply | Error = new BankError('No answer'),
  ) {
    playCompression(120);
    vi.spyOn(documentScanner, 'scan').mockResolvedValue(pictureOfSize(size));
    const modal = await showPage(CibilKarzaModalPage, {
      bank: {
        '/api/zoopone/Doc_Process': (request) => ('fileB64' in request ? reading : verify(request)),
      },
    });
    const press = async (...buttons: string[]) => {
      for (const words of buttons) await modal.tap(words).then(modal.settled);
    };
    const type = (label: string, text: string) => fill(modal, label, text);
    return { ...modal, press, type };
  }

  it('sends no picture that stays too large', async () => {
    const { press, alerts, asked } = await opened(undefined, 300);
    await press('Attach Image', 'Verify');
    expect([alerts, asked]).toEqual([['Maximum image size 100 kb.', 'Please Capture or Select PAN image'], []]);
  });

  it('asks for the side that is chosen', async () => {
    const { press, type, alerts, element } = await opened();
    await type('ID Type', 'AADHAR');
    await press('Attach Image');
    element
      .querySelector('ion-radio-group')
      ?.dispatchEvent(new CustomEvent('ionChange', { detail: { value: 'back' } }));
    await press('Verify');
    expect(alerts).toEqual(['Please Capture or Select Back AADHAR image']);
  });

  it('says which documents serve at the first "Verify" of another, and asks nobody', async () => {
    const { press, type, alerts, asked } = await opened();
    await type('ID Type', 'VOTEDID');
    await press('Verify');
    expect([alerts, asked]).toEqual([['Please use your PAN or Driving License for the credit report.'], []]);
  });

  it('a licence that is read but not verified can be typed', async () => {
    const reading = { ...Z, result: [{ card_info: { card_id: 'MH12 misread' } }] };
    const { press, type, alerts, element } = await opened(() => ({ ...Z, response_code: 110 }), 20, reading);
    await type('ID Type', 'DRIVINGLICENSE');
    await press('Attach Image', 'Verify', 'Click here');
    expect(alerts).toEqual(['Please Enter Proper Driving License!']);
    expect(element.querySelector('ion-input')?.label).toBe('Driving License');
  });

  it.each([
    ['AADHAR', 'Aadhaar Number ', { Z_Method: '', K_Method: '', FileNo: '' }],
    ['PASSPORTID', 'Passport', { Z_Method: 'Verify_Passport', FileNo: '1234567' }],
  ])('a %s is asked for, and hands nothing back', async (code, label, request) => {
    const { press, type, alerts, asked, read } = await opened(() => K);
    await type('ID Type', code);
    await press('Attach Image', 'Verify', 'Click here');
    await type(label, '1234567');
    await press('Verify');
    expect(asked.at(-1)?.[1]).toMatchObject(request);
    expect(alerts.at(-1)).toBe('Please use your PAN or Driving License for the credit report.');
    expect(read()).not.toContain('Procced');
  });

  it('never shows the name of one PAN with another', async () => {
    let answer: (reply: Reply) => void = () => undefined;
    const { press, type, read, page, settled } = await opened(() => new Promise((resolve) => (answer = resolve)));
    const close = vi.spyOn(page, 'close').mockReturnValue();
    const verified = (name: string) => Promise.resolve(answer({ ...K, result: { name } })).then(settled);
    await press('Attach Image', 'Verify', 'Click here');

    await type('PAN Number', 'abcpa0101k');
    await press('Verify');
    await verified('Asha Kulkarni');
    expect(read()).toContain('Asha Kulkarni');
    await type('PAN Number', 'abcpn0102k');
    await press('Verify');
    await type('PAN Number', 'abcpr0113k');
    await verified('Nikhil Joshi');
    expect(read()).not.toMatch(/Asha|Nikhil|Procced/);

    await press('Verify');
    await verified('Rohan Mehta');
    await press('Procced');
    const ViewModalData = { verifyIDName: 'Rohan Mehta', verifyIDvalue: 'ABCPR0113K' };
    expect(close).toHaveBeenCalledWith({ ViewModalData, IDType: 'PAN', IDName: 'PAN', holder: 'Rohan Mehta' });
  });
});
