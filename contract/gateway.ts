import type { ApiResponse, ClientIdentityParams, Listed, Operation } from './common.ts';

export interface PgReferenceNoRequest extends Omit<ClientIdentityParams, 'device_id' | 'request_from'> {
  opKeyword: 'GETREFNO';
}

/** `msg` is exactly "Success" when `result` is the new reference. */
export interface PgReferenceNoReply extends ApiResponse {
  result?: string | number;
}

/** What the server encrypts for the gateway. */
export interface PgEncryptRequest {
  ENCRYPTEDKEY: string;
  MERCHANT_ID: number | string;
  USER_LOGIN_CODE: string;
  USER_LOGIN_PASSWORD: string;
  TRANSACTION_AMOUNT: string;
  PG_KEYWORD: string;
  REQ_CLIENT_TRAN_REF_NO: string;
  ORDER_DETAILS: string;
  PAYER_DETAILS: string;
  TRANSACTION_DATE: string;
  TRANSACTION_TIME: string;
  ORIGINAL_URL: string;
  RETURN_URL: string;
}

export interface PgEncryptReply extends ApiResponse {
  /** The query for the gateway's address. */
  eURL: string;
}

export interface PgResponseCheckRequest {
  Reference_No: string;
  Method_Name: 'checkPGResponce';
}

export interface PgResponseCheckReply extends ApiResponse {
  /** "00" in the first row means paid. */
  data?: Listed<{ RESPONSE_CODE?: string | null; RESPONSE_MESSAGE?: string | null }>;
}

export interface GatewayOperations {
  '/api/quandimore/ReferenceNo': Operation<PgReferenceNoRequest, PgReferenceNoReply>;
  '/api/axisbbps/EncryptRequest': Operation<PgEncryptRequest, PgEncryptReply>;
  '/api/axisbbps/checkPGResponce': Operation<PgResponseCheckRequest, PgResponseCheckReply>;
}
