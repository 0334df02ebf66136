// The tasks of the identity-verification proxy. The server client adds the phone, its position and the bank's code.
import type { CardInfo, IdVerificationRequest, IdVerificationTask, ProofKind } from '#contract';
import { dateAsRead } from '../../core/format/dates';
import { zoopUser } from '../../core/requests/verification';
import { settings } from '../../core/settings';

export const ID_VERIFICATION = '/api/zoopone/zoop_process';

/** The failure text, quotes included, with which the proxy refuses a picture. */
export const UNREADABLE_PICTURE = '"Invalid Value for id_image"';

/** The service has this one wording for every document, with the blank at its end. */
const consent = {
  Consent: 'Y',
  consentText:
    'Verifying pan card number in a image which is user select by user is pan image or not for testing purpose ',
} as const;

const request = (task: IdVerificationTask): IdVerificationRequest => ({ ...task, ...zoopUser() });

export const gatewayStart = () =>
  request({
    Method: 'GatewayId',
    APICode: 'gateway/offline-aadhaar/init',
    Id_Image: '',
    Verify_Data: 'Y',
    Consent: 'Y',
    face_match: 'Y',
    response_url: settings.verificationCallbackUrl,
    purpose: 'test',
    consentText: '',
  });

export const panCardReading = (Id_Image: string) =>
  request({ Method: 'Id_OCR', APICode: 'Id_OCR', Id_Image, Verify_Data: 'Y', ...consent });

export const proofReading = (Card_Type: ProofKind, Id_Image: string) =>
  request({ Method: 'Id_OCR', APICode: 'Id_OCR/V2', Card_Type, Id_Image, Verify_Data: 'Y', ...consent });

export const panByNumber = (PanNo: string) => request({ Method: 'Pan', APICode: 'Pan', PanNo });

export const licenceCheck = ({ card_id, dob }: CardInfo) =>
  request({
    Method: 'Verify_DrivingLicense',
    APICode: 'Verify_dl_Advance/v2',
    License_No: card_id,
    Date_of_Birth: dob && dateAsRead(dob, 'dd-MM-yyyy'),
    ...consent,
  });

export const voterCheck = ({ voter_id, dob }: CardInfo) =>
  request({ Method: 'Verify_Voter', APICode: 'Verify_Voter/v2', Epic_No: voter_id, Date_of_Birth: dob, ...consent });

export const passportCheck = ({ voter_id, dob }: CardInfo) =>
  request({ Method: 'Verify_Passport', APICode: 'Verify_Passport', Epic_No: voter_id, Date_of_Birth: dob, ...consent });
