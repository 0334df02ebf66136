import type { Path } from '#contract';

/**
 * What a real bank may say in `msg` where nobody judges by it. All other operations say "SUCCESS", and the application
 * may insist on that. A keyword limits the entry to requests that hold it.
 */
const SENTENCES: [path: Path, msg: string | null, keyword?: string][] = [
  // Start, registration, login and home
  ['/api/quandimore/Bank_Registration_Process', 'Customer registered successfully.'],
  ['/api/quandimore/getBankOTP', 'OTP sent to registered mobile.'],
  ['/auth/local/GetOTP', 'OTP sent to registered mobile.'],
  ['/auth/local/CheckOTP', 'OTP verified successfully.'],
  ['/api/quandimore/RegenerateOtp', 'OTP sent again.'],
  ['/api/quandimore/Verify_Customer_Data', 'Customer details verified.'],
  ['/auth/local/ForgetPassword', 'MPIN changed.'],
  ['/auth/local/userUnlock', 'User unlocked.'],
  ['/api/quandimore/ClientClose', 'Account closed.'],
  ['/api/quandimore/GetClientDetails', 'Record found.'],
  ['/api/quandimore/Get_AccountDetails', 'Record found.'],
  ['/api/quandimore/EmailAcStatement', 'Mail queued.'],

  // Transfers and bills
  ['/api/quandimore/Authorize', 'Transaction posted.'],
  ['/api/axisbbps/GetBBPSRequest', 'Request processed.'],
  ['/api/axisbbps/GETBBPS', 'Request processed.'],
  ['/api/yesbankbbps/GetBBPSRequest', 'Request processed.', 'Complain_register'],

  // Collection, cards and cheques
  ['/api/quandimore/tranresponse', 'Transaction saved.'],
  ['/api/quandimore/postGP', 'Request processed.'],
  ['/api/greenPin/postToApi', 'Request processed.'],
  ['/api/topupcard/PD_REQUEST', 'Record found.', 'GETPDAC'],
  ['/api/topupcard/PD_REQUEST', 'Record found.', 'GETPDSET'],
  ['/api/topupcard/PD_REQUEST', 'Record saved.', 'INSTAPAYRESP'],
  ['/api/topupcard/PD_REQUEST', 'Record saved.', 'CARDTOPUPRESP'],
  ['/api/topupcard/PD_Response_Process', null],
  ['/api/topupcard/InstaPayment', 'Record saved.'],
  ['/api/topupcard/Load_Card', 'Card loaded.'],
  ['/api/quandimore/GetCheque_Leaves', 'Record found.'],
  ['/api/quandimore/GetFinYear ', 'Record found.'],
  ['/api/quandimore/GetInterestCertificate ', 'Record found.'],
  ['/api/quandimore/Standing_Order_Request', 'OTP sent to registered mobile.'],

  // Profile, KYC, bus and settings
  ['/api/quandimore/GetPinCodeData', 'Pincode found.'],
  ['/api/quandimore/UpdateImage', 'Image uploaded.'],
  ['/api/redBus/getRedBusData', 'Request processed.'],
  ['/auth/local/Set_TPin', 'TPIN set.'],
  ['/api/quandimore/ActivateFingureprint', null],
];

/** Lists whose first row says that all went well, in a code that nobody reads. */
const CODED: Path[] = [
  '/auth/local/CheckDeviceNew',
  '/api/quandimore/Bene_List',
  '/api/quandimore/Customer_Info',
  '/api/quandimore/GetBankMenu',
  '/api/quandimore/Get_Account',
  '/apiMB/redBus/getRedBusHelp',
];

interface Reply {
  msg?: string | null;
  Po_Error?: unknown;
  cursor1?: unknown;
}

/** A success as a real bank may send it. Refusals stay as they are. */
export function untidy(path: string, request: Record<string, unknown>, reply: Reply): Reply {
  if (reply.msg?.toUpperCase() !== 'SUCCESS' || reply.Po_Error) return reply;
  const { cursor1 } = reply;
  if (CODED.some((coded) => coded === path) && Array.isArray(cursor1) && cursor1.length)
    return { ...reply, cursor1: cursor1.with(0, { RESPONSE_CODE: '0', RESPONSE_MESSAGE: 'Success', ...cursor1[0] }) };
  const sentence = SENTENCES.find(
    ([worded, , keyword]) => worded === path && (!keyword || Object.values(request).includes(keyword)),
  );
  return sentence ? { ...reply, msg: sentence[1] } : reply;
}
