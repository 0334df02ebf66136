/*
 * Runs the pages of the account opening against a faked bank and faked device functions, and
 * checks their messages, the requests they send and the results they leave on ApiService. A
 * typical test opens a page with seeded results and bank answers, taps a button, lets the pending
 * promises finish, and then reads the page and the held results. Answers for the verification
 * proxy are used up in order, one for each task after the gateway start, so their order in a case
 * is the order of the calls. The submitted application, the message box and the document list are
 * tested without that proxy.
 */
import { TestBed } from '@angular/core/testing';
import type { IdVerificationReply, IdVerificationRequest, ProofKind } from '#contract';
import { Navigation } from '../../../core/navigation/navigation';
import { ApiService } from '../../../core/server/api.service';
import { BankError } from '../../../core/server/bank-error';
import { showPage } from '../../../core/testing/show-page';
import { camera } from '../../../device/camera';
import { dialogs } from '../../../device/dialogs';
import { offlineAadhaar } from '../../../device/offline-aadhaar';
import { storage } from '../../../device/storage';
import { AddressProofPage } from './address-proof.page';
import { DocumentMasterPage } from './document-master.page';
import { ManuallypanVerifyPage } from './manuallypan-verify.page';
import { MessageBoxPage } from './message-box.page';
import { PanOcrPage } from './pan-ocr.page';
import { PreviewDetailPage } from './preview-detail.page';

/**
 * One reply of the proxy. An Error stands for a call that fails.
 */
type Answer = Partial<IdVerificationReply> | Error;
/**
 * The pages show the whole data URL, but the proxy gets only what follows the comma, here CARD.
 */
const PICTURE = 'data:image/png;base64,CARD';

/**
 * The Aadhaar number and the postal code are numbers here, so the tests also prove that they are
 * turned into text before they are shown or sent.
 */
const aadharuserDetail = {
  transaction_data: {
    AadhaarInfo: 729400100101,
    BasicInfo: { Name: 'Asha Kulkarni', DOB: '14-03-1988' },
    DetailedAddress: { locality: 'Station Road', district: 'Pune', state: 'Maharashtra', postalcode: 411005 },
  },
};
const VoterverifyObj = { name: 'Nikhil Joshi', part_name: 'Nashik Road', state: 'Maharashtra' };
/**
 * The empty objects are truthy, so held() counts them as results. They stand for an earlier
 * applicant's proofs.
 */
const addressResults = {
  aadharuserDetail,
  VoterverifyObj,
  driveingLicesObj: {},
  PassportverifyObj: {},
  AddressImage: 'A',
};
const panResults = { verifyPANDetail: { pan_number: { API: 'ABCPA0101K' } }, IdentityProof: 'I' };
/**
 * Names the results that ApiService still holds, by truthiness. The names come in the order of the
 * two objects above, PAN first and AddressImage last, and the expected arrays must keep to that
 * order.
 */
const held = () => {
  const api = TestBed.inject(ApiService);
  return Object.keys({ ...panResults, ...addressResults }).filter((field) => api[field as keyof ApiService]);
};

/** The proxy starts the gateway, and gives these answers to the tasks that follow. */
const proxy = (...answers: Answer[]) => ({
  '/api/zoopone/zoop_process': ({ Method }: IdVerificationRequest) =>
    Method === 'GatewayId' ? { id: 'G1' } : answers.shift()!,
});
/**
 * A timer fires only after the promise callbacks already queued, so the faked replies have arrived
 * by then. The tick then renders the signals they have set.
 */
const settle = async () => {
  await new Promise((resolve) => setTimeout(resolve));
  TestBed.tick();
};
/**
 * Puts a mock in place of closeModal on the injected Navigation and returns it, so that a test can
 * read what a modal closes with.
 */
const watchClosing = () => Object.assign(TestBed.inject(Navigation), { closeModal: vi.fn() }).closeModal;

// Without void the spy would be returned, and Vitest would call it as a cleanup function after the
// test.
beforeEach(() => void vi.spyOn(camera, 'take').mockResolvedValue(PICTURE));
// The device objects are shared by all tests, so a spy left on one would leak into the next test.
afterEach(() => vi.restoreAllMocks());

describe('the PAN card', () => {
  const result = { pan_number: { API: 'ABCPN0102K' } };
  // In the second case the service's own msg takes the place of the standard text. In the fourth
  // the picture is of another kind of document. In the last the proxy refuses the picture, which
  // gives two messages.
  it.each<[Answer, string[]]>([
    [{ id_type: 'PAN', verification_status: 'FAILED', result }, ['Please Enter Proper PAN !']],
    [{ id_type: 'PAN', verification_status: 'FAILED', msg: 'Not issued' }, ['Not issued']],
    [{ id_type: 'PAN' }, ['Please Enter Proper PAN !']],
    [{ id_type: 'VOTERID', result }, ['Invalid  Photo! Please Enter Valid Image']],
    [
      new BankError('"Invalid Value for id_image"'),
      ['Could not Scan photo, Please Enter your PAN Below!', '"Invalid Value for id_image"'],
    ],
  ])('read as %j is refused, and nothing of an earlier applicant is held', async (answer, messages) => {
    // Both sets are seeded, so an empty held() proves that the address results go as well as the
    // PAN.
    const api = { ...panResults, ...addressResults };
    const { tap, alerts, read } = await showPage(PanOcrPage, { api, bank: proxy(answer) });
    await tap('Camera').then(settle);
    expect([alerts, held()]).toEqual([messages, []]);
    expect(read()).toContain('Click Here');
    expect(read()).not.toContain('Next');
  });

  // The first picture uses up the good answer and the second one the error. The frame must return
  // to the first, which is the one that was accepted.
  it('that was accepted shows again when the reading of the next one fails', async () => {
    const bank = proxy({ id_type: 'PAN', result }, new BankError('No connection'));
    const { tap, element } = await showPage(PanOcrPage, { bank });
    await tap('Camera').then(settle);
    vi.mocked(camera.take).mockResolvedValue('data:image/png;base64,NEXT');
    await tap('Camera').then(settle);
    expect(element.querySelector('capture-frame img')?.getAttribute('src')).toBe(PICTURE);
  });

  it('is not read when the gateway does not start', async () => {
    // This one error answers every task. A single request in asked therefore proves that the page
    // stopped at the gateway and never sent the picture.
    const bank = { '/api/zoopone/zoop_process': new BankError('Wrong key') };
    const { tap, alerts, asked } = await showPage(PanOcrPage, { bank });
    await tap('Camera').then(settle);
    expect([alerts, asked.length]).toEqual([['Server Error Please try after some time'], 1]);
  });

  // A missing number gives a message, while ABC is turned down without message or request. With
  // response_code '2' the picture result stays; with 1 the typed PAN replaces it, so only
  // verifyPANDetail is held.
  it.each<[string | undefined, Answer[], string[], string[]]>([
    [undefined, [], ['please enter valid number'], ['IdentityProof']],
    ['ABC', [], [], ['IdentityProof']],
    ['abcpn0102k', [{ response_code: '2' }], [], ['IdentityProof']],
    ['abcpn0102k', [{ response_code: 1 }], [], ['verifyPANDetail']],
  ])('typed as %s and answered %j', async (typed, answers, messages, results) => {
    const alert = vi.spyOn(dialogs, 'alert').mockReturnValue();
    const shown = await showPage(ManuallypanVerifyPage, { api: { IdentityProof: 'I' }, bank: proxy(...answers) });
    shown.page.panNumber.set(typed);
    await shown.tap('Verify').then(settle);
    const accepted = results.includes('verifyPANDetail');
    expect([alert.mock.calls.flat(), held()]).toEqual([messages, results]);
    // The length counts too: no answers means that no request may be sent, and one answer means
    // exactly one, without a gateway start. The typed abcpn0102k must go out in capitals.
    expect(shown.asked.map(([, request]) => request)).toMatchObject(answers.map(() => ({ PanNo: 'ABCPN0102K' })));
    expect([shown.opened.length, shown.read().includes('INVALID!')]).toEqual([Number(accepted), !accepted]);
  });
});

describe('the address proof', () => {
  // Chooses a proof and taps Camera once. A picture takes the first answer for its reading and the
  // second for its check; Aadhaar takes neither, so answers passed with it remain for a later tap.
  // The seeded results must be gone as soon as the page opens.
  async function prove(code: ProofKind | 'AADHAR', ...answers: Answer[]) {
    const shown = await showPage(AddressProofPage, { api: addressResults, bank: proxy(...answers) });
    shown.page.selectAddressProof(code);
    await settle();
    await shown.tap('Camera').then(settle);
    return shown;
  }
  const card = (dob: string) => [{ card_info: { card_id: 'L1', voter_id: 'V1', dob } }];
  // Each kind marks a successful reading in a field of its own, so a reply that suits one kind
  // does not pass for another.
  const read: Record<ProofKind, Partial<IdVerificationReply>> = {
    DRIVING_LICENSE: { id_type: 'DRIVING_LICENSE', response_code: 'OCR006' },
    VOTERID: { id_type: 'VOTERID', response_message: 'Data Extraction Successful.' },
    PASSPORT: { id_type: 'PASSPORT', response_msg: 'Success' },
  };

  // The licence service gets the date with dashes, 05-03-1990, and a text that is no date goes out
  // as it was read. The voter check gets 05/03/1990 unchanged.
  it.each<[ProofKind, string, object, string]>([
    ['DRIVING_LICENSE', '05/03/1990', { License_No: 'L1', Date_of_Birth: '05-03-1990' }, 'driveingLicesObj'],
    ['DRIVING_LICENSE', 'in 1990', { Date_of_Birth: 'in 1990' }, 'driveingLicesObj'],
    ['VOTERID', '05/03/1990', { Epic_No: 'V1', Date_of_Birth: '05/03/1990' }, 'VoterverifyObj'],
    ['PASSPORT', '05/03/1990', { Method: 'Verify_Passport', Epic_No: 'V1' }, 'PassportverifyObj'],
  ])('%s, born %s, is checked and kept', async (kind, dob, check, result) => {
    const shown = await prove(kind, { ...read[kind], result: card(dob) }, { response_msg: 'Success' });
    // The first request is the gateway start, so the reading and the check are what remains.
    expect(shown.asked.slice(1)).toMatchObject([
      [expect.anything(), { Card_Type: kind, Id_Image: 'CARD' }],
      [expect.anything(), check],
    ]);
    // The check brought no result, so an empty object is kept in its place and still counts as
    // held.
    expect(held()).toEqual([result, 'AddressImage']);
    expect(shown.read()).toContain('Process');
  });

  // The last column tells the two refusals apart. A failed reading marks the picture INVALID!,
  // while a failed check gives only its message. The second case has the right id_type but a
  // licence's success code.
  it.each<[ProofKind, Partial<IdVerificationReply>, string, boolean]>([
    ['VOTERID', { ...read.VOTERID, id_type: 'PASSPORT' }, 'Failed to Detect the Image of Voter Id.', true],
    ['PASSPORT', { ...read.DRIVING_LICENSE, id_type: 'PASSPORT' }, 'Failed to Detect the Image of Passport.', true],
    ['DRIVING_LICENSE', read.DRIVING_LICENSE, 'Please Enter Proper Document !', false],
    ['VOTERID', read.VOTERID, 'Please Capture Proper Image!', false],
  ])('%s read as %j ends with "%s"', async (kind, reading, message, unreadable) => {
    const shown = await prove(kind, { ...reading, result: card('05/03/1990') }, {});
    expect([shown.alerts, held(), shown.read().includes('INVALID!')]).toEqual([[message], [], unreadable]);
    expect(shown.read()).not.toContain('Process');
  });

  // Capitals and double spaces do not make another person, so Asha's licence joins her Aadhaar.
  // Nikhil's licence replaces it, and her number leaves the page.
  it.each([
    ['ASHA  KULKARNI', ['aadharuserDetail', 'driveingLicesObj', 'AddressImage'], true],
    ['Nikhil Joshi', ['driveingLicesObj', 'AddressImage'], false],
  ])("of %s, given after Asha's Aadhaar, leaves %j", async (name, results, showsHers) => {
    vi.spyOn(offlineAadhaar, 'start').mockResolvedValue(aadharuserDetail);
    const reading = { ...read.DRIVING_LICENSE, result: card('05/03/1990') };
    // The Aadhaar step uses neither answer, so the reading and the check serve the licence below.
    const shown = await prove('AADHAR', reading, { response_msg: 'Success', result: { name } });
    shown.page.selectAddressProof('DRIVING_LICENSE');
    await shown.tap('Camera').then(settle);
    expect([held(), shown.read().includes('729400100101')]).toEqual([results, showsHers]);
  });

  describe("after Nikhil's was accepted", () => {
    const licence = { ...read.DRIVING_LICENSE, result: card('05/03/1990') };
    const accepted = { response_msg: 'Success', result: { name: 'Nikhil Joshi' } };
    // Looks only for data URLs, so an image from any other source does not count as a picture of
    // the applicant.
    const framed = ({ element }: { element: HTMLElement }) =>
      element.querySelector('capture-frame img[src^="data:"]')?.getAttribute('src');

    // The cases fail at the check, at the call for the check, and at the reading.
    it.each<[string, Answer[]]>([
      ['is refused', [licence, {}]],
      ['gets no answer', [licence, new BankError('No connection')]],
      ['is unreadable', [{}]],
    ])('gives way to his in the frame when it %s, for his would be sent', async (_, answers) => {
      const shown = await prove('DRIVING_LICENSE', licence, accepted, ...answers);
      vi.mocked(camera.take).mockResolvedValue('data:image/png;base64,HERS');
      await shown.tap('Camera').then(settle);
      // Frame and application must agree, or the applicant would see her picture while his is
      // sent.
      expect([framed(shown), TestBed.inject(ApiService).AddressImage]).toEqual([PICTURE, PICTURE]);
      expect([shown.alerts.length, shown.read().includes('INVALID!')]).toEqual([1, false]);
    });

    // Her name differs from his, so his licence and its picture are dropped and only her Aadhaar
    // is left.
    it('by Aadhaar takes his picture out of the frame and out of the application', async () => {
      vi.spyOn(offlineAadhaar, 'start').mockResolvedValue(aadharuserDetail);
      const shown = await prove('DRIVING_LICENSE', licence, accepted);
      shown.page.selectAddressProof('AADHAR');
      await shown.tap('Camera').then(settle);
      expect([framed(shown), held()]).toEqual([undefined, ['aadharuserDetail']]);
    });
  });

  it('by Aadhaar that fails drops the earlier Aadhaar together with its card', async () => {
    // The first tap succeeds and the second fails with an object that holds no text. Process stays
    // because a failed Aadhaar does not stop the applicant.
    vi.spyOn(offlineAadhaar, 'start').mockResolvedValueOnce(aadharuserDetail).mockRejectedValue({});
    const shown = await prove('AADHAR');
    await shown.tap('Camera').then(settle);
    expect([held(), shown.read().includes('Asha'), shown.read().includes('Process')]).toEqual([[], false, true]);
  });

  it('by Aadhaar takes no picture, and goes on after a failure', async () => {
    // With both texts present, sdk_response is shown rather than message.
    const start = vi.spyOn(offlineAadhaar, 'start').mockRejectedValue({ sdk_response: 'No match', message: 'Error' });
    const shown = await prove('AADHAR');
    expect(start.mock.calls[0][0].zoop_transaction_id).toBe('G1');
    expect(camera.take).not.toHaveBeenCalled();
    expect([shown.alerts, held(), shown.read().includes('Process')]).toEqual([['No match'], [], true]);
  });
});

describe('the application', () => {
  const PATH = '/api/quandimore/Account_Open_Request';
  const personal = [
    'Customer_LName',
    'Customer_Address',
    'Pincode',
    'Adhaar_Number',
    'DOB',
    'PAN',
    'Branch_Id',
    'Email',
  ];

  // Aadhaar comes before the licence, and the licence before the voter card. The last case is
  // therefore empty: the licence gives no personal data, and the voter card behind it is not used.
  it.each([
    [
      'PAN and Aadhaar',
      { ...panResults, ...addressResults },
      {
        Customer_LName: 'Asha Kulkarni',
        Customer_Address: 'Pune',
        Pincode: '411005',
        Adhaar_Number: '729400100101',
        DOB: '14-03-1988',
        PAN: 'ABCPA0101K',
      },
    ],
    ['a voter card', { VoterverifyObj }, { Customer_LName: 'Nikhil Joshi', Customer_Address: 'Nashik Road' }],
    ['a voter card and a licence', { VoterverifyObj, driveingLicesObj: { name: 'Nikhil Joshi' } }, {}],
  ])('is filled from one proof only, and leaves out what is unset: %s', async (_, api, fields) => {
    const { tap, asked } = await showPage(PreviewDetailPage, { api, bank: { [PATH]: {} } });
    await tap('submit').then(settle);
    // As a replacer, the array keeps only these keys. Fields that are undefined vanish in the
    // JSON, but an empty string would survive and fail the comparison.
    expect(JSON.parse(JSON.stringify(asked[0][1], personal))).toEqual(fields);
  });

  // A reply without records or msg counts as success. A record without a text of its own gets the
  // general message, and none of these replies opens another page.
  it.each([
    [{}, 'Your application has been submitted.'],
    [{ cursor1: [{ RESPONSE_CODE: '01', RESPONSE_MESSAGE: 'No branch' }] }, 'No branch'],
    [{ cursor1: [{ RESPONSE_CODE: '01' }] }, 'Please Contact to Administrator.'],
    [{ msg: 'Closed today' }, 'Closed today'],
  ])('answered %j reads "%s"', async (answer, message) => {
    const { tap, alerts, opened } = await showPage(PreviewDetailPage, { bank: { [PATH]: answer } });
    await tap('submit').then(settle);
    expect([alerts, opened]).toEqual([[message], []]);
  });
});

describe('the message box', () => {
  // The accuracy is compared unrounded: 80.004 reads 80.00 and offers only Back, while 80.01 lets
  // the user choose a name. With isCancel, Next returns both names and Cancel returns nothing.
  it.each([
    [{ pageflag: 'AI', nameAccuracy: 80.004 }, '(80.00)', 'Back', undefined],
    [{ pageflag: 'AI', nameAccuracy: 80.01 }, '(80.01) Please select name as customer name', 'OK', 'B'],
    [{ pageflag: 'AI', nameAccuracy: 0 }, '() PAN : A AADHAAR : B', 'Back', undefined],
    [{ pageflag: 'N', isCancel: true }, 'Do you want to continue', 'Next', ['A', 'B']],
    [{ pageflag: 'N', isCancel: true }, 'Message', 'Cancel', undefined],
    [{ pageflag: 'N' }, 'Message', 'Back', ['A', 'B']],
    [{ nameAccuracy: 95 }, 'A B', 'OK', undefined],
  ])('with %j reads "%s", and %s gives %j', async (params, text, button, result) => {
    const { page, read, tap } = await showPage(MessageBoxPage, { params: { message: 'A~B', ...params } });
    const closed = watchClosing();
    expect(read()).toContain(text);
    // B is chosen in every case, so the cases that close with undefined prove that the choice is
    // ignored there.
    page.selectedNme.set('B');
    await tap(button);
    expect(closed.mock.calls).toEqual([[result]]);
  });

  it('stays open until a name is chosen', async () => {
    const params = { message: 'A~B', pageflag: 'AI', nameAccuracy: 92.5 };
    const { tap, alerts } = await showPage(MessageBoxPage, { params });
    const closed = watchClosing();
    await tap('OK');
    expect([alerts, closed.mock.calls]).toEqual([['Please select name'], []]);
  });
});

describe('the document list', () => {
  // The description spells out the type of the key, so the rows for 86 and '86' can be told apart
  // on the page.
  const cursor1 = [85, 86, '86'].map((KEY) => ({ KEY, DESCRIPTION: `${typeof KEY} ${KEY}`, NUMBER_1: 5 }));
  async function list(paramID: string, stored: string) {
    vi.spyOn(storage, 'get').mockReturnValue(stored);
    const shown = await showPage(DocumentMasterPage, {
      params: { paramID },
      bank: { '/api/post/search': { cursor1 } },
    });
    await settle();
    return shown;
  }
  const login = '{"cursor2":[{"TAB_APP_USER_ID":4}]}';

  // DOCHELP~9 keeps the number 86 but not the string '86'. A stored login that is broken JSON
  // leaves the page empty.
  it.each([
    ['DOCHELP~1', login, 'number 85 number 86 string 86'],
    ['DOCHELP~9', login, 'number 86'],
    ['DOCHELP~1', '{"cursor2', ''],
  ])('%s with the stored login %s shows "%s"', async (keyword, stored, rows) => {
    expect((await list(keyword, stored)).read()).toBe(rows);
  });

  it('closes with key and description of the tapped row', async () => {
    const { tap } = await list('DOCHELP~9', login);
    const closed = watchClosing();
    await tap('number 86');
    // Key and description are joined by a tilde into one ID, and NUMBER_1 is passed on beside it.
    expect(closed).toHaveBeenCalledWith({ ID: '86~number 86', NUMBER_1: 5 });
  });
});
