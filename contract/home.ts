import type { ByteArray } from './start.ts';

/** The member bank, built from the login record; nearly every request takes the bank's identity from it. */
export interface SelectedBankRecord {
  BANK_ADDRESS: string;
  BANK_FULL_LOGO?: ByteArray | null;
  BANK_LOGO?: ByteArray | null;
  BANK_NAME: string;
  BANK_REG_MST_ID: number;
  BBPS_FLAG?: string;
  BBPS_SET_MST_ID?: number;
  BBPS_SHORT_CODE?: string;
  BBPS_USER_ID?: string;
  CBS_CUSTOMER_ID: string;
  CLIENT_MST_ID: number;
  INET_CORPORATE_FLAG: string | null;
  INET_CORP_ID: string | null;
  INET_USER_ID: string | null;
  MOBILE_BANK_TRAN_FLAG: string;
  SECRET_KEY: string;
  SUB_AG_MST_ID?: number;
  THEME?: string;
  THEME_1?: string;
  URL: string;
  CUSTNAME?: string;
}

// eslint-disable-next-line @typescript-eslint/no-empty-object-type -- filled with the area
export interface HomeOperations {}
