import type { BbpsComplaintListRow, BbpsComplaintRecord, LoginInfoRecord } from '#contract';
import type { AlertService } from '../../../core/alert.service';
import { messageOf } from '../../../core/server/bank-error';
import { noneIfSaidSo, requireRecords, requireSome, requireSuccess } from '../../../core/server/replies';
import { storage } from '../../../device/storage';
import { Ask, complainantOf, listIn } from './requests';

/** What the sponsor banks let a complaint be about, in their words. Dore gets the position, counted from 1. */
export const DISPOSITIONS = [
  'Transaction Successful, account not updated',
  'Amount deducted, biller account credited but transaction ID not received Transaction',
  'Amount deducted, biller account not credited & transaction ID not received Transaction',
  'Amount deducted multiple times Transaction',
  'Double payment updated Transaction',
  'Erroneously paid in wrong account Transaction',
  'Others, provide details in description Transaction',
];
export const SERVICE_REASONS = {
  Agent: [
    'Agent not willing to print receipt Agent',
    'Agent misbehaved Agent',
    'Agent outlet closed Agent',
    'Agent denying registration of complaint Agent',
    'Agent not accepting certain bills Agent',
    'Agent overcharging Agent',
  ],
  Biller: [
    'Biller available. Unable to transact Biller/System',
    'Multiple failure for same biller Biller/System',
    'Denomination not available Biller',
    'Incorrect bill details displayed Biller',
    'Incomplete / No details reflecting',
  ],
};

type ComplaintFields = Omit<
  BbpsComplaintRecord,
  keyof ReturnType<typeof complainantOf> | 'Bbps_Ag_Mst_Id' | 'Trantime' | 'Error_Message'
>;

export const complaintRecord = (
  login: LoginInfoRecord,
  fields: ComplaintFields & { client_mst_id?: number | string },
): BbpsComplaintRecord => ({
  ...complainantOf(login),
  Bbps_Ag_Mst_Id: '',
  Trantime: '',
  Error_Message: '',
  ...fields,
});

/** Enters a complaint that the bill service has taken. It exists whatever the register answers, so its id is always told. */
export async function SaveComplaintDataToService(
  ask: Ask,
  alertCtrl: AlertService,
  record: BbpsComplaintRecord,
): Promise<void> {
  try {
    requireSuccess(await ask('/api/quandimore/BbpsComplentDetails', record));
  } catch (error) {
    void alertCtrl.showToastBottom(messageOf(error));
  }
  await alertCtrl.showLongToast(`Complaint Registered successfully. Compliant Id: ${record.Complent_ID}`);
}

/** The complaints in the register between two days. That there are none is thrown. */
export async function listComplaints(
  ask: Ask,
  login: LoginInfoRecord,
  FromDate: string,
  UpToDate: string,
): Promise<BbpsComplaintListRow[]> {
  const request = { ...complainantOf(login), FromDate, UpToDate };
  const rows = await ask('/api/quandimore/Get_BBPS_Complaint_Data', request).then(requireRecords).catch(noneIfSaidSo);
  return requireSome(rows, 'No Record Available');
}

const STORED = 'complaintsEnquiry';

/** The references of the complaints that this phone has raised through Dore. */
export const storedComplaints = {
  /** Nothing when there are none, or when they cannot be read; that the customer is told. */
  read(alertCtrl: AlertService): { ref: string }[] | undefined {
    const text = storage.get(STORED);
    try {
      JSON.parse(text ?? 'null');
    } catch (error) {
      void alertCtrl.showToastBottom((error as Error).message);
    }
    return listIn(text);
  },

  add(ref: string): void {
    storage.set(STORED, JSON.stringify([...(listIn(storage.get(STORED)) ?? []), { ref }]));
  },
};
