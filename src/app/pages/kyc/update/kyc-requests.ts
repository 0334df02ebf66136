import type {
  KycDocumentType,
  KycImageRequest,
  KycOcrRequest,
  KycSaveRequest,
  KycStatusRequest,
  KycUserParams,
} from '#contract';
import { bankIdentity } from '../../../core/session/bank-identity';
import { bareBase64 } from '../../../core/format/images';
import { karzaUser } from '../../../core/requests/verification';
import type { UserLoginDataService } from '../../../core/session/user-login-data.service';
import type { KycForm } from './kyc-form';

export interface KycCustomer extends KycUserParams {
  Customer_Id: number | string;
}

export function kycCustomerOf(session: UserLoginDataService): KycCustomer {
  const { Bank_Reg_Mst_Id, Secret_Key, Inet_Corp_Id, Inet_User_Id, Inet_Corporate_Flag, Customer_ID } =
    bankIdentity(session);
  return { Bank_Reg_Mst_Id, Secret_Key, Inet_Corp_Id, Inet_User_Id, Inet_Corporate_Flag, Customer_Id: Customer_ID };
}

export const kycStatusOf = (customer: KycCustomer): KycStatusRequest => ({ REQKEYWORD: 'CKYCDATA', ...customer });

export const kycDetailsOf = (customer: KycCustomer, form: KycForm): KycSaveRequest => ({
  REQKEYWORD: 'CKYCCUST',
  ...customer,
  Cust_Maiden_Pref: form.CUST_MAIDEN_PREF()?.KEY ?? '',
  Cust_Maiden_Fname: form.CUST_MAIDEN_FNAME(),
  Cust_Maiden_Mname: form.CUST_MAIDEN_MNAME(),
  Cust_Maiden_Lname: form.CUST_MAIDEN_LNAME(),
  Father_Spou_Name_Flag: form.isSpouse() ? 'S' : 'F',
  Cust_Fath_Spou_Pref: form.FCustTitleName()?.KEY ?? '',
  Cust_Fath_Spou_Fname: form.FFName(),
  Cust_Fath_Spou_Mname: form.FMName(),
  Cust_Fath_Spou_Lname: form.FLName(),
  Cust_Mother_Pref: form.MCustTitleName()?.KEY ?? '',
  Cust_Mother_Fname: form.MFName(),
  Cust_Mother_Mname: form.MMName(),
  Cust_Mother_Lname: form.MLName(),
  Place_Of_Birth: form.Place_Of_Birth(),
  Pan: form.pannumber(),
  Aadhaar_Card: form.aadharnumber(),
  Email_Id: form.Email_Id(),
});

export const kycImageOf = (
  { Bank_Reg_Mst_Id, Secret_Key, Inet_Corp_Id, Inet_User_Id, Inet_Corporate_Flag }: KycCustomer,
  CustDet_Id: number | string,
  Document_Type: KycDocumentType,
  picture: string,
): KycImageRequest => ({
  REQKEYWORD: 'CKYCDOC',
  ...{ Bank_Reg_Mst_Id, Secret_Key, Inet_Corp_Id, Inet_User_Id, Inet_Corporate_Flag },
  CustDet_Id,
  Document_Type,
  Document_Number: '',
  Document_Date: '',
  Document_expiryDate: '',
  Document_mst_Id: '',
  Image: bareBase64(picture),
});

/** The kinds of address proof that are a driving licence. */
const LICENCES = [35, 42];

export const kycReadingOf = (picture: string, addressProofKind: string | number): KycOcrRequest => ({
  Method: 'KYCOCR',
  APICode: 'ocr/kyc',
  ...karzaUser(),
  fileB64: bareBase64(picture),
  maskAadhaar: 'false',
  hideAadhaar: 'false',
  conf: 'true',
  docType: LICENCES.includes(Number(addressProofKind)) ? 'dl' : 'PAN',
  checkBlur: 'false',
  checkBlackAndWhite: 'false',
  checkCutCard: 'false',
  checkBrightness: 'false',
});
