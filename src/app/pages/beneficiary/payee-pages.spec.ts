import { TestBed } from '@angular/core/testing';
import type { BankRow, BeneficiaryRecord } from '#contract';
import { Navigation } from '../../core/navigation/navigation';
import { BankError } from '../../core/server/bank-error';
import { contacts } from '../../device/contacts';
import { fill } from '../../core/testing/form-steps';
import { REFUSING, showPage } from '../../core/testing/show-page';
import { AddBeneficieryPage } from './add-beneficiery.page';
import { BeneficieryPage } from './beneficiery.page';
import { UpdateBeneficieryPage } from './update-beneficiery.page';

const SAVE = '/api/quandimore/Bene_Save';
const IFSC = '/api/quandimore/GetIFSCFromBank';
const saved = { cursor1: [{ RESPONSE_CODE: '00', RESPONSE_MESSAGE: 'Added' } as BankRow] };
const refused = { cursor1: [{ RESPONSE_CODE: '01', RESPONSE_MESSAGE: 'Not this one' } as BankRow] };
const savesIn = (asked: [path: string, ...unknown[]][]) => asked.filter(([path]) => path === SAVE).length;

describe('adding a payee', () => {
  const filled = {
    mobileNo: '9811100077',
    accountNo: '111',
    typedName: 'Ganesh',
    nickName: 'Plumber',
    IFSC: 'infb0000075',
    relation: { ID: '1338', name: 'Friend' } as object | undefined,
    TransferLimit: '5000.00',
    tpin: '001122',
  };

  /** A form in which everything is right and the account or branch has been looked up. */
  async function showFilled(benePageName: string | undefined, save: object = saved, found = true) {
    const shown = await showPage(AddBeneficieryPage, {
      params: { benePageName },
      bank: {
        [SAVE]: save,
        '/api/quandimore/GetAcList_FromMob': { cursor1: [] },
        [IFSC]: { cursor1: found ? [{ BANK_NAME: 'Indus', BRANCH_NAME: null as never, BRANCH_ADDRESS: '' }] : [] },
        '/api/quandimore/getDetailFromAcc': {
          cursor1: [{ ACCOUNT_NO: '111', ACCOUNT_NAME: 'Ravi', ADDRESS: '', BRANCHNAME: '', PINCODE: '' }],
        },
      },
    });
    const fill = (fields: Partial<typeof filled>) => {
      for (const [field, value] of Object.entries(fields))
        (shown.page as unknown as Record<string, { set(value: unknown): void }>)[field]!.set(value);
    };
    fill(filled);
    await shown.tap(benePageName?.startsWith('Own') ? 'GO' : 'Verify');
    return { ...shown, fill };
  }

  it.each([
    ['Own Beneficiary', { mobileNo: '981110007', nickName: '' }, 'Enter 10 Digit Mobile Number.'],
    ['Own Beneficiery', { accountNo: '112', nickName: '' }, 'Please enter valid account number or mobile number.'],
    ['Other Beneficiary', { typedName: '', nickName: '' }, 'Please enter beneneficiary name'],
    ['Other Beneficiary', { nickName: '', IFSC: '' }, 'Please enter nick name'],
    ['Other Beneficiary', { IFSC: 'INFB000007', tpin: '' }, 'Please enter IFSC Code'],
    ['Own Beneficiary', { relation: undefined, TransferLimit: '' }, 'Please select relation'],
    ['Own Beneficiary', { TransferLimit: '0.00', tpin: '' }, 'Please enter transfer limit.'],
    ['Own Beneficiary', { TransferLimit: '.' }, 'Please enter transfer limit.'],
    ['Own Beneficiary', { tpin: '' }, 'Please enter your TPIN'],
    ['Other Beneficiary', { tpin: '12345', accountNo: '' }, 'Please enter valid 6 digit TPIN .'],
    [undefined, { accountNo: '' }, 'Enter Beneficiary Account No.'],
  ])('under "%s" with %o stops with "%s"', async (caption, change, message) => {
    const { fill, tap, alerts, asked } = await showFilled(caption);
    fill(change);
    await tap('Add');
    expect(alerts).toEqual([message]);
    expect(savesIn(asked)).toBe(0);
  });

  it('drops the account that was chosen by a mobile number when that is corrected', async () => {
    const { page, element, tap, asked, alerts } = await showFilled('Own Beneficiary');
    vi.spyOn(TestBed.inject(Navigation), 'openModal').mockResolvedValue({
      ACCOUNT_NO: '222',
      ACCOUNT_NAME: 'Meena',
    } as never);
    await page['Get_Mobile_Accounts']();
    expect([page['accountNo'](), page['beneneficiaryName']()]).toEqual(['222', 'Meena']);
    const mobile = await element.querySelector('ion-input')!.getInputElement();
    mobile.value = '9811100078';
    mobile.dispatchEvent(new Event('input', { bubbles: true }));
    await tap('Add');
    expect([page['accountNo'](), savesIn(asked)]).toEqual(['', 0]);
    expect(alerts).toEqual(['Please enter valid account number or mobile number.']);
  });

  it.each([
    ['9811100077', new BankError('No record'), ['No  Account Found For This Mobile Number.']],
    ['9811100077', REFUSING, ['No  Account Found For This Mobile Number.']],
    ['9811100077', new BankError('No answer.', false), ['No answer.']],
    ['', new BankError('No record'), []],
  ])('objects to the mobile number "%s" only while it stands there: %s', async (standing, failure, messages) => {
    const { page, alerts } = await showPage(AddBeneficieryPage, {
      params: { benePageName: 'Own Beneficiary' },
      bank: {
        '/api/quandimore/GetAcList_FromMob': () => {
          page['mobileNo'].set(standing);
          return failure;
        },
      },
    });
    page['mobileNo'].set('9811100077');
    await page['Get_Mobile_Accounts']();
    expect(alerts).toEqual(messages);
  });

  it('looks up the number of a contact that is picked while the bank is asked about another', async () => {
    const asked: string[] = [];
    const { page, opened } = await showPage(AddBeneficieryPage, {
      params: { benePageName: 'Own Beneficiary' },
      bank: {
        '/api/quandimore/GetAcList_FromMob': async ({ MobNo }) => {
          asked.push(MobNo);
          if (MobNo === '9811100077') await page['getContact']();
          return { cursor1: [] };
        },
      },
    });
    vi.spyOn(contacts, 'pick').mockResolvedValue({ phones: ['+91 98111 00078'] } as never);
    page['mobileNo'].set('9811100077');
    await page['Get_Mobile_Accounts']();
    expect([asked, opened.length]).toEqual([['9811100077', '9811100078'], 1]);
  });

  it('saves what stood there when Add was tapped, also at a branch without a name', async () => {
    const { page, fill, asked } = await showFilled('Other Beneficiary');
    const adding = page['submit']();
    fill({ accountNo: '1119', TransferLimit: '5000.009', tpin: '00112' });
    await adding;
    const sent = Object.values(asked.find(([path]) => path === SAVE)![1]);
    expect(sent).toEqual(expect.arrayContaining(['111', '5000.00', '001122', 'INFB0000075']));
  });

  it('says why an IFSC could not be looked up, and leaves it in its field', async () => {
    const { page, tap, alerts } = await showPage(AddBeneficieryPage, {
      params: { benePageName: 'Other Beneficiary' },
      bank: { [IFSC]: REFUSING },
    });
    page['IFSC'].set('INFB0000075');
    await tap('Verify');
    expect([alerts, page['IFSC']()]).toEqual([['Core system down'], 'INFB0000075']);
  });

  it('sends nothing for an IFSC that the bank does not know', async () => {
    const { tap, alerts, asked, page } = await showFilled('Other Beneficiary', saved, false);
    expect(alerts).toEqual(['IFSC Code not found, Please contact to your bank.']);
    expect(page['IFSC']()).toBe('');
    await tap('Add');
    expect(savesIn(asked)).toBe(0);
  });

  it.each([
    ['an approval', saved, [], ['TransferModelPage Added'], 'Plumber'],
    ['an approval without words', { cursor1: [{ RESPONSE_CODE: '00' }] }, [], ['TransferModelPage Saved successfully'], 'Plumber'], // prettier-ignore
    ['an approval without a `msg`', { ...saved, msg: undefined }, [], ['TransferModelPage Added'], 'Plumber'],
    ['a refusal of the core banking system', refused, ['Not this one'], [], 'Plumber'],
    ['a reply without a row', {}, ['Please Contact to Administrator.'], [], 'Plumber'],
    ['another refusal', { msg: 'Later' }, ['Later'], [], 'Plumber'],
    ['a payee who is there already', new BankError('Beneficiary Already Present..!!'), ['Beneficiary Already Present..!!'], [], ''], // prettier-ignore
  ])('after %s says so, and clears the form only for another payee', async (_, reply, said, shown, nickName) => {
    const { tap, alerts, opened, page, asked } = await showFilled(undefined, reply);
    await tap('Add');
    expect(savesIn(asked)).toBe(1);
    expect([
      alerts,
      opened.map(([name, params]) => `${String(name)} ${(params as { objotp: string }).objotp}`),
      page['nickName'](),
    ]).toEqual([said, shown, nickName]);
  });
});

const kavita = {
  BENE_MST_ID: 7,
  BENE_NAME: 'Kavita & Sons',
  BENE_NICKNAME: 'Kavita',
  BENE_ACCOUNT_NUMBER: '0012',
  BENE_MOBNO: '9733131334',
  BENE_RELATION: '1338',
  BENE_TYPE_FLAG: 'O',
  IFSC_CODE: 'NRVB0000402',
  BANK_NAME: 'Narmada',
  MAX_TRAN_LIMIT: 25000,
  NEXT_FETCH_ID: 7,
} as BeneficiaryRecord;

describe('changing a payee', () => {
  it.each([
    [{ BENE_MOBNO: '0733131334' }, {}, 'Enter 10 Digit Mobile Number.'],
    [{ BENE_ACCOUNT_NUMBER: '000' }, {}, 'Enter Beneficiary Account No.'],
    [{ IFSC_CODE: '' }, {}, 'Enter IFSC.'],
    [{}, { TransferLimit: '' }, 'Enter Transfer Limit.'],
    [{}, { TransferLimit: 'NaN', tpin: '' }, 'Enter Transfer Limit.'],
    [{}, { tpin: '000000' }, 'Enter TPIN Number.'],
    [{}, { tpin: '12345' }, 'Enter Valid 6 Digit TPIN.'],
    [{ BANK_NAME: '' }, {}, 'Please  Enter Bank Name'],
    [{ BANK_NAME: '', IFSC_CODE: '', BENE_TYPE_FLAG: 'S' }, {}, undefined],
  ])('with %o and %o typed stops with "%s"', async (payee, typed, message) => {
    const params = { AccData: { ...kavita, ...payee } };
    const { page, tap, alerts, asked } = await showPage(UpdateBeneficieryPage, { params, bank: { [SAVE]: saved } });
    for (const [field, value] of Object.entries({ tpin: '001122', ...typed }))
      page[field as 'tpin' | 'TransferLimit'].set(value);
    await tap('Update');
    expect([alerts[0], savesIn(asked)]).toEqual([message, message ? 0 : 1]);
  });

  it('warns once at "Update" of a field that was typed in and not gone on from', async () => {
    const shown = await showPage(UpdateBeneficieryPage, { params: { AccData: kavita } });
    await fill(shown, 'Pincode', '411');
    for (let taps = 0; taps < 2; taps++) await shown.tap('Update').then(shown.settled);
    expect(shown.alerts).toEqual(['Invalid Pincode .', 'Enter TPIN Number.', 'Enter TPIN Number.']);
  });

  it.each([
    ['Beneficiary is Already pending For Approval ...!!', ['back']],
    ['Wrong transaction PIN', []],
  ])('after "%s" leaves the page only when nothing can be changed now', async (text, left) => {
    const bank = { [SAVE]: new BankError(text) };
    const { page, tap, alerts, opened } = await showPage(UpdateBeneficieryPage, { params: { AccData: kavita }, bank });
    page['tpin'].set('001122');
    await tap('Update');
    expect([alerts, opened.flat()]).toEqual([[text], left]);
  });

  it.each([
    ['a lost answer', new BankError('Lost.', false), 1],
    ['a refusal', new BankError('Wrong transaction PIN'), 0],
  ])('after %s has the list read again only if it may have changed', async (_, error, times) => {
    const params = { AccData: kavita, saved: vi.fn() };
    const { page, tap } = await showPage(UpdateBeneficieryPage, { params, bank: { [SAVE]: error } });
    page['tpin'].set('001122');
    await tap('Update');
    expect(params.saved).toHaveBeenCalledTimes(times);
  });
});

describe('the list of payees', () => {
  it('is asked for anew after a payee has been added', async () => {
    const { page, tap, opened, asked } = await showPage(BeneficieryPage, { bank: { '/api/quandimore/Bene_List': {} } });
    await tap('Add New Beneficiary');
    (opened[0]![1] as { saved(): void }).saved();
    page.ionViewWillEnter();
    expect(asked).toHaveLength(2);
  });

  const keys = [17, 230, 199, null];
  const rows = (count: number, BENE_TYPE_FLAG: 'S' | 'O' = 'O') =>
    Array.from({ length: count }, (_, id) => ({
      ...kavita,
      BENE_MST_ID: id,
      BENE_TYPE_FLAG: id ? BENE_TYPE_FLAG : 'O',
      NEXT_FETCH_ID: id in keys ? keys[id]! : 1,
    }));

  it.each([
    [200, 'S', undefined, 1, true],
    [199, 'O', undefined, 199, false],
    [200, 'S', 'Own Beneficiary', 199, false],
    [200, 'O', 'Own Beneficiary', 0, true], // they may all stand on the next page
  ] as const)(
    'of %i, most of them "%s", shows under "%s" %i, with more to come: %s',
    async (count, type, caption, cards, more) => {
      const bank = { '/api/quandimore/Bene_List': { cursor1: rows(count, type) } };
      const { element, tap, asked } = await showPage(BeneficieryPage, { bank, params: { benePageName: caption } });
      expect(element.querySelectorAll('.card')).toHaveLength(cards);
      if (more) await tap('Next');
      else await expect(tap('Next')).rejects.toThrow();
      const pages = asked.map(([, request]) => (request as { Bene_Confirm_Flag: string }).Bene_Confirm_Flag);
      expect(pages).toEqual(more ? ['Y|0', 'Y|230'] : ['Y|0']);
    },
  );
});
