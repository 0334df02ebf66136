import type { ApiResponse, BankUserParams, Operation, RowsResponse } from './common.ts';

/** Bytes as the server sends pictures. */
export interface ByteArray {
  type?: 'Buffer';
  data: number[];
}

export interface DeviceCheckRequest {
  flag: 'D';
  device_id: string;
  Device_Token: string | null;
}

/** A client of this device, with the member bank it belongs to. */
export interface DeviceClientRow {
  BANK_SHORT_NAME?: string;
  CLIENT_MST_ID?: number | null;
  LOGIN_USER_ID?: number | string;
  CLIENT_NAME?: string | null;
  CORPORATE_FLAG: 'I' | 'C';
  REGISTER_FLAG?: string;
  INSTI_SUB_MST_ID?: number | string;
  INSTITUTION_NAME?: string;
  SUB_INSTI_NAME?: string;
  CLIENT_PHOTO?: string | null;
  VERSION_NO?: string;
  CHECK_FLAG?: string;
  PATCH_NO?: string | number;
  WORKING_DATE: string;
  BANK_NAME: string;
  BANK_LOGO?: ByteArray;
  PLAY_STORE: string;
  BANK_REG_MST_ID: number | string;
  SECRET_KEY: string;
  URL: string;
  INET_CORP_ID?: string | null;
  INET_USER_ID?: string | null;
  INET_CORPORATE_FLAG?: string | null;
  SLIDER_FLAG?: string;
  CUSTID_REQ_FLAG?: string;
  BANK_WEBSITE?: string;
  TPIN_SET_FLAG?: string;
  TERM_AND_CONDN_URL?: string;
  PRIYACY_POLICY_URL?: string;
  CLIENT_LANGUAGE?: 'E' | 'H' | 'M' | 'G' | 'K';
}

export interface DeviceCheckReply extends ApiResponse {
  token: string;
  Po_Success?: string;
  cursor1?: DeviceClientRow[];
  BANK_LOGO?: ByteArray;
}

export type InetClientCheckRequest = BankUserParams;

/** An internet-banking user of the client: one phone can serve several. */
export interface InetUserRow {
  CORPORATE_FLAG: string;
  INET_CORP_ID: string | null;
  INET_USER_ID: string | null;
  CUSTNAME: string;
}

export interface StartOperations {
  '/auth/local/CheckDeviceNew': Operation<DeviceCheckRequest, DeviceCheckReply>;
  '/api/quandimore/Inet_Client_Check': Operation<InetClientCheckRequest, RowsResponse<InetUserRow>>;
}
