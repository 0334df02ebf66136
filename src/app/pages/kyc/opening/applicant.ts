import type { DeviceClientRow } from '#contract';
import type { ApiService } from '../../../core/server/api.service';
import { textOf } from '../../../core/format/texts';
import type { UserLoginDataService } from '../../../core/session/user-login-data.service';

/** The bank as the device check has named it. For a phone that it does not know, the session holds the whole reply. */
export function bankRecordOf({ beforeLoginInfo }: UserLoginDataService): Partial<DeviceClientRow> {
  return beforeLoginInfo.cursor1?.[0] ?? beforeLoginInfo;
}

/** What an earlier applicant has proven must never go into the next application. */
export function forgetApplicant(apiService: ApiService): void {
  apiService.verifyPANDetail = apiService.IdentityProof = undefined;
  holdAddressProof(apiService, {});
}

/** What the address-proof page leaves for the preview. */
export type AddressResults = Pick<
  ApiService,
  'aadharuserDetail' | 'driveingLicesObj' | 'VoterverifyObj' | 'PassportverifyObj' | 'AddressImage'
>;

/** Replaces all of them, so that no earlier result stays behind. */
export function holdAddressProof(apiService: ApiService, results: AddressResults): void {
  apiService.aadharuserDetail = results.aadharuserDetail;
  apiService.driveingLicesObj = results.driveingLicesObj;
  apiService.VoterverifyObj = results.VoterverifyObj;
  apiService.PassportverifyObj = results.PassportverifyObj;
  apiService.AddressImage = results.AddressImage;
}

/** What the address proof says about the applicant. What it does not say is unset. */
export interface ProvenPerson {
  user_name?: string;
  /** The line below the name. */
  AddressDetils?: string;
  /** What is sent as the address. */
  taluka?: string;
  state?: string;
  Pincode?: string;
  AadharNumber?: string;
  DOB?: string;
}

const given = (value: unknown) => textOf(value) || undefined;

/** From one proof only: Aadhaar, else licence, else voter ID, else passport. Licence and passport give nothing. */
export function provenPersonOf({
  aadharuserDetail,
  driveingLicesObj,
  VoterverifyObj: voter,
}: ApiService): ProvenPerson {
  if (aadharuserDetail) {
    const { AadhaarInfo, BasicInfo, DetailedAddress: address } = aadharuserDetail.transaction_data ?? {};
    return {
      user_name: given(BasicInfo?.Name),
      AddressDetils: textOf(address?.locality) + textOf(address?.postalcode),
      taluka: given(address?.district),
      state: given(address?.state),
      Pincode: given(address?.postalcode),
      AadharNumber: given(AadhaarInfo),
      DOB: given(BasicInfo?.DOB),
    };
  }
  if (driveingLicesObj || !voter) return {};
  const part = given(voter.part_name);
  return { user_name: given(voter.name), AddressDetils: part, taluka: part, state: given(voter.state) };
}
