/** Written by the server client into every request that goes out in an envelope, whatever the caller had set. */
export interface CommonRequestParams {
  firstReq?: true;
  loginMode: 'A' | 'B';
  Device_Id: string;
  device_id: string;
  Session_Id: string;
  Source: string;
  src: string;
  hashKey: string;
  bankVersion?: string;
  appVersion?: string;
  request_from: 'MB' | 'CP';
  Request_From: 'MB' | 'CP';
  App_Mode: string;
  Longitude: number | null;
  Latitude: number | null;
  Accuracy: number | null;
}

/** Every reply. Only the number 1 is a successful `code`. */
export interface ApiResponse {
  code: number;
  msg: string;
  message?: string;
  status?: string;
  token?: string;
}

/**
 * A list inside a reply, as a real bank may send it: one record in its place is one row, and null is none. No array
 * method compiles on it: read it with `listOf`. The server client has done that for each `cursor`.
 */
// eslint-disable-next-line no-restricted-syntax -- the only place that may say it
export type Listed<Row> = Row | Row[] | null;

/** The usual reply: rows in `cursor1`. */
export interface RowsResponse<Row> extends ApiResponse {
  cursor1: Row[];
}

/** First row of what the core banking system answers: "00" is success, everything else is explained. */
export interface BankRow {
  RESPONSE_CODE: string;
  RESPONSE_MESSAGE: string;
}

/** Which client of which member bank asks, and as which internet-banking user. */
export interface BankUserParams {
  Bank_Reg_Mst_Id: number | string;
  Client_Mst_ID: number | string;
  Secret_Key: string;
  url: string;
  Inet_Corp_Id: string | null;
  Inet_User_Id: string | null;
  Inet_Corporate_Flag: string | null;
}

/** The same with the client who has logged in, whose id so goes twice, in two spellings. */
export interface BankClientParams extends BankUserParams {
  Client_Mst_Id: number | string;
  Insti_Sub_Mst_Id: number | string;
  login_user_id: number | string;
}

/** The fields with which nearly every request to the core banking system says who asks. */
export interface BankIdentityParams extends BankUserParams {
  CORPORATE_FLAG: string;
  Customer_ID: number | string;
}

/** The same for what the server does by itself, without the core banking system. */
export interface ClientIdentityParams {
  device_id: string;
  login_user_id: number | string;
  request_from: string;
  Client_Mst_Id: number | string;
  Insti_Sub_Mst_Id: number | string;
  CORPORATE_FLAG: string;
}

/** One server operation: what is sent (without the envelope) and what comes back when it went well. */
export interface Operation<Request, Reply extends ApiResponse> {
  request: Request;
  reply: Reply;
}
