import type { ChannelBankRow } from '#contract';

/** A bank whose account can be added. Its logo is a data URL, or "". */
export type ChannelBankRecord = Omit<ChannelBankRow, 'BANK_LOGO'> & { BANK_LOGO: string };

/** The list's entry for all banks that are no members. */
export const isOtherBank = ({ BANK_REG_MST_ID }: ChannelBankRecord): boolean => String(BANK_REG_MST_ID) === '0';
