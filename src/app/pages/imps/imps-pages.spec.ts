/*
 * Exercises the IMPS pages as a customer would, against canned answers of the bank. Most tests
 * render a page with show(), set its form signals with fill(), press buttons by their words and
 * compare the alerts, the requests and the debit that was started. Where the debit itself is not
 * the subject, watchDebits() replaces its start, so no outcome comes back by itself. Private
 * members of the pages are reached by bracket notation.
 */
import { Type, WritableSignal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import type { AccountRecord, IfscBranchRecord, MmidAccountRow } from '#contract';
import { Debits } from '../../controls/debit/debits';
import { Pick } from '../../controls/pick/pick';
import { Navigation } from '../../core/navigation/navigation';
import { BankError } from '../../core/server/bank-error';
import { showPage } from '../../core/testing/show-page';
import { dialogs } from '../../device/dialogs';
import { scanner } from '../../device/scanner';
import { CompositePayPage } from './composite-pay.page';
import { CompositeUpiPage } from './composite-upi.page';
import { ImpsEntryPage } from './imps-entry.page';
import { ImpsP2pPage } from './imps-p2p.page';
import { MmidGenerationPage } from './mmid-generation.page';
import { QuickPayPage } from './quick-pay.page';
import { readUpiText } from './upi-text';

/**
 * Derived from showPage, so it follows that function when its options change.
 */
type Circumstances = NonNullable<Parameters<typeof showPage>[1]>;

/**
 * The balance of 900 is what the amount of 901 below exceeds, and the mobile number is the one
 * that the MMID requests must carry. The cast lets one partial row serve both lists.
 */
const account = (ACCOUNT_NUMBER: string) =>
  ({ ACCOUNT_NUMBER, AVAIL_BAL: 900, MOBILE_NO: '9800000101' }) as AccountRecord & MmidAccountRow;
const accounts = { cursor1: [account('11'), account('22')] };
const branch = (BANK_NAME: string) => ({ cursor1: [{ BANK_NAME, BRANCH_NAME: 'Camp' } as IfscBranchRecord] });

/**
 * The answers are taken out of the other options so that a test can replace one path and keep the
 * remaining defaults.
 */
async function show<P>(page: Type<P>, { bank, ...more }: Circumstances = {}) {
  const shown = await showPage(page, {
    ...more,
    bank: {
      '/api/quandimore/Get_Account': accounts,
      '/api/quandimore/Get_MMIDAcc': accounts,
      '/api/quandimore/Get_Tran_Limit': {},
      '/api/quandimore/GetCharges_Slab': {},
      '/api/quandimore/GetIFSCFromBank': branch('Deccan'),
      ...bank,
    },
  });
  await shown.settled();
  // A tap starts asynchronous work, so the page is given time to settle before anything is
  // compared.
  const press = async (words: string) => {
    await shown.tap(words);
    await shown.settled();
  };
  return { ...shown, press };
}

/**
 * Sets the signals directly, past the input fields and their filters, so the checks of the form
 * itself are what is tested. A name that the form lacks throws.
 */
function fill(form: object, fields: Record<string, unknown>): void {
  for (const [name, value] of Object.entries(fields))
    (form as Record<string, WritableSignal<unknown>>)[name].set(value);
}

/**
 * Called after show(), because TestBed can no longer be configured once something has been
 * injected from it.
 */
const watchDebits = () => vi.spyOn(TestBed.inject(Debits), 'start').mockResolvedValue(false);

// The dialogs and the scanner are shared objects; a spy left on them would answer in the next test
// too.
afterEach(() => vi.restoreAllMocks());

describe('IMPS to a saved payee', () => {
  // A message of undefined means that the form passes and moves on to the confirmation. That is
  // the case for 901 on the composite page, which does not check the balance.
  it.each([
    ['more than the balance', ImpsEntryPage, { amount: '901' }, 'Insufficient Balance for Transfer.'],
    ['more than the balance, on the composite page', CompositePayPage, { amount: '901' }, undefined],
    ['no remark', ImpsEntryPage, { remark: '' }, 'Please enter remark'],
    ['a blank remark, on the composite page', CompositePayPage, { remark: '  ' }, 'Enter Remark.'],
    [
      'a payee whose number is all zeros',
      ImpsEntryPage,
      { payee: { ToAccountNumber: '000' } },
      'Select Credit Account Number.',
    ],
  ])('checks the form: %s', async (_, kind, change, message) => {
    const { page, alerts } = await show<ImpsEntryPage | CompositePayPage>(kind);
    // Both pages hold their steps in a private field of this name, so one cast serves either.
    const steps = (page as ImpsEntryPage)['steps'];
    // The change comes last and replaces one field of an otherwise valid form, so the message can
    // be due to that field alone.
    fill(steps, { account: account('11'), payee: { ToAccountNumber: '602' }, amount: '5', remark: 'Rent', ...change });
    await steps.proceedToConfirm();
    // Compares both halves at once: a message must go with staying on the step, and no message
    // with reaching ConfirmtransferData.
    expect([alerts[0], steps.step() === 'ConfirmtransferData']).toEqual([message, !message]);
  });

  // SOLVANE is not in the list of banks without quick pay and gets the choice; BREXLO is, and
  // lands in the steps at once.
  it.each([
    ['SOLVANE', 'With Beneficiary'],
    ['BREXLO', 'Transfer from'],
  ])('through the sponsor of the bank %s begins with "%s"', async (BANKCODE, words) => {
    const { page, read, settled } = await show(CompositePayPage, { api: { BANKCODE } as object });
    page.ionViewWillEnter();
    await settled();
    expect(read()).toContain(words);
  });
});

describe('quick pay', () => {
  // Gives a form that is ready to submit, so that a test needs to change only what it is about.
  async function showFilled(KEY: string, prePagebankFlag: string, bank?: Circumstances['bank']) {
    const shown = await show(QuickPayPage, { params: { KEY, prePagebankFlag }, bank });
    const form = shown.page['form'];
    fill(form, {
      accountHolder: 'Ravi',
      Bene_AccountNumber: '602',
      Bene_Nickname: 'R',
      amount: '5',
      remark: 'Tea',
      pin: '001122',
    });
    // A payee at the customer's own bank needs no IFSC. For the others the branch must have been
    // looked up before a submit can go through. The code is typed in small letters here and
    // expected in capitals in the debit.
    if (!form.ownBank()) {
      form.ifsc.set('dcmb0000012');
      await shown.press('Verify');
    }
    return { ...shown, form, start: watchDebits() };
  }

  // The mode of the debit and the flag for the charges can differ: IMPSR debits as QUICK_IMPSR but
  // asks for charges as QUICK_OTH.
  it.each([
    ['OTHER', 'Other', 'QUICK_SAME', 'QUICK_SAME', 'Quick_Other', ''],
    ['NEFT', 'Neft', 'QUICK_OTH', 'QUICK_OTH', 'Quick_Neft', 'DCMB0000012'],
    ['IMPSR', 'compositePay', 'QUICK_IMPSR', 'QUICK_OTH', 'Quick_comPay', 'DCMB0000012'],
  ])('opened with %s and %s debits as %s', async (KEY, opener, Tran_Mode, Charges_Flag, pageName, Bene_IFSC) => {
    const { page, press, start, asked, opened, form } = await showFilled(KEY, opener);
    await press('Charges');
    expect(asked.at(-1)![1]).toMatchObject({ Charges_Flag });
    await press('Submit');
    const [, , pgO, options] = start.mock.calls[0];
    expect(pgO).toMatchObject({ Tran_Mode, Bene_TransCode: KEY, Bene_IFSC, Account_No: '11', TranPswd: '001122' });
    // Only the composite way hands the debit a plan, since only it has an order for the sponsor
    // bank.
    expect(!!options?.plan).toBe(KEY === 'IMPSR');
    // The replaced start does not call back, so the outcome is delivered by hand. Having no close
    // flag, it counts as a finished debit.
    await page.Callback_Clear({ pgO } as never);
    expect(opened).toMatchObject([['TranViewDetailPage', { previousPageData: { pageName } }]]);
    expect([form.account(), form.pin(), form.branch()]).toEqual([undefined, '', undefined]);
  });

  // The rows with two faults show the order of the checks: the holder's name comes before the
  // account number, and the nickname before the IFSC. DCMB000001 fails with ten characters;
  // DCMB-000012 has eleven but contains a hyphen.
  it.each([
    [{ accountHolder: ' ', Bene_AccountNumber: '' }, 'Select Account Holder Name.'],
    [{ Bene_AccountNumber: '0000' }, 'Enter Bene Account Number.'],
    [{ Bene_Nickname: '', ifsc: '' }, 'Enter Bene Account Name.'],
    [{ ifsc: 'DCMB000001' }, 'Please Enter Valid IFSC Code'],
    [{ ifsc: 'DCMB-000012' }, ' IFSC Number invalid.'],
    [{ amount: '.' }, 'Amount Must Be Greater Than Zero.'],
    [{ pin: '' }, 'Enter Tpin.'],
  ])('with %o stops with "%s"', async (change, message) => {
    const { form, press, alerts, start } = await showFilled('NEFT', 'Neft');
    fill(form, change);
    await press('Submit');
    expect([alerts, start.mock.calls]).toEqual([[message], []]);
  });

  it('pays only to an IFSC whose own branch the customer has seen', async () => {
    // The exclamation mark is needed because the compiler cannot see that the promise assigns the
    // function at once.
    let answerLate!: () => void;
    const late = new Promise<void>((resolve) => (answerLate = resolve));
    // The first code is answered only when the test says so, and then without a branch. Any other
    // code gets a bank named after its first four letters, which shows whose branch was used.
    const { form, press, start, settled } = await showFilled('NEFT', 'Neft', {
      '/api/quandimore/GetIFSCFromBank': ({ IFSC }) =>
        IFSC === 'KNKS0000003' ? late.then(() => ({})) : branch(IFSC.slice(0, 4)),
    });
    for (const code of ['KNKS0000003', 'BHVB0001204']) {
      form.ifsc.set(code);
      await press('Submit');
    }
    // Neither press may debit: the first still waits for its branch, and the second brings up a
    // branch that the customer has not seen before.
    expect(start).not.toHaveBeenCalled();
    // The answer for the old code arrives after the one for the new code. It must not displace the
    // branch of BHVB, which the third press then pays to.
    answerLate();
    await settled();
    await press('Submit');
    expect(start.mock.calls[0][2]).toMatchObject({ Bene_IFSC: 'BHVB0001204', Bank_Name: 'BHVB', Location: 'Camp' });
  });

  it('leaves the form as it was confirmed, whatever the second look-up of the IFSC brings', async () => {
    // The first answer serves Verify in showFilled, the second the look-up on submitting. The
    // empty list at the end proves that both were fetched, and Deccan that the second, which has
    // no branch, changed nothing.
    const answers = [branch('Deccan'), {}];
    const { press, form, alerts, settled } = await showFilled('NEFT', 'Neft', {
      '/api/quandimore/GetIFSCFromBank': () => answers.shift()!,
    });
    await press('Submit');
    await settled();
    expect([answers, alerts, form.branch()?.BANK_NAME]).toEqual([[], [], 'Deccan']);
  });

  // A new mobile number drops both the account and the name, while a new account number keeps what
  // was typed, 34, and drops just the name.
  it.each([
    ['Mobile', '981110007', { Bene_Account: '', Bene_Name: '' }],
    ['Account Number', '34', { Bene_Account: '34', Bene_Name: '' }],
  ])('drops the payee that the bank has filled in when "%s" changes', async (changed, text, left) => {
    const { form, element, settled } = await showFilled('OTHER', 'Other', {
      '/api/quandimore/GetAcList_FromMob': { msg: '' },
    });
    // Stands for the customer picking an account from the list. The number 33 must come out as
    // text in the payment.
    vi.spyOn(TestBed.inject(Navigation), 'openModal').mockResolvedValue({
      ACCOUNT_NO: 33,
      ACCOUNT_NAME: 'Meena',
    } as never);
    // Ionic fields report typing by ionInput; the Enter key then finishes the field as a customer
    // would.
    const type = async (label: string, value: string) => {
      const field = [...element.querySelectorAll('ion-input')].find((input) => input.label === label)!;
      Object.assign(field, { value }).dispatchEvent(new Event('ionInput'));
      field.dispatchEvent(new KeyboardEvent('keydown', { key: 'Enter' }));
      await settled();
    };
    await type('Mobile', '9811100077');
    expect(form.payment()).toMatchObject({ Bene_Account: '33', Bene_Name: 'Meena' });
    // The changed mobile number has nine digits. Had it led to another look-up, the same mocked
    // choice would have put Meena back.
    await type(changed, text);
    expect(form.payment()).toMatchObject(left);
  });
});

describe('Scan & Pay', () => {
  // The values are the address, the amount and the remark, in that order. Spaces around the text
  // do no harm, and %20 in the remark stays encoded. An address that is not the first parameter
  // after "pay?" comes out empty, and a scheme in capitals gives no result at all.
  it.each([
    [' upi://pay?pa=a@b&pn=A&am=12.5&tn=Tea%20time ', ['a@b', '12.5', 'Tea%20time']],
    ['upi://pay?pn=A&pa=a@b&am=5', ['', '5', '']],
    ['upi://pay?pa=a@b=c&am=5&tn=Tea', ['a@b', '', '']],
    ['upi://pa=a@b&pn=A&am=5&tn', ['', '5', '']],
    ['UPI://pay?pa=a@b', undefined],
  ])('reads "%s" as %o', (text, values) => {
    const code = readUpiText(text);
    // The comparison relies on the order of the fields in the object; undefined passes through as
    // it is.
    expect(code && Object.values(code)).toEqual(values);
  });

  // The third value is the amount left in the form, by default the scanned one. 100000 is still
  // allowed and 100000.50 is not; 100.500 is shortened to 100.50, whereas 100.999 is emptied and
  // asked for again.
  it.each([
    ['100000', []],
    ['100000.50', ['Amount not exceed  100000']],
    ['1,000', ['Amount Must Be Greater Than Zero.']],
    ['1e3', ['Amount Must Be Greater Than Zero.']],
    ['100.500', [], '100.50'],
    ['100.999', ['Please enter Amount.'], ''],
  ])('opened to scan, answers a scanned amount of %s with %o', async (amount, said, sent = amount) => {
    vi.spyOn(scanner, 'scan').mockResolvedValue(`upi://pay?pa=a@b&pn=A&am=${amount}&tn=Tea`);
    const { page, press, alerts, asked } = await show(CompositeUpiPage, { params: { directScan: 'Y' } });
    const start = watchDebits();
    page['form'].pin.set('001122');
    await press('Submit');
    // One message must mean no debit and no message exactly one, hence the subtraction.
    expect([alerts, start.mock.calls.length]).toEqual([said, 1 - said.length]);
    expect(page['form'].payment().Tran_Amount).toBe(sent);
    expect(asked[0][1]).toMatchObject({ AcKeyword: 'FRAC', Account_No: 'FRAC' });
  });

  // The space after the address is cut off before paying, and an address of nothing but spaces
  // counts as missing. In that case there is no call to read from, so the result is undefined.
  it.each([
    ['kulkarni.asha@okaxis ', 'kulkarni.asha@okaxis', []],
    ['  ', undefined, ['Please enter VPA.']],
  ])('for the typed address "%s" pays %j', async (typed, paid, said) => {
    const { page, press, alerts } = await show(CompositeUpiPage);
    const start = watchDebits();
    fill(page['form'], { txtVPA: typed, amount: '80', remark: 'Tea', pin: '001122' });
    await press('Submit');
    expect([(start.mock.calls[0]?.[2] as { Bene_Nickname?: string })?.Bene_Nickname, alerts]).toEqual([paid, said]);
  });

  it('has room for the highest amount with the decimals that the page adds', async () => {
    const { element } = await show(CompositeUpiPage);
    // Nine characters, so the highest amount still fits once ".00" has been added.
    expect(element.querySelector<HTMLIonInputElement>('amount-field ion-input')?.maxlength).toBe('100000.00'.length);
  });

  it('keeps the chosen account, and locks the address only while it is a scanned one', async () => {
    const { page, press } = await show(CompositeUpiPage);
    const form = page['form'];
    // The first code has no address and must leave the field open; the second has one and locks
    // it.
    vi.spyOn(scanner, 'scan').mockResolvedValueOnce('upi://pay?pn=A').mockResolvedValueOnce('upi://pay?pa=a@b');
    form.account.set(account('22'));
    const states = [];
    // Going back to typing keeps the scanned address locked. Clear removes the lock and the
    // account, which then reads "undefined" in the text.
    for (const button of ['Scan & Pay', 'Scan & Pay', 'Using VPA', 'Clear']) {
      await press(button);
      states.push(`${form.account()?.ACCOUNT_NUMBER} ${form.isReadOnly()}`);
    }
    expect(states).toEqual(['22 false', '22 true', '22 true', 'undefined false']);
  });
});

describe('IMPS to a mobile number', () => {
  // A reply that arrives normally but refuses the payment in its row, as opposed to a BankError,
  // which is thrown.
  const declined = { cursor1: [{ RESPONSE_CODE: '01', RESPONSE_MESSAGE: 'Wrong MMID', RRN_NUMBER: '' }] };

  // The first three stop at the form, as their message is not the bank's. An MMID of "1" and a
  // blank remark pass the form and are refused by the bank, with the PIN kept; the BankError in
  // the last row empties it.
  it.each([
    [{ mobno: '980000010' }, declined, 'Enter Mobile Number.', '001122'],
    [{ mmidvalue: '0000000' }, declined, 'Enter MMID.', '001122'],
    [{ remark: 'a-b' }, declined, 'Special characters not allowed.', '001122'],
    [{ mmidvalue: '1', remark: ' ' }, declined, 'Wrong MMID', '001122'],
    [{}, new BankError('Wrong PIN'), 'Wrong PIN', ''],
  ])('with %o and the reply %o says "%s"', async (change, reply, message, pin) => {
    // Without a yes the submit would end before the debit.
    vi.spyOn(dialogs, 'confirm').mockReturnValue(true);
    // The debit is not replaced here, so the reply travels through the real one up to the alert.
    const { page, press, alerts } = await show(ImpsP2pPage, { bank: { '/api/quandimore/GetTranOTPRequest': reply } });
    fill(page['form'], {
      mobno: '9800000103',
      mmidvalue: '9100103',
      amount: '500',
      remark: 'Tea',
      pin: '001122',
      ...change,
    });
    await press('Submit');
    expect([alerts, page['form'].pin()]).toEqual([[message], pin]);
  });
});

describe('the MMID', () => {
  // All three tabs call the same path; Generation_Flag tells the bank what is wanted.
  const GENERATE = '/api/quandimore/Get_GenerateMMID';

  // An answer without rows is a success for Create. A single MMID is announced in an alert whether
  // it comes as a number or as text, but two of them bring no alert.
  it.each([
    ['Create', [], ['MMID Create successfully.']],
    ['Delete', [{ RESPONSE_CODE: '25', RESPONSE_MESSAGE: 'There is none.' }], ['There is none.']],
    ['View', [{ MMID: 9100101 }], ['Your MMID is = 9100101']],
    ['View', [{ MMID: '1' }, { MMID: '2' }], []],
  ] as const)('%s answered with %o says %o', async (tab, rows, said) => {
    vi.spyOn(dialogs, 'confirm').mockReturnValue(true);
    // Copied, because the rows of a constant table are read-only.
    const bank = { [GENERATE]: { cursor1: [...rows] } };
    const { page, press, settled, alerts, asked } = await show(MmidGenerationPage, {
      bank,
      login: { CORPORATE_FLAG: 'C' },
    });
    // The tab is opened first; the button pressed afterwards bears the same word.
    page['Open'](tab);
    await settled();
    await press(tab);
    expect(alerts).toEqual(said);
    const Generation_Flag = { Create: 'N', Delete: 'C', View: 'V' }[tab];
    expect(asked.at(-1)).toMatchObject([GENERATE, { Generation_Flag, CORPORATE_FLAG: 'I', Mobile_No: '9800000101' }]);
  });

  it('of one account is never shown beside another', async () => {
    const { page, press, settled, read } = await show(MmidGenerationPage, {
      bank: { [GENERATE]: { cursor1: [{ MMID: '9100101' }] } },
    });
    page['Open']('View');
    await settled();
    await press('View');
    expect(read()).toContain('9100101');
    // Picks another account in place of the customer. The MMID on the screen belongs to the
    // previous one, so it has to disappear with the change, before any new request.
    vi.spyOn(TestBed.inject(Pick), 'mmidAccount').mockResolvedValue(account('22'));
    await page['fromAccountChange']();
    await settled();
    expect(read()).not.toContain('9100101');
  });
});
