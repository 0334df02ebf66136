/** The kinds of requests that transfer money and get an advice, by the bank's codes. */
export const WITH_PDF = ['FUND_OWN', 'FUND_OTHER', 'FUND_NEFT', 'FUND_RTGS', 'QUICK_OTH', 'QUICK_SAME', 'P2A', 'P2P'];

/** All that move money: those, IMPS, and a deposit that is closed early. */
export const MOVING_MONEY = [...WITH_PDF, 'FUND_IMPS', 'DEPOMATU'];
