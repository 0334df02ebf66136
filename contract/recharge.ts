import type { ApiResponse, Operation } from './common.ts';
import type { ByteArray } from './start.ts';

interface PostDataRequest<Method extends string> {
  Request_From: 'MB';
  Client_Mst_Id: number | string;
  Pre_Switch_Id: number;
  Method_Name: Method;
}

export type RechargeCategoriesRequest = PostDataRequest<'GETCAT'>;

/** Who offers the recharges of one kind. */
export interface RechargeServicesRequest extends PostDataRequest<'GETSET'> {
  Pre_Serv_Id?: number;
  PRE_CAT_CODE: string;
  Pre_Cat_Mst_Id: number;
}

/** A kind of recharge, as the bank sends it. */
export interface RechargeCategoryRow {
  PRE_CAT_MST_ID: number;
  PRE_CAT_NAME: string;
  PRE_CAT_CODE: string;
  PRE_LOGO?: ByteArray | null;
  /** An SVG picture as text. */
  SVG_LOGO?: string | null;
}

export interface RechargeOperatorRow {
  PRE_OPERATOR_MST_ID: number;
  PRE_OPERATOR_NAME: string;
}

/** `data` answers "GETCAT", `cursor2` "GETSET". */
export interface PostDataReply extends ApiResponse {
  data?: RechargeCategoryRow[];
  cursor2?: RechargeOperatorRow[];
}

export interface RechargeOperations {
  '/api/cyberplat/getPostData': Operation<RechargeCategoriesRequest | RechargeServicesRequest, PostDataReply>;
}
