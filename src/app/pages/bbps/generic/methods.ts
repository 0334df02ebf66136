import type {
  BbpsCustomerParam,
  BbpsErrorRow,
  BbpsMethod,
  BbpsMethodReply,
  BbpsMethodRequest,
  BbpsOperands,
  Listed,
} from '#contract';
import { withActualString } from '../../../core/server/actual-string';
import { listOf } from '../../../core/server/lists';
import { reasonAmong, refusalAmong, requireSuccess } from '../../../core/server/replies';
import { valueOf } from '../shared/parameters';
import { AgentBank, agentOf, Ask, BillScope, firstError } from '../shared/requests';

/** The record with its own JSON text. In this flow the text holds an empty object in its own place. */
export const traced = <R extends object>(record: R) => withActualString({ ...record, Actual_String: '' }, {});

/** A method's request in the usual order: the operands, who asks, the method. For another order use `traced`. */
export const methodRequest = <M extends BbpsMethod>(
  scope: BillScope<AgentBank>,
  Method_Name: M,
  first: Partial<BbpsMethodRequest>,
): BbpsMethodRequest<M> => traced({ ...first, ...agentOf(scope), Cat_Mst_Id: scope.category.CAT_MST_ID, Method_Name });

/** The values as operands, from this position on. */
export const operands = (from: number, values: readonly unknown[]): BbpsOperands =>
  Object.fromEntries(values.map((value, at) => [`VARCHAR_${from + at}`, value]));

/** Name and value of five parameters in turn, "" for those that the biller has not. */
export const pairsOf = (params: readonly BbpsCustomerParam[]): string[] =>
  [0, 1, 2, 3, 4].flatMap((at) => [params[at]?.name ?? '', valueOf(params[at])]);

/** The reply as it comes, unless the service has found the request invalid: then it has done nothing, and that is thrown. */
export async function postMethod<M extends BbpsMethod>(ask: Ask, request: BbpsMethodRequest<M>) {
  const reply = (await ask('/api/quandimore/GetBBPSRequest', request)) as BbpsMethodReply<M>;
  if (reply.ValidationSummary) throw refusalAmong(reply.message, reply.msg);
  return reply;
}

/** The reply when it says "SUCCESS"; else it is thrown. */
export const askMethod = async <M extends BbpsMethod>(ask: Ask, request: BbpsMethodRequest<M>) =>
  requireSuccess(await postMethod(ask, request));

/**
 * Why the bill service has refused; nothing when it has not. It says that all went well with a list of errors that is
 * there and empty: a missing one is a failure, with its reason in `message`.
 */
export function reasonsOf(errors: Listed<BbpsErrorRow> | undefined, message: unknown): string[] | undefined {
  const rows = listOf(errors);
  if (errors && typeof errors === 'object' && !rows.length) return undefined;
  const reasons = rows.flatMap((row) => firstError(row) ?? []);
  return reasons.length ? reasons : [reasonAmong(message)];
}

export function requireNoErrors(errors: Listed<BbpsErrorRow> | undefined, { message }: { message?: string }): void {
  const reasons = reasonsOf(errors, message);
  if (reasons) throw refusalAmong(reasons[0], message);
}
