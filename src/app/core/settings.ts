/** What differs between installations; `public/settings.json` holds the values, read once at start. */
export interface Settings {
  /** The bank's server. Empty: the address that the application came from. */
  serviceUrl: string;
  /** Two development servers: on the first every install counts as known, on the second no update is asked for. */
  developmentUrls: [string, string];
  /** The bus payment gateway, ending in "/". */
  busGatewayUrl: string;
  /** One prepaid card that stands in for every account's own, for tests against the card vendor. Usually empty. */
  PrepaidCardNumber: string;
  /** What the sponsor bank has assigned to the bank for UPI payments. */
  CompositeUpiSponsorSettings: { channelCode: string; profileId: string; accountProvider: string };
  /** Seven digits that stand for the payee's account in the debit of a UPI payment. */
  upiPlaceholderAccount: string;
  /** The bus merchant's login at that gateway, and the `ORIGINAL_URL` and `RETURN_URL` that it is told. */
  busMerchant: { loginCode: string; password: string; originalUrl: string; returnUrl: string };
  /** Where a merchant's collection by card begins and ends: an https address without a closing "/". */
  callbackHost: string;
  /** For the choice of a Google account on a phone. */
  googleClientId: string;
  /** The keys of the two services that read and verify identity papers. */
  ZoopVerificationKey: string;
  KarzaVerificationKey: string;
  /** Opens every customer's credit report PDF, as his PAN does. The report's dashboard shows it. */
  creditReportPassword: string;
  /** The page to which the verification gateway reports, and the host of the offline-Aadhaar service. */
  verificationCallbackUrl: string;
  aadhaarEnvironment: string;
  /** The application's page in the store. */
  storePage: string;
  /** For the bank's contact card, which offers the list of branches only when there is a locator page. */
  tollFreeNo: string;
  branchLocatorUrl: string;
  /** The pictures of the branch map, with {z}, {x} and {y}, and the credit line that their provider asks for. */
  mapTilesUrl: string;
  mapCredit: string;
  /** Where customers write to, with what they think and with what they need. */
  feedbackMail: string;
  customerCareMail: string;
  recharge: {
    /** The bank's agent account at the aggregator: dealer, acceptance point and operator. */
    codes: { SDCode: string; APCode: string; OPCode: string };
    /** The sponsor bank's address that collects UPI payments. */
    upiAddress: string;
    /** The card gateway, its key, and the e-mail address that it gets for a customer who has none. */
    customPayUrl: string;
    gatewayKey: string;
    placeholderMail: string;
  };
  /** Fixed values that the bill-payment services expect in their requests. */
  bills: {
    customerMail: string;
    dore: { deviceId: string; enquiryCode: number; statusDate: string; searchDate: string; searchEnquiryDate: string };
    yes: { fetchIp: string; fetchImei: string; payIp: string; payImei: string };
  };
}

export const settings: Settings = {
  serviceUrl: '',
  developmentUrls: ['', ''],
  busGatewayUrl: '',
  PrepaidCardNumber: '',
  CompositeUpiSponsorSettings: { channelCode: '', profileId: '', accountProvider: '' },
  upiPlaceholderAccount: '',
  busMerchant: { loginCode: '', password: '', originalUrl: '', returnUrl: '' },
  callbackHost: '',
  googleClientId: '',
  ZoopVerificationKey: '',
  KarzaVerificationKey: '',
  creditReportPassword: '',
  verificationCallbackUrl: '',
  aadhaarEnvironment: '',
  storePage: '',
  tollFreeNo: '',
  branchLocatorUrl: '',
  mapTilesUrl: '',
  mapCredit: '',
  feedbackMail: '',
  customerCareMail: '',
  recharge: {
    codes: { SDCode: '', APCode: '', OPCode: '' },
    upiAddress: '',
    customPayUrl: '',
    gatewayKey: '',
    placeholderMail: '',
  },
  bills: {
    customerMail: '',
    dore: { deviceId: '', enquiryCode: 0, statusDate: '', searchDate: '', searchEnquiryDate: '' },
    yes: { fetchIp: '', fetchImei: '', payIp: '', payImei: '' },
  },
};

/** index.html starts this fetch, so the settings load in parallel with the scripts. */
declare const settingsReply: Promise<Partial<Settings>>;

export async function readSettings(): Promise<void> {
  // Without them the application still opens, and can say that something is wrong.
  Object.assign(settings, await settingsReply.catch(() => ({})));
  settings.serviceUrl ||= location.origin;
}
