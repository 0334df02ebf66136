import type { Content } from 'pdfmake/interfaces';
import { dateAsRead } from '../../core/format/dates';
import { textOf } from '../../core/format/texts';
import type { UserLoginDataService } from '../../core/session/user-login-data.service';

/** What a certificate shows of the bank. A picture that the bank has not sent is empty, and left out. */
export interface Letterhead {
  name: string;
  address: string;
  logo: string;
  watermark: string;
}

export function letterheadOf(session: UserLoginDataService): Letterhead {
  const bank = session.selectedBankData;
  return {
    name: textOf(bank?.BANK_NAME),
    address: textOf(bank?.BANK_ADDRESS),
    logo: session.pictureOf(bank?.BANK_FULL_LOGO) ?? '',
    watermark: session.pictureOf(bank?.BANK_LOGO) ?? '',
  };
}

export const INK = '#444';

export const watermarkAt = ({ watermark }: Letterhead, x: number, y: number): Content => ({
  image: watermark,
  width: 150,
  opacity: 0.1,
  absolutePosition: { x, y },
});

export const printedDate = (value: unknown): string => dateAsRead(value, 'dd/MM/yyyy');
