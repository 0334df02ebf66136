import type { Path } from '#contract';

/**
 * What a real bank may say in `msg` where nobody judges by it; any operation may leave it out. All others say "SUCCESS",
 * and the application may insist on that. Some entries are only for requests with a certain field.
 */
const SENTENCES: [path: Path, msg: string | null, only?: Record<string, string>][] = [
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
  ['/api/quandimore/Get_MiniStatement', 'Record found.'],
  ['/api/quandimore/Ac_Statement ', 'Record found.'],
  ['/api/quandimore/EmailAcStatement', 'Mail queued.'],

  // Transfers and approvals
  ['/api/quandimore/Authorize', 'Transaction posted.'],

  // Bills and recharge
  ['/api/axisbbps/GetBBPSRequest', 'Request processed.'],
  ['/api/axisbbps/GETBBPS', 'Request processed.'],
  ['/api/yesbankbbps/GetBBPSRequest', 'Request processed.', { Method: 'Complain_register' }],
  ['/api/yesbankbbps/GetBBPSRequest', null],
  ['/api/quandimore/GetBBPSRequest', null],
  ['/api/cyberplat/GetMobOperatorFromService', null],
  ['/api/cyberplat/GetCyberPlatRequest', null],
  ['/api/cyberplat/getPostData', 'Record found.', { Method_Name: 'GETOPURL' }],
  ['/api/cyberplat/getPostData', 'Record saved.', { Method_Name: 'PRETRN' }],

  // Collection
  ['/api/quandimore/tranresponse', 'Transaction saved.'],
  ['/api/quandimore/tranreqtoService', 'Request sent.'],
  ['/api/quandimore/RequestResponse', 'Request encrypted.'],
  ['/api/quandimore/SaveRequest', null],
  ['/api/quandimore/HELPMAST', 'Record found.'],
  ['/api/quandimore/spentanalyser', 'Record found.', { User_Flag: 'S' }],
  ['/api/quandimore/spentanalyser', 'Record found.', { User_Flag: 'A' }],

  // Cards, deposits, loans and cheques
  ['/api/quandimore/Get_Account', 'Record found.', { AcKeyword: 'ATM' }],
  ['/api/quandimore/postGP', 'Request processed.'],
  ['/api/greenPin/postToApi', 'Request processed.'],
  ['/api/topupcard/PD_REQUEST', 'Record found.', { KEYWORD: 'GETPDAC' }],
  ['/api/topupcard/PD_REQUEST', 'Record found.', { KEYWORD: 'GETPDSET' }],
  ['/api/topupcard/PD_REQUEST', 'Record saved.', { KEYWORD: 'INSTAPAYRESP' }],
  ['/api/topupcard/PD_REQUEST', 'Record saved.', { KEYWORD: 'CARDTOPUPRESP' }],
  ['/api/topupcard/PD_REQUEST', 'Amount returned.', { KEYWORD: 'INSTAREVERSAL' }],
  ['/api/topupcard/PD_Response_Process', null],
  ['/api/topupcard/InstaPayment', 'Record saved.'],
  ['/api/topupcard/Load_Card', 'Card loaded.'],
  ['/api/quandimore/GetCheque_Leaves', 'Record found.'],
  ['/api/quandimore/GetFinYear ', 'Record found.'],
  ['/api/quandimore/GetInterestCertificate ', 'Record found.'],
  ['/api/quandimore/Standing_Order_Request', 'OTP sent to registered mobile.'],

  // Profile, KYC, bus and settings
  ['/auth/local/addClient', 'Record not Found.', { opflag: 'M' }],
  ['/auth/local/addClient', 'Record not Found.', { opflag: 'V' }],
  ['/api/quandimore/GetPinCodeData', 'Pincode found.'],
  ['/api/quandimore/GetGSTData', 'Record found.'],
  ['/api/quandimore/GetKyc', null, { REQKEYWORD: 'CKYCDATA' }],
  ['/api/quandimore/UpdateImage', 'Image uploaded.'],
  ['/api/zoopone/karza_Process', 'Request processed.'],
  ['/api/zoopone/zoop_process', 'Request processed.', { APICode: 'Id_OCR/V2' }],
  ['/api/zoopone/Doc_Process', 'Request processed.'],
  ['/api/equiFax/getEqifaxData', 'Report found.'],
  ['/api/redBus/getRedBusData', 'Request processed.'],
  ['/auth/local/Set_TPin', 'TPIN set.'],
  ['/api/quandimore/ActivateFingureprint', null],
];

/**
 * Operations whose first row says that all went well, in a code that nobody reads. Where the reply has no list, such a
 * row comes all the same.
 */
const CODED: Path[] = [
  // Start, registration, login and home
  '/auth/local/CheckDeviceNew',
  '/api/quandimore/Inet_Client_Check',
  '/api/quandimore/getTermscondition',
  '/auth/local/Search',
  '/api/quandimore/Client_Exist',
  '/auth/local/otpForRegister',
  '/auth/local/signUp',
  '/auth/local/SaveRegister',
  '/auth/local/DeactiveClient',
  '/api/quandimore/Customer_Info',
  '/api/quandimore/Client_Update',
  '/auth/local/GetLSALT',
  '/api/quandimore/Profile_Info',
  '/api/quandimore/GetBankMenu',
  '/api/quandimore/getContactus',
  '/api/quandimore/ClientClose',
  '/api/quandimore/Get_Account',
  '/api/quandimore/Get_MCC_Code_Data',
  '/api/quandimore/Close_Account_Request',
  '/api/quandimore/GetDCTList',

  // Transfers and approvals
  '/api/quandimore/Get_MMIDAcc',
  '/api/quandimore/Bene_List',
  '/api/quandimore/GetAcList_FromMob',
  '/api/quandimore/getDetailFromAcc',
  '/api/quandimore/GetIFSCFromBank',
  '/api/quandimore/Get_Tran_Limit',
  '/api/quandimore/GetCharges_Slab',
  '/api/quandimore/Get_GenerateMMID',
  '/api/quandimore/Get_PendingApproval',
  '/api/quandimore/getApprovalDetails',
  '/api/quandimore/DepositPrematurity',

  // Bills and recharge
  '/api/cyberplat/getPostData',
  '/api/quandimore/Get_TranAccount',
  '/api/quandimore/Get_KAVUCLIENTBANK',
  '/api/quandimore/Get_BBPS_Complaint_Data',
  '/api/quandimore/BbpsComplentDetails',
  '/api/quandimore/BbpsTransaction',
  '/api/quandimore/BBPS_TRAN_PROCESS',
  '/api/axisbbps/GetBBPSTRANREQ',
  '/api/axisbbps/GetBBPSTRANUPD',
  '/api/axisbbps/BBPSACLINK',
  '/api/yesbankbbps/BBPSACLINK',
  '/api/cyberplat/GetMobOperatorFromService',
  '/api/cyberplat/GetCyberPlatRequest',
  '/api/quandimore/tranUpireq',
  '/api/axisbbps/EncryptRequest',
  '/api/axisbbps/checkPGResponce',
  '/api/quandimore/ReferenceNo',

  // Collection
  '/api/quandimore/GetMDRamount',
  '/api/quandimore/ChargesSlab',
  '/api/quandimore/BeneficiaryData',
  '/api/quandimore/UPIStatus',
  '/api/quandimore/tranreq',
  '/api/quandimore/tranresponse',
  '/api/quandimore/spentanalyser',
  '/api/quandimore/HELPMAST',
  '/api/quandimore/PaymentSettings',
  '/api/quandimore/BalanceTransfer',
  '/api/quandimore/InstBalanceTransfer',

  // Cards, deposits, loans and cheques
  '/api/quandimore/Get_CardAcDetails',
  '/api/quandimore/postGP',
  '/api/topupcard/PD_REQUEST',
  '/api/topupcard/InstaPayment',
  '/api/topupcard/PD_Response_Process',
  '/api/topupcard/Load_Card',
  '/api/quandimore/GetGlListForAcPpen',
  '/api/quandimore/GetSchmeListForAcPpen',
  '/api/quandimore/Get_Scheme_Details',
  '/api/quandimore/Get_Deposit_EnquiryNew',
  '/api/quandimore/Get_Loan_Enquiry',
  '/api/quandimore/LoanApplcationReq',
  '/api/quandimore/GetCheque_Leaves',
  '/api/quandimore/GetFinYear ',
  '/api/quandimore/GetInterestCertificate ',
  '/api/quandimore/Standing_Order_Det_Report',
  '/api/quandimore/GetBankChqbookIntimation',

  // Profile, KYC, bus and settings
  '/apiMB/redBus/getRedBusHelp',
  '/auth/local/userUnlock',
  '/api/quandimore/Get_Client_Doc_Details',
  '/api/quandimore/Get_KAVUBANK',
  '/api/quandimore/GetBankFeedbackList',
  '/api/quandimore/GetComplaintRegister',
  '/api/quandimore/GetPinCodeData',
  '/api/quandimore/SaveLanguage',
  '/api/quandimore/SaveOtherFeedBack',
  '/api/quandimore/SMSNotificationList',
  '/api/quandimore/UpdateDocument',
];

const DONE = { RESPONSE_CODE: '0', RESPONSE_MESSAGE: 'Success' };

interface Reply {
  msg?: string | null;
  Po_Error?: unknown;
}

/** A success as a real bank may send it. Refusals stay as they are. */
export function untidy(path: string, request: Record<string, unknown>, reply: Reply): Reply {
  if (reply.msg?.toUpperCase() !== 'SUCCESS' || reply.Po_Error) return reply;
  const sentence = SENTENCES.find(
    ([worded, , only = {}]) =>
      worded === path && Object.entries(only).every(([field, value]) => request[field] === value),
  );
  return {
    ...reply,
    ...(sentence && { msg: sentence[1] }),
    ...(CODED.includes(path as Path) && codedLists(reply)),
  };
}

function codedLists(reply: Reply): object {
  const lists = Object.entries(reply).filter(([name]) => /^cursor\d$/.test(name));
  return lists.length ? Object.fromEntries(lists.map(([name, sent]) => [name, coded(sent)])) : { cursor1: [DONE] };
}

/** A list, or the only record in its place, with the code in its first row. */
function coded(sent: unknown): unknown {
  if (Array.isArray(sent)) return sent.map((row: object, at) => (at ? row : { ...DONE, ...row }));
  return sent && { ...DONE, ...sent };
}
