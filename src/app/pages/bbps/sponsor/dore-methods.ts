import type { BbpsId, DoreComplaintMethods, DoreMethodRequest, DoreMethods, DoreReply } from '#contract';
import { BankError, CONTACT } from '../../../core/server/bank-error';
import { reasonAmong } from '../../../core/server/replies';
import { textOf } from '../../../core/format/texts';
import { Ask } from '../shared/requests';

/** A sponsor bank has said no; without a reason it stays open what it has done. A reversal names the request by this id. */
export class SponsorRefusal extends BankError {
  constructor(
    reason: string,
    readonly Bbps_Req_Det_Id: BbpsId | undefined,
  ) {
    super(reason || CONTACT, !!reason);
  }
}

/** Dore says "SUCCESS" in `message`. The reason for anything else stands there too, or in `msg`. */
function accepted<Data>(reply: DoreReply<unknown>, reasonIn: 'message' | 'msg'): DoreReply<Data> {
  if (textOf(reply.message).toUpperCase() === 'SUCCESS') return reply as DoreReply<Data>;
  throw new SponsorRefusal(reasonAmong(reply[reasonIn], reply.message, reply.msg), reply.Bbps_Req_Det_Id);
}

/** One of Dore's methods; a refusal is thrown. The searches of both sponsor banks go this way. */
export const askDore = async <M extends keyof DoreMethods>(
  ask: Ask,
  request: DoreMethodRequest<M>,
  reasonIn: 'message' | 'msg' = 'message',
) => accepted<DoreMethods[M]>(await ask('/api/axisbbps/GetBBPSRequest', request), reasonIn);

export const askDoreComplaints = async <M extends keyof DoreComplaintMethods>(
  ask: Ask,
  request: DoreMethodRequest<M>,
) => accepted<DoreComplaintMethods[M]>(await ask('/api/axisbbps/GETBBPS', request), 'msg');
