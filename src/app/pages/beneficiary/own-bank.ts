/** Under these captions the menu leads to the payees at this bank; all others mean those at other banks. */
const OWN_BANK = ['Own Beneficiary', 'Own Bank Beneficiary', 'Own Beneficiery'];

export const isOwnBank = (caption: string | undefined): boolean => OWN_BANK.includes(caption ?? '');
