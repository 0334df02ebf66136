import type { ApiResponse, ClientIdentityParams, Operation } from './common.ts';

export interface SetTpinRequest extends ClientIdentityParams {
  otp: string;
  Tpin: string;
  Tpin_Slt: '';
}

export interface FingerprintSettingRequest {
  Client_Mst_Id: number | string;
  Enter_User_Type: '';
  Enter_User_Id: '';
  Enter_Desc: '';
  Enable_Flag: 'Y' | 'N';
}

export interface SaveLanguageRequest extends ClientIdentityParams {
  client_language: 'E' | 'H' | 'M' | 'G' | 'K';
}

export interface SettingsOperations {
  '/api/quandimore/Kavu_Accept_Term': Operation<{ Client_Mst_Id: number | string }, ApiResponse>;
  '/auth/local/Set_TPin': Operation<SetTpinRequest, ApiResponse>;
  '/api/quandimore/ActivateFingureprint': Operation<FingerprintSettingRequest, ApiResponse>;
  '/api/quandimore/SaveLanguage': Operation<SaveLanguageRequest, ApiResponse>;
}
