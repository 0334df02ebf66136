import { choose } from './chooser';
import { platform } from './platform';

export interface OfflineAadhaarResult {
  transaction_data?: {
    /** The Aadhaar number. */
    AadhaarInfo?: string | number;
    BasicInfo?: { Name?: string; DOB?: string; Gender?: string };
    DetailedAddress?: { locality?: string; district?: string; state?: string; postalcode?: string | number };
    FaceMatchScore?: number;
  };
}

export interface OfflineAadhaarFailure {
  sdk_response?: string;
  message?: string;
}

export interface OfflineAadhaarOptions {
  /** The `id` with which the bank has started the gateway. */
  zoop_transaction_id: string;
  zoop_env: string;
}

/** Lets the holder of an Aadhaar number prove it and hand over name and address. */
export const offlineAadhaar = {
  /** Gives the holder's data, or nothing when it is called off. Fails with an `OfflineAadhaarFailure`. */
  async start({ zoop_transaction_id, zoop_env }: OfflineAadhaarOptions): Promise<OfflineAadhaarResult | undefined> {
    if (platform.isPhone()) return fail({ message: 'Aadhaar verification is not available on this phone.' });
    if (!zoop_transaction_id || !zoop_env) return fail({ message: 'The Aadhaar verification could not be started.' });
    const chosen = await choose('Offline Aadhaar', PLAYED, ({ title, note }) => [title, note]);
    if (!chosen) return undefined;
    return chosen.result ?? fail({ sdk_response: 'The Aadhaar details could not be verified.' });
  },
};

const fail = (failure: OfflineAadhaarFailure) => Promise.reject<never>(failure);

const holder = (Name: string, AadhaarInfo: string, DOB: string, Gender: string, district: string, house: number) => ({
  title: Name,
  note: `Aadhaar ${AadhaarInfo}`,
  result: {
    transaction_data: {
      AadhaarInfo,
      BasicInfo: { Name, DOB, Gender },
      DetailedAddress: { locality: `${house}, Station Road`, district, state: 'Maharashtra', postalcode: '411005' },
      FaceMatchScore: 96,
    },
  },
});

/** Two customers of the stand-in bank. */
const PLAYED: { title: string; note: string; result?: OfflineAadhaarResult }[] = [
  holder('Asha Kulkarni', '729400100101', '14-03-1988', 'F', 'Pune', 25),
  holder('Nikhil Joshi', '729400100102', '21-07-1992', 'M', 'Nashik', 26),
  { title: 'A failure', note: 'The details are not verified' },
];
