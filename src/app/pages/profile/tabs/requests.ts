import type { ClientRegistrationRecord, LoginInfoRecord } from '#contract';
import { writeDate } from '../../../core/format/dates';
import { Proofs, Slot, SLOTS } from './picture-slots';
import { ProfileValues, sentFields, SHORT_DATE } from './profile-fields';

/** By the login's `approvalflag`: a new request, a renewed one, a change. */
const OPFLAGS: Record<string, string> = { N: 'N', R: 'U', Y: 'M' };

export interface Profile {
  values: ProfileValues;
  proofs: Proofs;
  /** A code, "-" and a letter: "11-I". */
  customerTypeID: string;
  clientphoto: string;
  /** Of the profile that was loaded. */
  Client_Req_Det_Id?: number | string;
}

const today = () => writeDate(new Date(), SHORT_DATE);

const fixedFields = (login: LoginInfoRecord): ClientRegistrationRecord => ({
  login_user_id: login.LOGIN_USER_ID,
  comp_flag: 'Y',
  active_status_date: today(),
  client_language: 'E',
  enter_user_id: 0,
  request_from: 'MB',
  reject_reason: '',
  Thumb_Mst_Id: '1',
  Thumb_Device_No: '',
  Thumb_Device_Det: '',
  Thumb_Active_Flag: '',
  approval_flag: login.approvalflag,
  Reported_By: '',
  KYC_Complete_Flag: 'Y',
  Payment_Hold_Flag: '',
  Payment_Hold_Reason: '',
});

/** Reads the stored profile. The server wants nearly every field of a save in it, empty. */
export function viewRequest(login: LoginInfoRecord): ClientRegistrationRecord {
  const empty = [
    ...Object.keys(sentFields({})).filter((field) => field !== 'business_type'),
    ...[SLOTS.A, SLOTS.I, SLOTS.C].flatMap(({ sentAs }) => sentAs),
    ...['customer_type', 'client_name', 'mobile_no', 'phone_1', 'enter_desc', 'Dealer_Mst_Id', 'client_photo'],
  ];
  return {
    ...Object.fromEntries(empty.map((field) => [field, ''])),
    ...fixedFields(login),
    client_req_det_id: login.CLIENT_REQ_DET_ID,
    gst_reg_date: today(),
    taxable_flag: 'Y',
    opflag: 'V',
    Insti_Sub_Mst_Id: login.CLIENT_MST_ID,
    Client_Mst_Id: login.CLIENT_MST_ID,
  };
}

export function saveRequest(login: LoginInfoRecord, profile: Profile): ClientRegistrationRecord {
  const { firstname = '', middlename = '', lastname = '' } = profile.values;
  const record: ClientRegistrationRecord = {
    ...sentFields(profile.values),
    ...fixedFields(login),
    client_req_det_id: profile.Client_Req_Det_Id ?? '0',
    customer_type: profile.customerTypeID.split('-')[0],
    client_name: `${firstname} ${middlename} ${lastname}`,
    mobile_no: login.LOGIN_USER_ID,
    phone_1: login.LOGIN_USER_ID,
    enter_desc: firstname.trim(),
    Dealer_Mst_Id: '1',
    opflag: OPFLAGS[login.approvalflag ?? 'N'],
    Insti_Sub_Mst_Id: '',
    client_photo: profile.clientphoto,
  };
  for (const slot of Object.keys(SLOTS) as Slot[]) {
    const [id, picture] = SLOTS[slot].sentAs;
    record[id] = profile.proofs[slot].id;
    record[picture] = profile.proofs[slot].picture;
  }
  return record;
}
