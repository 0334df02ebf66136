/*
 * Checks what is sent to the bank and the switch, and the page that hands over the PIN token. The
 * requests carry their own JSON as text, which is compared character by character, so the order of
 * keys counts as much as the values. Session, card and details are shared by the cases, and the
 * expected texts are put together from the same few pieces.
 */
import type { UserLoginDataService } from '../../../core/session/user-login-data.service';
import { handOffAddress } from './pin-hand-off';
import { cardAtSwitch, changeOf, detailsOf, eligibleAccountsOf, queryOf } from './switch-requests';

/**
 * The two user ids and the two corporate flags differ, so a value taken from the wrong place
 * shows. The expected texts want 'asha' and 'I', both from `selectedBankData`.
 */
const session = {
  loginInfo: { CLIENT_MST_ID: 5, CORPORATE_FLAG: 'C', INET_USER_ID: 'not this one' },
  selectedBankData: { BANK_REG_MST_ID: 17, CBS_CUSTOMER_ID: '101', SECRET_KEY: 'K', URL: 'U', INET_CORP_ID: null, INET_USER_ID: 'asha', INET_CORPORATE_FLAG: 'I' }, // prettier-ignore
} as UserLoginDataService;
/**
 * `Card_Det_Id` stands before `Sub_Ac_Number` here. The activation case expects them the other way
 * round, so that request has to set its own order.
 */
const card = { New_Ac_Number: '011', Card_Det_Id: 7, Sub_Ac_Number: 1 };
/**
 * The two customer numbers differ, so a mix-up of `customerid` and `cl_customerid` fails.
 */
const details = {
  CARDTOKEN: 'T',
  CUSTOMERID: 'S',
  CL_CUSTOMER_ID: 'C',
  EXPIRYDATE: '3012',
  DATEOFBIRTH: '14-Feb-1985',
};

/**
 * The part that names the customer, the same in each text. `Actual_String` is empty inside it, as
 * the text can't contain itself, and the null is written out and not dropped.
 */
const WHO =
  '"Bank_Reg_Mst_Id":17,"Client_Mst_ID":5,"Customer_ID":"101","Actual_String":"","CORPORATE_FLAG":"I","Secret_Key":"K","url":"U","Inet_Corp_Id":null,"Inet_User_Id":"asha","Inet_Corporate_Flag":"I"';
const CARD = '"New_Ac_Number":"011","Card_Det_Id":7,"Sub_Ac_Number":1';
/**
 * The long beginning; the 'short' form has neither `request_from` nor `ATM_Keyword`, as the
 * replacement case shows.
 */
const full = (keyword: string) =>
  `"request_from":"","Keyword":"${keyword}","ATM_Keyword":"",${WHO},"REQKEYWORD":"GCARDDET"`;

// Undoes the fixed clock, which would otherwise last into later tests.
afterEach(() => vi.restoreAllMocks());

// Each row gives a finished request and its exact text. The row for a new card has no
// `Card_Det_Id`, and none may appear in the text.
it.each([
  ['of the limits', detailsOf(session, 'GETLIMIT', 'full', card), `{${full('GETLIMIT')},${CARD}}`],
  [
    'for a replacement',
    detailsOf(session, 'REPLACECARD', 'short', card),
    `{"Keyword":"REPLACECARD",${WHO},"REQKEYWORD":"GCARDDET",${CARD}}`,
  ],
  ['for an activation', detailsOf(session, 'ACTIVATECARD', 'full', card), `{${full('ACTIVATECARD')},"New_Ac_Number":"011","Sub_Ac_Number":1,"Card_Det_Id":7}`], // prettier-ignore
  ['for a new card', detailsOf(session, 'ADDCUSTOMER', 'full', { New_Ac_Number: '011', Sub_Ac_Number: 2 }), `{${full('ADDCUSTOMER')},"New_Ac_Number":"011","Sub_Ac_Number":2}`], // prettier-ignore
  ['of the eligible accounts', eligibleAccountsOf(session), `{"request_from":"",${WHO},"AcKeyword":"ATM"}`],
])('the look-up %s carries its own JSON text', (_, request, text) => expect(request.Actual_String).toBe(text));

// The order differs by method even for the same parameters: `getintlusage` ends with the expiry
// date, `getctlsusage` has it in the middle. The birth date goes only with `getcardstatus`, turned
// from '14-Feb-1985' into '19850214'.
it.each([
  ['getcardstatus', '"customerid":"S","cl_customerid":"C","dateofbirth":"19850214","expirydate":"3012"'],
  ['getintlusage', '"customerid":"S","cl_customerid":"C","expirydate":"3012"'],
  ['getctlsusage', '"customerid":"S","expirydate":"3012","cl_customerid":"C"'],
  ['getlimit', '"customerid":"S","expirydate":"3012","cl_customerid":"C"'],
  ['getauthtoken', '"typeofauth":"P"'],
] as const)('the query %s carries its own JSON text', (method, parameters) => {
  // The request id is the time, so the clock stands still at 9 to make the text predictable.
  vi.spyOn(Date, 'now').mockReturnValue(9);
  expect(queryOf(session, method, card, details).Actual_String).toBe(
    `{"apiData":{"requestid":9,"cardtoken":"T",${parameters}},${WHO},"REQKEYWORD":"${method}",${CARD}}`,
  );
});

// The full form sends the session's '101' as `Customer_Id` and the card's 'C' beside it. The short
// one puts 'C' itself into `Customer_Id`.
it.each([
  ['full', { Customer_Id: '101', cl_customerid: 'C' }],
  ['short', { Customer_Id: 'C', ATM_Card_Api_Tran_Det_id: '' }],
] as const)('a change in the %s form names the holder in its own way', (form, holder) => {
  const who = { Bank_Reg_Mst_Id: 17, Client_Mst_ID: 5, Secret_Key: 'K', url: 'U', Inet_Corp_Id: null, Inet_User_Id: 'asha', Inet_Corporate_Flag: 'I' }; // prettier-ignore
  const action = { Keyword: 'REPLACECARD', REQKEYWORD: 'GCARDMANAGE', Field_1: 'T', Switch_Customer_Id: 'S' };
  // `toEqual` ignores the order of keys, unlike the text comparisons above. 'T' and 'S' come from
  // the details through `cardAtSwitch`.
  expect(changeOf(session, 'REPLACECARD', form, card, cardAtSwitch(form, details))).toEqual({
    ...action,
    ...who,
    ...card,
    ...holder,
  });
});

describe('the page that hands the token to the switch', () => {
  it('posts address and token as they came, whatever is in them', () => {
    // The quotes, `&` and tags would break out of an attribute if left unescaped. The rupee sign
    // lies beyond what `btoa` accepts, so it also proves the detour through UTF-8 bytes.
    const handOff = { redirectionurl: 'https://switch.example/pin?a=1&copy="x"', token: '"><script>₹</script>' };
    // Base64 has no comma, so the split gives just the head and the content.
    const [head, base64] = handOffAddress(handOff)!.split(',');
    // Goes the way back: base64 to bytes, then bytes to text as UTF-8.
    const text = new TextDecoder().decode(Uint8Array.from(atob(base64!), (sign) => sign.charCodeAt(0)));
    const page = new DOMParser().parseFromString(text, 'text/html');
    expect(head).toBe('data:text/html;base64');
    expect(page.querySelector('meta')!.getAttribute('charset')).toBe('utf-8');
    // The one script is the page's own; the one in the token must have stayed plain text in the
    // input's value.
    expect(page.scripts).toHaveLength(1);
    expect(page.querySelector('form')!.getAttribute('action')).toBe(handOff.redirectionurl);
    expect(page.querySelector('input')!.value).toBe(handOff.token);
  });

  it.each([
    {},
    { redirectionurl: 'https://switch.example' },
    { redirectionurl: 'javascript:alert(1)//https://a', token: 'T' },
  ])('is not made from %o', (handOff) => expect(handOffAddress(handOff)).toBeUndefined());
});
