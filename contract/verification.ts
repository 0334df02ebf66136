// What KYC and the credit report both ask of the outside verification services.
import type { ApiResponse, Listed } from './common.ts';

/** Who asks one of the two verification services behind the bank's proxies. */
export interface VerificationUser {
  UserId: number | string;
  VerificationKey: string;
}

/** These requests name the envelope's fields at fixed places; the server client fills them in. */
export type ProxyPlaces = Record<'Longitude' | 'Latitude' | 'Accuracy' | 'App_Mode' | 'Request_From', ''>;

/** The bureau and these services send texts, numbers and now and then a list of codes, and leave out the unknown. */
export type BureauValue = Listed<string> | number;
export type BureauFields<Name extends string> = Partial<Record<Name, BureauValue>>;

export interface PanRow {
  pan_status?: string;
  pan_number?: string;
  first_name?: string;
  middle_name?: string | null;
  last_name?: string;
}

export interface MobileAuthOtpRequest extends VerificationUser, ProxyPlaces {
  Method: 'Mobile_AuthOTP';
  APICode: 'mobile/otp';
  Device_Id: '';
  MobileNo: string;
}

export interface MobileAuthOtpReply extends ApiResponse {
  request_id?: string;
  /** Empty when nobody has this number. */
  result?: Record<string, unknown> | null;
}

export interface MobileDetailsRequest extends VerificationUser, ProxyPlaces {
  Method: 'Mobile_Details';
  APICode: 'mobile/details';
  Device_Id: '';
  Request_id: string | undefined;
  OTP: string;
}

export interface MobileDetailsReply extends ApiResponse {
  /** 101: the OTP was right. */
  'status-code'?: number | string;
  result?: {
    contact?: BureauFields<'address' | 'email_id'>;
    /** `date_of_birth` is "14-03-1988". */
    identity?: BureauFields<'name' | 'date_of_birth'>;
  } | null;
}
