import { TestBed } from '@angular/core/testing';
import { vi } from 'vitest';
import type { BankRegistrationRow, ClientBankDetailsReply, ClientBankDocRow, ClientBankRecord } from '#contract';
import type { OtpProcessRecord } from '../../../controls/overlays/otp-record';
import { Pick } from '../../../controls/pick/pick';
import { Hold } from '../../../core/hold';
import { LoadingService } from '../../../core/loading.service';
import { Navigation } from '../../../core/navigation/navigation';
import { BankError, savingFailure } from '../../../core/server/bank-error';
import { fill, late, press } from '../../../core/testing/form-steps';
import { REFUSING, showPage } from '../../../core/testing/show-page';
import { dialogs } from '../../../device/dialogs';
import { prof3 } from '../built-in-pictures';
import { SetBankDetailsPage } from './set-bank-details.page';
import { SetBbpsAccountPage } from './set-bbps-account.page';

type Bank = NonNullable<Parameters<typeof showPage>[1]>['bank'];

afterEach(() => vi.restoreAllMocks());

/** Catches the record that a page hands to its OTP control. */
function catchOtp(): () => OtpProcessRecord<never> {
  const toggled = vi.spyOn(LoadingService.prototype, 'toggleOTPcontrol').mockReturnValue(false);
  return () => toggled.mock.lastCall![0] as OtpProcessRecord<never>;
}

describe('the bank accounts', () => {
  const A = {
    CLIENT_BANK_MST_ID: 1,
    BANKNAME: 'Bank A',
    BANK_IFSC: 'AAAA0000001',
    BANK_AC_NUMBER: 111,
    BANK_AC_NAME: 'Asha',
    BANK_AC_TYPE: 'SB',
    DEFAULT_FLAG: 'Y',
    CBS_CUSTOMER_ID: 77,
  };
  const B = {
    CLIENT_BANK_MST_ID: 2,
    BANKNAME: 'Bank B',
    BANK_AC_NUMBER: '222',
    DEFAULT_FLAG: 'N',
    BANK_REG_MST_ID: '1',
  };
  const proofOfA: ClientBankDocRow = { ...A, DOCUMENT_MST_ID: 32, DOCUMENT_IMAGE: { type: 'Buffer', data: [1] } };
  const otherBank = { BANK_NAME: 'Other', BANK_REG_MST_ID: '0' };

  async function show(
    data: ClientBankRecord[],
    { KYC_FLAG = 'N', changed = {} as Partial<ClientBankDetailsReply>, bank = {} as Bank } = {},
  ) {
    const otp = catchOtp();
    const shown = await showPage(SetBankDetailsPage, {
      login: { KYC_FLAG },
      bank: {
        '/api/quandimore/ClientBankDetails': ({ Opflag }) => (Opflag === 'V' ? { data } : changed),
        '/api/quandimore/Get_Client_Doc_Details': { cursor1: [] },
        '/auth/local/GetOTP': { Po_Otp_Det_ID: 1, po_OTPExpDur: 3 },
        ...bank,
      },
    });
    await shown.settled();
    vi.spyOn(TestBed.inject(Pick), 'search').mockResolvedValue({ key: 33, name: 'Passbook', IFSCCode: '' });
    return {
      ...shown,
      /** Verifies the OTP and returns the change that was sent. */
      verify: async () => {
        const next = shown.asked.length;
        await shown.page.Callback_Clear(otp());
        await shown.settled();
        return shown.asked[next][1];
      },
      back: async () => {
        shown.element.querySelector<HTMLElement>('ion-footer ion-button')!.click();
        await vi.waitFor(() => expect(shown.read()).toContain('ADD NEW'), 3000);
      },
    };
  }

  it.each([
    ['Y', null, 'N', ['UPDATE']],
    ['N', '0', 'N', ['SET PRIMARY', 'UPDATE', 'REMOVE']],
    ['N', 17, 'N', ['SET PRIMARY', 'REMOVE']],
    ['N', 0, 'Y', ['SET PRIMARY']],
  ])('primary %s at bank %s with KYC %s offers %o', async (DEFAULT_FLAG, BANK_REG_MST_ID, KYC_FLAG, offered) => {
    const shown = await show(
      [
        { ...A, DEFAULT_FLAG, BANK_REG_MST_ID },
        { ...B, DEFAULT_FLAG: 'X' },
      ],
      { KYC_FLAG },
    );
    expect(shown.read().match(/Kavu Linked Bank|Other Bank|Bank B/g)).toEqual([
      BANK_REG_MST_ID === 17 ? 'Kavu Linked Bank' : 'Other Bank',
    ]);
    await press(shown, 'Bank A');
    expect(shown.read().match(/SET PRIMARY|UPDATE|REMOVE/g)).toEqual(offered);
  });

  it('nothing of an account that was open before goes with the next, not even its late proof', async () => {
    const proof = late<{ cursor1: ClientBankDocRow[] }>();
    const shown = await show([A, B], { bank: { '/api/quandimore/Get_Client_Doc_Details': () => proof.reply } });
    await press(shown, 'Bank A');
    await shown.back();
    await press(shown, 'Bank B');
    proof.give({ cursor1: [proofOfA] });
    await shown.settled();
    await press(shown, 'SET PRIMARY');
    expect(shown.read()).toContain('SET PRIMARY'); // not yet: the OTP may be cancelled
    expect(await shown.verify()).toMatchObject({
      Opflag: 'M',
      Client_Bank_Mst_Id: 2,
      Default_Flag: 'Y',
      Bank_Ifsc: '',
      Cbs_Customer_Id: '',
      DocMstID_Bank: null,
      Doc_IMG_Bank: null,
    });
    expect(shown.alerts).toEqual(['Bank Account Updated successfully']);
  });

  it.each([
    ['the chooser', [otherBank, otherBank]],
    ['the only member bank', [{ BANK_NAME: 'Ours', BANK_REG_MST_ID: '17' }]],
  ])('an account added by way of %s starts empty and is not primary', async (_way, cursor1) => {
    const bank = {
      '/api/quandimore/Get_Client_Doc_Details': { cursor1: [proofOfA] },
      '/api/quandimore/Get_KAVUBANK': { cursor1 },
    };
    const shown = await show([A], { changed: { data: [A, B] }, bank });
    vi.spyOn(TestBed.inject(Navigation), 'openModal').mockResolvedValue({ ViewModalData: otherBank });
    await press(shown, 'Bank A');
    await shown.back();
    await press(shown, 'ADD NEW');
    for (const [label, text] of Object.entries({
      'IFSC CODE': 'bhvb0001204',
      'Account Type': 'CA',
      'Account Number': '333',
      'Account Name': 'Asha',
    }))
      await fill(shown, label, text);
    await press(shown, 'Save');
    await press(shown, 'Set bank Proof');
    await press(shown, 'Save');
    expect(await shown.verify()).toMatchObject({
      Opflag: 'N',
      Client_Bank_Mst_Id: '',
      Bank_Ifsc: 'BHVB0001204',
      Default_Flag: 'N',
      Bank_Reg_Mst_Id: 0,
      Cbs_Customer_Id: '',
      DocMstID_Bank: 33,
      Doc_IMG_Bank: prof3,
    });
    expect(shown.alerts).toEqual(['Select Bank Proof', 'Saved successfully']);
  });

  it.each<[number | null, (Error | { msg?: string; cursor1?: object[] })[]]>([
    [null, [{ cursor1: [] }]],
    [null, [{ msg: 'No Record Found' }]],
    [null, [new BankError('Record not Found.'), new BankError('Record not Found.')]],
    [null, [{ msg: 'Not allowed' }, { msg: 'Not allowed' }]],
    [32, [REFUSING, { cursor1: [{ ...proofOfA, DEFAULT_FLAG: 'N' }] }]],
  ])('an account becomes primary with the proof %s, when its details are answered %j', async (proof, answers) => {
    const bank = { '/api/quandimore/Get_Client_Doc_Details': () => answers.shift() } as Bank;
    const shown = await show([{ ...A, DEFAULT_FLAG: 'N' }], { bank });
    for (const button of ['Bank A', 'SET PRIMARY']) await press(shown, button);
    expect(await shown.verify()).toMatchObject({ Default_Flag: 'Y', DocMstID_Bank: proof });
    expect(shown.alerts).toEqual(['Bank Account Updated successfully']);
  });

  it('an account does not become primary after a lost answer, which would wipe its proof', async () => {
    const lost = new BankError('No line', false);
    const answers = [lost, lost, { cursor1: [{ ...proofOfA, DEFAULT_FLAG: 'N' }] }];
    const bank = { '/api/quandimore/Get_Client_Doc_Details': () => answers.shift() } as Bank;
    const shown = await show([{ ...A, DEFAULT_FLAG: 'N' }], { bank });
    for (const button of ['Bank A', 'SET PRIMARY']) await press(shown, button);
    expect([shown.alerts, shown.asked.at(-1)![0]]).toEqual([
      ['No line', 'No line'],
      '/api/quandimore/Get_Client_Doc_Details',
    ]);
    await press(shown, 'SET PRIMARY');
    expect(await shown.verify()).toMatchObject({ Default_Flag: 'Y', DocMstID_Bank: 32 });
  });

  it('an update does not put the marker over the stored proof', async () => {
    const shown = await show([A], { bank: { '/api/quandimore/Get_Client_Doc_Details': { cursor1: [proofOfA] } } });
    for (const button of ['Bank A', 'UPDATE', 'Set bank Proof', 'Save']) await press(shown, button);
    expect(shown.alerts).toEqual(['Bank Proof is Required']);
    expect(shown.asked.map(([path]) => path)).not.toContain('/auth/local/GetOTP');
  });

  it('an update keeps what the list has told, when the details come with empty columns', async () => {
    const cursor1 = [{ ...proofOfA, DEFAULT_FLAG: null, BANK_AC_NUMBER: '' }];
    const shown = await show([A], { bank: { '/api/quandimore/Get_Client_Doc_Details': { cursor1 } } });
    for (const button of ['Bank A', 'UPDATE', 'Save']) await press(shown, button);
    expect(await shown.verify()).toMatchObject({ Default_Flag: 'Y', Bank_Ac_Number: '111' });
  });

  it('leaves no mark on the old primary account when the new list is lost', async () => {
    const answers = [{ data: [A, B] }, {}, new BankError('No line', false)];
    const shown = await show([], { bank: { '/api/quandimore/ClientBankDetails': () => answers.shift()! } });
    for (const button of ['Bank B', 'SET PRIMARY']) await press(shown, button);
    await shown.verify();
    await vi.waitFor(() => expect(shown.read()).not.toContain('SET PRIMARY'), 3000);
    expect(shown.element.querySelector('[aria-label="Primary account"]')).toBeNull();
  });

  it.each([
    [{ data: [] }, 'Saved successfully'],
    [new BankError('No line', false), 'No line'],
  ])('after a change answered with %o the primary mark is where the bank has it', async (answer, told) => {
    const lists = [
      [A, B],
      [
        { ...A, DEFAULT_FLAG: 'N' },
        { ...B, DEFAULT_FLAG: 'Y' },
      ],
    ];
    const shown = await show([], {
      bank: {
        '/api/quandimore/ClientBankDetails': ({ Opflag }) => (Opflag === 'V' ? { data: lists.shift() } : answer),
      },
    });
    for (const button of ['Bank B', 'SET PRIMARY']) await press(shown, button);
    await shown.verify().catch((error: Error) => shown.alerts.push(error.message));
    expect(shown.alerts).toEqual([expect.stringMatching(told)]);
    await vi.waitFor(
      () =>
        expect(shown.element.querySelector('button:has([aria-label="Primary account"])')?.textContent).toContain(
          'Bank B',
        ),
      3000,
    );
  });

  it('a removal that brings no list ends at the first page', async () => {
    const alert = vi.spyOn(dialogs, 'alert').mockReturnValue();
    const shown = await show([A, B]);
    for (const button of ['Bank B', 'REMOVE']) await press(shown, button);
    expect(await shown.verify()).toMatchObject({ Opflag: 'D', Client_Bank_Mst_Id: 2 });
    expect(alert).toHaveBeenCalledWith('Bank Account Deleted successfully,Please Login Again.');
    expect(shown.opened).toEqual([['FirstPage']]);
  });
});

describe('linking an account', () => {
  async function show(approvalflag: string, bank: Bank = {}) {
    const otp = catchOtp();
    vi.spyOn(LoadingService.prototype, 'toggleDTTMpickercontrol').mockImplementation((request) => {
      (request as { callback(page: object): void }).callback({ mydate: '21/Jul/1992' });
      return true;
    });
    const shown = await showPage(SetBbpsAccountPage, {
      login: { approvalflag },
      params: { BankData: { BANK_NAME: 'Ours', BANK_REG_MST_ID: '17', BANK_LOGO: '' } },
      bank: {
        '/api/quandimore/RegOTPProcess': {
          cursor1: [{ RESPONSE_CODE: '00', RESPONSE_MESSAGE: '', RRN_NUMBER: '8', CBS_CUSTOMER_ID: 1 }],
        },
        '/api/quandimore/Customer_Info': { cursor1: [{ CLIENT_FNAME: 'Nikhil' }] },
        '/api/quandimore/Client_Update': {},
        '/auth/local/addClient': { status: 'RNF' },
        ...bank,
      },
    });
    for (const [label, text] of Object.entries({
      'Customer ID': '100102',
      'Account Number': '0030',
      'Mobile Number': '9800000102',
    }))
      await fill(shown, label, text);
    for (const button of ['Date Of Birth', 'Generate OTP']) await press(shown, button);
    const verify = async (OTP_Response: Partial<BankRegistrationRow>) => {
      const result = { ...otp(), pgO: Object.assign(otp().pgO ?? {}, { OTP_Response }) as never };
      // As the OTP control does.
      await TestBed.inject(Hold).saving(shown.page.pageElement, () => shown.page.Callback_Clear(result));
      await shown.settled();
    };
    return { ...shown, verify };
  }

  it.each([
    ['Y', 5, '/api/quandimore/Client_Update', { Mobile_No: 0, Bank_Ac_Number: '0030' }],
    ['R', '9800000101', '/api/quandimore/Client_Update', { Client_Mst_Id: 5 }],
    ['N', '9800000101', '/auth/local/addClient', { opflag: 'N', bank_ac_number: '0030' }],
  ])('state %s asks as client %s and ends in %s', async (state, Client_Mst_Id, path, last) => {
    const shown = await show(state);
    await shown.verify({ CORPORATE_FLAG: 'I', INET_USER_ID: 'NIK', INET_CORP_ID: null });
    const typed = { Cbs_Customer_Id: '100102', Cbs_Customer_Mobno: '9800000102', Inet_User_Id: 'NIK' };
    expect(shown.asked.slice(1)).toMatchObject([
      ['/api/quandimore/Customer_Info', { Client_Mst_Id }],
      [path, { ...typed, ...last }],
    ]);
    expect([shown.alerts, shown.opened]).toEqual([['Bank Linked Success.'], [['FirstPage']]]);
  });

  it.each([
    ['I', '55555'],
    ['C', '200109'],
  ])('of two users, %s goes with the corporate id %s', async (kind, Inet_Corp_Id) => {
    const shown = await show('Y');
    await shown.verify({ CORPORATE_FLAG: 'B', INET_CORP_ID: '200109' });
    await fill(shown, 'Select Account', kind);
    await press(shown, 'Save');
    expect(shown.alerts).toEqual(['Enter User ID']);
    await fill(shown, 'Inet User ID', '55555');
    await press(shown, 'Save');
    expect(shown.asked.at(-1)![1]).toMatchObject({ Inet_Corp_Id, Inet_User_Id: '55555', Inet_Corporate_Flag: kind });
  });

  it('tells why the bank sends no OTP', async () => {
    const row = { RESPONSE_CODE: '01', RESPONSE_MESSAGE: 'No such customer', RRN_NUMBER: '', CBS_CUSTOMER_ID: '' };
    const { alerts } = await show('Y', { '/api/quandimore/RegOTPProcess': { cursor1: [row] } });
    expect(alerts).toEqual(['No such customer']);
  });

  it.each([
    [{ cursor1: [] }, 'No Record Available'],
    [REFUSING, 'Core system down'],
    [new BankError('Lost', false), 'Lost'],
  ])('links nothing when the customer comes as %j, and keeps the form', async (answer, text) => {
    const shown = await show('Y', { '/api/quandimore/Customer_Info': answer });
    expect(await shown.verify({ CORPORATE_FLAG: 'I' }).catch(savingFailure)).toBe(text);
    expect(shown.asked).toHaveLength(2);
    expect(shown.read()).toContain('21/Jul/1992');
  });

  it('calls a refused link no success', async () => {
    const msg = 'This account is linked to another client';
    const shown = await show('Y', { '/api/quandimore/Client_Update': { msg } });
    expect(await shown.verify({ CORPORATE_FLAG: 'I' }).catch(savingFailure)).toBe(msg);
    expect([shown.alerts, shown.opened]).toEqual([[], []]);
  });
});
