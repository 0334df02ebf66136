import { TestBed } from '@angular/core/testing';
import type { CkycStatusRecord, KycImageRequest, KycOcrReply, Path, ProfileRecord, ReplyOf } from '#contract';
import { pictureOfSize, playCompression } from '../../../controls/capture/testing';
import { Navigation, Stacks } from '../../../core/navigation/navigation';
import { BankError, MAYBE_DONE } from '../../../core/server/bank-error';
import { showPage } from '../../../core/testing/show-page';
import { dialogs } from '../../../device/dialogs';
import { documentScanner } from '../../../device/document-scanner';
import { CustomerKycPagenewPage } from './customer-kyc-pagenew.page';
import { detailChecks, documentChecks } from './kyc-checks';
import { DOCUMENT_TYPES, PEOPLE } from './kyc-form';

const KYC = '/api/quandimore/GetKyc';
const UPLOAD = '/api/quandimore/UpdateImage';
const READ = '/api/zoopone/karza_Process';
type Bank = NonNullable<NonNullable<Parameters<typeof showPage>[1]>['bank']>;
type Reply<P extends Path> = Partial<ReplyOf<P>> | Error;

const due: CkycStatusRecord = {
  KYC_COMPLETE_DATE: '2021-03-05',
  ...Object.fromEntries(
    ['MAIDEN', 'FATH_SPOU', 'MOTHER'].flatMap((whose) => [
      [`CUST_${whose}_PREF`, 'DR'],
      ...['F', 'M', 'L'].map((part) => [`CUST_${whose}_${part}NAME`, `${whose} ${part}`]),
    ]),
  ),
  PLACE_OF_BIRTH: 'Pune',
  EMAIL_ID: null,
};
const saved = { cursor1: [{ RESPONSE_CODE: '00', TAB_APP_CKYC_CUST_DETID: 71 }] };
const uploaded = { cursor1: [{ RESPONSE_CODE: '00', RESPONSE_MESSAGE: 'Submitted.' }] };
const reading = (type: string, texts: Record<string, string | number> = {}): Partial<KycOcrReply> => ({
  statusCode: '101',
  result: [{ type, details: Object.fromEntries(Object.entries(texts).map(([field, value]) => [field, { value }])) }],
});

let plain: string[];
beforeEach(() => {
  plain = [];
  vi.spyOn(dialogs, 'alert').mockImplementation((text) => void plain.push(text));
});
afterEach(() => {
  vi.restoreAllMocks();
  vi.unstubAllGlobals();
});
const settle = () => new Promise((resolve) => setTimeout(resolve));

async function open(record = due, bank: Bank = {}, save: Reply<typeof KYC> = saved) {
  const shown = await showPage(CustomerKycPagenewPage, {
    bank: { [KYC]: ({ REQKEYWORD }) => (REQKEYWORD === 'CKYCDATA' ? { cursor1: [record] } : save), ...bank },
  });
  await vi.waitFor(() => expect(plain.length || shown.read().includes('KYC STATUS')).toBeTruthy());
  return { ...shown, form: shown.page.form, documents: shown.page.documents };
}

/** The form on its second slide, with a picture of another letter in each place. */
async function filled(bank?: Bank, save?: Reply<typeof KYC>, record = due) {
  const shown = await open(record, bank, save);
  DOCUMENT_TYPES.forEach(([, field], place) => shown.form[field].set(`data:image/png;base64,${'VWXYZ'[place]}`));
  shown.form.pannumber.set('ABCPA0101K');
  shown.form.aadharnumber.set('729400100101');
  await shown.tap('Click To Update KYC');
  await shown.tap('NEXT');
  const uploads = () => shown.asked.flatMap(([path, image]) => (path === UPLOAD ? [image as KycImageRequest] : []));
  return { ...shown, uploads, submit: () => shown.tap('SUBMIT').then(settle) };
}

describe('the status card', () => {
  beforeEach(() => void vi.useFakeTimers({ toFake: ['Date'], now: new Date(2026, 5, 15, 12) }));
  afterEach(() => void vi.useRealTimers());

  it.each([
    ['N', '2021-03-05', 'Your KYC Application is under Process KYC Date: 05-Mar-2021'],
    ['Y', '15-Jun-2024', 'KYC not Completed. KYC Date: 15-Jun-2024 Click To Update KYC'],
    ['Y', '16-Jun-2024', 'KYC is Complied. KYC Date: 16-Jun-2024'],
    ['Y', null, ''],
    [null, 'long ago', 'KYC Date: long ago'],
  ])('with the flag %s and the date %s reads "%s"', async (CKYC_MERGE_FLAG, KYC_COMPLETE_DATE, text) => {
    const { read } = await open({ CKYC_MERGE_FLAG, KYC_COMPLETE_DATE });
    expect(read()).toBe(`Customer KYC KYC STATUS ${text}`.trim());
  });

  it.each([
    [{ cursor1: [] }, 'No Record Available'],
    [{ msg: 'Not registered' }, 'Not registered'],
  ])('is missing after %o, so the page is left', async (reply, message) => {
    const { opened } = await open(due, { [KYC]: reply });
    expect([plain, opened]).toEqual([[message], [['back']]]);
  });

  it('goes back once when the customer does so just as the bank has no record', async () => {
    let answer!: (reply: object) => void;
    const bank = { [KYC]: () => new Promise((resolve) => (answer = resolve)) as never };
    const page = await showPage(CustomerKycPagenewPage, { bank });
    // His own move has begun, and ends while the reply is read.
    TestBed.inject(Navigation).canGoBack = async () => {
      page.leave();
      return true;
    };
    answer({ cursor1: [] });
    await new Promise((resolve) => setTimeout(resolve));
    expect(page.opened).toEqual([]);
  });

  it('could not be read: the page says why, and is left', async () => {
    const bank: Bank = { [KYC]: new BankError('No connection') };
    const { alerts, opened } = await showPage(CustomerKycPagenewPage, { bank });
    await vi.waitFor(() => expect([alerts, opened]).toEqual([['No connection'], [['back']]]));
  });
});

describe('capturing', () => {
  it('fills the back after the front, and keeps the earlier picture when the new one stays too large', async () => {
    const { form, documents } = await open();
    const [front, back] = [pictureOfSize(40, 'F'), pictureOfSize(40, 'B')];
    playCompression(51);
    for (const picture of [front, back, pictureOfSize(300), undefined]) {
      vi.spyOn(documentScanner, 'scan').mockResolvedValue(picture);
      await documents.callScanCameraPlugin(1);
    }
    expect([form.addressProof(), form.addressProofBack()]).toEqual([front, back]);
    expect(plain).toEqual([
      'Please upload the same Aadhar back image',
      'Address Proof image size should be less than 50KB. Selected size is: 51KB',
    ]);
  });

  it('of another front discards the back of the earlier card, but not one that was taken first', async () => {
    const { form, documents } = await open();
    const capture = async (side: 'F' | 'B', picture: string) => {
      vi.spyOn(documentScanner, 'scan').mockResolvedValue(picture);
      form.selectedAadhaar(side);
      await documents.callScanCameraPlugin(1);
    };
    const [back, front, other] = ['B', 'F', 'G'].map((letter) => pictureOfSize(40, letter));
    await capture('B', back);
    await capture('F', front);
    expect(form.addressProofBack()).toBe(back);
    await capture('F', other);
    expect(form.addressProof()).toBe(other);
    expect(form.hasPicture('addressProofBack')).toBe(false);
  });

  it.each([
    ['abcpd5678q', 'ABCPD5678Q', []],
    ['ABCP56789Q', '', ['Pan Number is Invalid ex:(ABCDE1234F)']],
    ['ABCPD.678Q', '', ['Special Character not allowed in PAN number.']],
  ])('the typed PAN %s becomes "%s"', async (typed, kept, messages) => {
    const { form, alerts } = await open();
    form.pannumber.set(typed);
    form.checkSpecialCharacter(typed, 'pannumber');
    expect([form.pannumber(), [...alerts, ...plain]]).toEqual([kept, messages]);
  });
});

describe('reading', () => {
  it('of a PAN card locks only the first and last names that hold a value', async () => {
    const answer = reading('Pan', { panNo: 'ABCPN0102K', name: 'A B C D' });
    const { form, documents } = await filled({ [READ]: answer });
    form.MLName.set('');
    await documents.verifyPanDocument();
    form.MLName.set('K');
    expect([form.pannumber(), form.FName(), form.MName(), form.LName()]).toEqual(['ABCPN0102K', 'A', 'B', 'D']);
    expect(PEOPLE.flatMap(({ names }) => [...names]).filter((name) => form.isLocked(name))).toEqual([
      'CUST_MAIDEN_FNAME',
      'CUST_MAIDEN_LNAME',
      'FFName',
      'FLName',
      'MFName',
    ]);
  });

  it.each([
    [reading('Aadhaar Front Bottom', { aadhaar: '7294 0010 0102' }), '729400100102', []],
    [reading('Aadhaar Front Bottom', { aadhaar: 729400100102 }), '729400100102', []],
    [reading('Aadhaar Back', { aadhaar: '7294 0010 0102', address: 'Pune' }), '729400100101', []],
    [reading('Aadhaar Front Bottom', { aadhaar: 'XXXX XXXX 0102' }), '729400100101', []],
    [reading('Pan', { panNo: 'ABCPN0102K' }), '729400100101', ['Invalid image']],
    [{ statusCode: 102 }, '729400100101', ['Invalid image']],
    [new BankError('No connection'), '729400100101', ['No connection']],
  ])('of the Aadhaar card as %j leaves the number %s', async (answer, number, messages) => {
    const { form, documents } = await filled({ [READ]: answer });
    await documents.verifyAadhaarDocument();
    expect([form.aadharnumber(), plain]).toEqual([number, messages]);
  });

  it.each([
    reading('Aadhaar Front Bottom', { aadhaar: 'XXXX XXXX 0102' }),
    reading('Aadhaar Front Bottom'),
    reading('Aadhaar Back', { aadhaar: '7294 0010 0102', address: 'Pune' }),
  ])('of the Aadhaar card as %j says that the number must be typed', async (answer) => {
    const { form, documents } = await filled({ [READ]: answer });
    form.aadharnumber.set('');
    await documents.verifyAadhaarDocument();
    expect(plain).toEqual(['Your AADHAAR number cannot be read from this picture. Please type it.']);
  });

  it('is dropped when another picture has been taken meanwhile', async () => {
    const { form, documents } = await filled({ [READ]: reading('Pan', { panNo: 'ABCPN0102K' }) });
    const verifying = documents.verifyPanDocument();
    form.identityProof.set('data:image/png;base64,Q');
    await verifying;
    expect(form.pannumber()).toBe('ABCPA0101K');
  });

  it('stays when the profile comes after it, and the rest is filled in', async () => {
    const answers = { [READ]: reading('Pan', { panNo: 'ABCPN0102K', date: '02/11/1992' }) };
    const { form, documents, session, settled } = await filled(answers);
    await documents.verifyPanDocument();
    session.userProfData = { DOB: '1988-03-14', CUSTOMER_NAME: 'Asha Kulkarni', ADDRESS: 'Pune' } as ProfileRecord;
    await settled();
    expect([form.DOB(), form.CUSTOMER_NAME(), form.Address()]).toEqual(['02/11/1992', 'Asha Kulkarni', 'Pune']);
  });

  it.each([
    ['as they were read', {}, ['', '']],
    ['typed over', { pannumber: 'ABCPA0101K', aadharnumber: '729400100101' }, ['ABCPA0101K', '729400100101']],
  ])('goes with its picture when that is replaced; the numbers %s', async (_, typed, numbers) => {
    const answers = [
      reading('Pan', { panNo: 'ABCPN0102K', name: 'Nikhil Joshi', date: '02/11/1992' }),
      reading('Aadhaar Front Bottom', { aadhaar: '7294 0010 0102', name: 'Nikhil Joshi' }),
    ];
    const { form, documents, session } = await filled({ [READ]: () => answers.shift()! });
    session.userProfData = { DOB: '1988-03-14' } as ProfileRecord;
    await documents.verifyPanDocument();
    await documents.verifyAadhaarDocument();
    for (const [field, text] of Object.entries<string>(typed)) form[field as 'pannumber' | 'aadharnumber'].set(text);
    vi.spyOn(documentScanner, 'scan').mockResolvedValue(pictureOfSize(40));
    await documents.callScanCameraPlugin(2);
    await documents.callScanCameraPlugin(1);
    expect([form.pannumber(), form.aadharnumber()]).toEqual(numbers);
    expect([form.DOB(), form.isLocked('FFName'), form.FName(), form.addressName()]).toEqual([
      '14/03/1988',
      false,
      '',
      '',
    ]);
  });

  it('of another document discards the PAN card, and SUBMIT then sends no placeholder', async () => {
    const { documents, submit, asked, read } = await filled({ [READ]: reading('DL Front') });
    await documents.verifyPanDocument();
    await submit();
    expect(plain).toEqual(['Invalid image', 'Please upload PAN photo.']);
    expect(asked.map(([path]) => path)).toEqual([KYC, READ]);
    expect(read()).toContain('Upload Pancard');
  });

  it('side by side refuses the back of another Aadhaar card', async () => {
    const answers = [
      reading('Aadhaar Front Bottom', { aadhaar: '7294 0010 0101' }),
      reading('Aadhaar Back', { aadhaar: '7294 0010 0102', address: 'Nashik' }),
      reading('Aadhaar Back', { aadhaar: '7294 0010 0101', address: 'Pune' }),
    ];
    const { page, form, alerts } = await filled({ [READ]: () => answers.shift()! });
    page.sideReadings.ID = 1;
    while (answers.length) await page.sideReadings.ocr_method_karzaa('picture');
    expect(alerts).toEqual(['Please capture aadhaar back image.', 'Please capture back image of same aadhaar.']);
    expect([form.Address(), form.hasPicture('addressProofBack')]).toEqual(['Pune', false]);
  });

  it("through the identity proxy sends the KYC page's own user", async () => {
    const found = { response_code: '1', data: [{ pan_number: 'ABCPN0102K', first_name: 'Nikhil', middle_name: null }] };
    const { page, form, asked } = await open(due, { '/api/zoopone/zoop_process': found });
    page.sideReadings.ID = 2;
    form.Identity_DocNo.set('abcpn0102k');
    await page.sideReadings.onIdProofTextChanged();
    expect(asked.at(-1)?.[1]).toMatchObject({ Method: 'Pan', UserId: '3' });
    expect([form.pannumber(), form.FName(), form.MName()]).toEqual(['ABCPN0102K', 'Nikhil', '']);
  });
});

it("the bank's name may be the father's or the spouse's; one that was typed stays with the one it is of", async () => {
  const { form, documents, submit, asked } = await filled({ [READ]: reading('Pan'), [UPLOAD]: uploaded });
  form.FMName.set('Typed');
  await documents.verifyPanDocument();
  form.checkIsSpouse('S');
  expect(form.isLocked('FFName')).toBe(false);
  await submit();
  expect(asked.find(([path, request]) => path === KYC && 'Pan' in request)?.[1]).toMatchObject({
    Father_Spou_Name_Flag: 'S',
    Cust_Fath_Spou_Pref: 'DR',
    Cust_Fath_Spou_Fname: 'FATH_SPOU F',
    Cust_Fath_Spou_Mname: 'FATH_SPOU M',
  });
  form.checkIsSpouse('F');
  expect([form.FFName(), form.FMName()]).toEqual(['FATH_SPOU F', 'Typed']);
});

describe('the checks', () => {
  it('of an empty form come in the order of its fields', async () => {
    const { form } = await open({ KYC_COMPLETE_DATE: '2021-03-05', CUST_MAIDEN_PREF: 'SIR', EMAIL_ID: 'a@b' });
    const failing = [...documentChecks(form), ...detailChecks(form)].filter(([, wrong]) => wrong);
    expect(failing.map(([field]) => field).join(' ')).toBe(
      'identityProof pannumber addressProof addressProofBack aadharnumber aadharnumber Cust_Photo Cust_Sign ' +
        'Place_Of_Birth MCD CUST_MAIDEN_FNAME CUST_MAIDEN_MNAME CUST_MAIDEN_LNAME FC FFName FMName FLName ' +
        'MC MFName MMName MLName Email_Id',
    );
  });

  it.each(['72940010010', 'XXXXXXXX0101'])('empty the Aadhaar number "%s"', async (number) => {
    const { form, page, tap } = await filled();
    page.onBack();
    form.aadharnumber.set(number);
    await settle();
    await vi.waitFor(() => tap('NEXT'));
    expect([plain, form.aadharnumber()]).toEqual([['AADHAAR number should be 12 Digit.'], '']);
  });

  it('of a wrong PAN give one message, the one that says what is wrong', async () => {
    const { form, page, tap, alerts } = await filled();
    page.onBack();
    form.pannumber.set('ABCP56789Q');
    form.panIsUnchecked = true;
    await settle();
    await vi.waitFor(() => tap('NEXT'));
    expect([...alerts, ...plain]).toEqual(['Pan Number is Invalid ex:(ABCDE1234F)']);
  });
});

describe('SUBMIT', () => {
  it.each([true, false])('uploads what stood there, one by one; its page in front: %s', async (inFront) => {
    vi.spyOn(Stacks.prototype, 'isActive').mockReturnValue(inFront);
    const waiting: (() => void)[] = [];
    const late = () => new Promise<typeof uploaded>((answer) => waiting.push(() => answer(uploaded)));
    const { form, submit, uploads, asked, alerts, opened } = await filled({ [UPLOAD]: late });
    await submit();
    await submit();
    form.clear();
    for (let sent = 1; sent <= 5; sent++) {
      expect(uploads()).toHaveLength(sent);
      waiting.shift()?.();
      await settle();
    }
    expect(asked[1][1]).toMatchObject({ Father_Spou_Name_Flag: 'F', Cust_Mother_Mname: 'MOTHER M', Email_Id: '' });
    expect(uploads().map((image) => `${image.CustDet_Id} ${image.Document_Type} ${image.Image}`)).toEqual([
      '71 Pan V',
      '71 Adhar_Front W',
      '71 Adhar_Back X',
      '71 Customer_Photo Y',
      '71 cust_sign Z',
    ]);
    expect(alerts).toEqual(['Please wait, we are uploading your images', 'Submitted.']);
    expect(opened).toEqual(inFront ? [['back']] : []);
  });

  it.each<[Reply<typeof UPLOAD>, number, string]>([
    [{ cursor1: [{ RESPONSE_CODE: '05', RESPONSE_MESSAGE: 'Blurred' }] }, 1, 'Failed to upload image: Blurred'],
    [{ cursor1: [{ RESPONSE_CODE: '05' }] }, 1, 'Failed to upload image: Please Contact to Administrator.'],
    [new BankError('No connection'), 1, 'Failed to upload image: No connection'],
    [new BankError('Lost', false), 1, 'Failed to upload image: Lost'],
    [{ cursor1: { RESPONSE_MESSAGE: 'Thank you' } as never }, 5, 'Thank you'],
    [{ cursor1: [] }, 5, 'Failed to upload image: Please Contact to Administrator.'],
    [{ cursor1: [{ RESPONSE_MESSAGE: 'Thank you' }] }, 5, 'Thank you'],
    [{ cursor1: [{ RESPONSE_CODE: '00' }] }, 5, 'Your KYC details have been submitted.'],
    [{ msg: 'Image saved', cursor1: [{ RESPONSE_CODE: '1', RESPONSE_MESSAGE: 'Thank you' }] }, 5, 'Thank you'],
  ])('with uploads answered %j sends %i and ends with "%s"', async (answer, sent, message) => {
    const { submit, uploads, alerts } = await filled({ [UPLOAD]: answer });
    await submit();
    expect([uploads().length, alerts.at(-1)]).toEqual([sent, message]);
  });

  it('may be complete when the answer to the last upload is lost, so the card is read again', async () => {
    let sent = 0;
    const record = { ...due };
    const { page, submit, alerts, read } = await filled(
      { [UPLOAD]: () => (++sent < 5 ? {} : new BankError('Lost', false)) },
      saved,
      record,
    );
    await submit();
    expect(alerts.at(-1)).toBe(`Failed to upload image: Lost. ${MAYBE_DONE}`);
    record.CKYC_MERGE_FLAG = 'N';
    page.onBack();
    page.onBack();
    await vi.waitFor(() => expect(read()).toContain('under Process'));
    expect(read()).not.toContain('Click To Update KYC');
  });

  it.each<[Reply<typeof KYC>, string]>([
    [{ cursor1: [{ RESPONSE_CODE: '01', RESPONSE_MESSAGE: 'Wrong PAN' }] }, 'Error Wrong PAN'],
    [{ cursor1: [] }, 'Please Contact to Administrator.'],
    [{ cursor1: [{ RESPONSE_CODE: '00', RESPONSE_MESSAGE: 'Saved' }] }, 'Please Contact to Administrator.'],
    [{ ...saved, msg: 'Closed today' }, 'Closed today'],
    [new BankError('No connection'), 'No connection'],
  ])('uploads nothing after a save answered %j', async (answer, message) => {
    const { submit, uploads } = await filled({}, answer);
    await submit();
    expect([uploads(), plain]).toEqual([[], [message]]);
  });
});
