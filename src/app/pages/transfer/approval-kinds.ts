/** The kinds of requests that transfer money and get an advice, by the bank's codes. */
export const WITH_PDF = ['FUND_OWN', 'FUND_OTHER', 'FUND_NEFT', 'FUND_RTGS', 'QUICK_OTH', 'QUICK_SAME', 'P2A', 'P2P'];

/** The bank puts its words between hyphens: "00-The request has been approved.-S2210". */
export const wordsIn = (message: string): string | undefined => message.split('-')[1];

/** Whether a request moves money: a transfer of any kind, or a deposit that is opened or closed early. */
export const movesMoney = (code: string) => /^(FUND|QUICK|P2|DEPO)/.test(code);
