import { TestBed } from '@angular/core/testing';
import { describe, expect, it, vi } from 'vitest';
import type { CreditReportData, MobileDetailsReply } from '#contract';
import { Navigation } from '../../../core/navigation/navigation';
import { fill } from '../../../core/testing/form-steps';
import { showPage } from '../../../core/testing/show-page';
import { panVerdict, Verified } from '../identity/doc-replies';
import { replyWith } from '../testing';
import { Applicant, checksOf, NOBODY } from './applicant';
import { CheckCibilPage } from './check-cibil.page';
import { CibilOtpModalPage } from './cibil-otp-modal.page';
import { fromMobile, fromProof } from './prefill';

const BUREAU = '/api/equiFax/getEqifaxData';
const KARZA = '/api/zoopone/karza_Process';
const details: MobileDetailsReply = {
  code: 1,
  msg: 'SUCCESS',
  result: {
    contact: { address: '5 Mill Lane', email_id: 'ira@mail.example' },
    identity: { name: 'Ira K Rao', date_of_birth: '07-03-1985' },
  },
};

it('asks for one field after the other', () => {
  const steps: [Partial<Applicant>, string | undefined][] = [
    [{ Phone_No: '98' }, 'Please enter a Mobile No.'],
    [{ Phone_No: '980' }, 'Please enter a valid Mobile No.'],
    [{ Phone_No: '9800000101' }, 'Please select ID Type.'],
    [{ IDType: 'PAN' }, 'Please Enter a ID value.'],
    [{ IDValue: 'ABCPA0101K' }, 'Please enter a First Name.'],
    [{ FirstName: 'Ir' }, 'Please enter a valid First name.'],
    [{ FirstName: 'Ira', DOB: '31/Feb/1985' }, 'Please enter a DOB.'],
    [{ DOB: '07/Mar/1985' }, 'Please enter a Address line.'],
    [{ Addressline1: 'Goa' }, 'Please select State.'],
    [{ State: 'GA' }, 'Please enter a Pincode.'],
    [{ Postal: '40300' }, 'Please enter a Valid Pincode.'],
    [{ Postal: '403001' }, undefined],
  ];
  const applicant = { ...NOBODY };
  for (const [typed, message] of steps)
    expect(checksOf(Object.assign(applicant, typed), true).find(([, wrong]) => wrong)?.[2]).toBe(message);
});

it('a name of four words leaves the names alone when it comes by OTP, and empties them when it is proven', () => {
  const name = 'Ira K S Rao';
  expect(fromMobile({ ...details, result: { identity: { name, date_of_birth: null } } })).toEqual({});
  const ViewModalData = { verifyIDName: name, verifyIDvalue: 'ABCPA0101K' };
  const proof = { ViewModalData, IDType: 'PAN', IDName: 'PAN', holder: name } as const;
  expect(fromProof(proof)).toMatchObject({ FirstName: '', LastName: '' });
});

describe('the form', () => {
  async function filled(reply: Partial<CreditReportData>) {
    const form = await showPage(CheckCibilPage, {
      bank: { [BUREAU]: reply, [KARZA]: { request_id: '1', result: { sent: true } } },
    });
    vi.spyOn(TestBed.inject(Navigation), 'openModal').mockResolvedValue({ ViewModalData: details } as never);
    const press = (words: string) => form.tap(words).then(form.settled);
    const typed = { 'Mobile Number': '9800000101', 'ID Type': 'abcpa0101k', State: 'GA', Pincode: '403001' };
    const fillIn = async () => {
      for (const [label, text] of Object.entries(typed)) await fill(form, label, text);
      await press('Verify');
    };
    await fillIn();
    return { ...form, press, fillIn };
  }

  it('sends what the OTP has brought, and no e-mail address once the number is another', async () => {
    const form = await filled(replyWith({}));
    const { press, asked, opened } = form;
    await press('NEXT');
    expect(asked.at(-1)?.[1]).toMatchObject({
      MiddleName: 'K',
      DOB: '1985-03-07',
      IDValue: 'ABCPA0101K',
      IDType: 'PAN',
      Email: 'ira@mail.example',
      EmailType: 'PERSONAL',
    });
    expect(opened[0][0]).toBe('CibilDataPage');
    await fill(form, 'Mobile Number', '9800000102');
    await press('NEXT');
    expect(asked.at(-1)?.[1]).toMatchObject({ Phone_No: '9800000102', Email: '', EmailType: '' });
  });

  const closeWith = (result: object) =>
    vi.mocked(TestBed.inject(Navigation).openModal).mockResolvedValue(result as never);
  /** Proves a PAN in this name, as on a phone. */
  async function prove({ page, settled }: Awaited<ReturnType<typeof filled>>, name: string) {
    const reply = { code: 1, msg: 'SUCCESS', apival: 'K', result: { name } };
    const { proof, holder } = panVerdict(reply, { number: 'ABCPN0102K', birthDate: '' }) as Verified;
    closeWith({ ViewModalData: proof, IDType: 'PAN', IDName: 'PAN', holder });
    await page['openKarza']().then(settled);
  }

  it.each([
    ['IRA K RAO', { DOB: '07/Mar/1985', Addressline1: '5 Mill Lane', Email: 'ira@mail.example' }],
    ['Nikhil Joshi', { DOB: '', Addressline1: '', Email: '', EmailType: '' }],
    ['Nikhil', { FirstName: '', DOB: '', Addressline1: '', Email: '', EmailType: '' }],
    ['Nikhil Anand Rao Joshi', { LastName: '', DOB: '', Addressline1: '', Email: '', EmailType: '' }],
  ])("after Ira's OTP a proof of %s leaves %j, and what was typed", async (name, left) => {
    const form = await filled({});
    await prove(form, name);
    expect(form.page['form']()).toMatchObject({ ...left, IDValue: 'ABCPN0102K', State: 'GA', Postal: '403001' });
  });

  it("an OTP in another name drops the proof's number, but not an address that was typed over", async () => {
    const form = await filled({});
    await fill(form, 'Address line', '7 Fort Road');
    await prove(form, 'Nikhil Joshi');
    closeWith({ ViewModalData: { result: { identity: { name: 'Ira Rao' } } } });
    await form.press('Verify');
    expect(form.page['form']()).toMatchObject({ FirstName: 'Ira', IDValue: '', Addressline1: '7 Fort Road' });
  });

  it('a PAN that is typed after CLEAR still goes as a PAN', async () => {
    const { press, fillIn, asked } = await filled(replyWith({}));
    await press('CLEAR');
    await fillIn();
    await press('NEXT');
    expect(asked.at(-1)?.[1]).toMatchObject({ IDType: 'PAN', IDValue: 'ABCPA0101K' });
  });

  it.each<[Partial<CreditReportData>, string]>([
    [{ ...replyWith({}), success: 'false', message: 'Down' }, 'Down'],
    [{ CCRResponse: { CIRReportDataLst: [{ Error: { ErrorDesc: 'Unknown' }, CIRReportData: {} }] } }, 'Unknown'],
    [{ ...replyWith({}), Error: { ErrorCode: 'E1', ErrorDesc: 'Refused' } }, 'Refused'],
    [{ message: 'Nothing', CCRResponse: { CIRReportDataLst: null } }, 'Nothing'],
    [{ msg: 'Only one report a day.' }, 'Only one report a day.'],
    [{ msg: 'SUCCESS' }, 'No record found.'],
  ])('stays when the bureau answers %j', async (reply, message) => {
    const { press, alerts, opened } = await filled(reply);
    await press('NEXT');
    expect([alerts, opened]).toEqual([[message], []]);
  });
});

it.each([
  ['123', {}, 'Please Enter a Valid OTP.', 0],
  ['1234', { 'status-code': 102 }, 'Please Enter a Valid OTP.', 1],
  ['1234', { 'status-code': 102, msg: 'Expired' }, 'Expired', 1],
])('the OTP %s, answered with %j, reads "%s"', async (otp, reply, message, requests) => {
  const modal = await showPage(CibilOtpModalPage, { bank: { [KARZA]: reply }, params: { getMobAuthData: {} } });
  await fill(modal, 'OTP', otp);
  await modal.tap('Submit').then(modal.settled);
  expect([modal.alerts, modal.asked.length]).toEqual([[message], requests]);
});
