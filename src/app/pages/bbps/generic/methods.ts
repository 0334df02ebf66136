import type {
  BbpsCustomerParam,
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

/** The reply as it comes: the caller has to ask `reasonsOf`. */
export const postMethod = async <M extends BbpsMethod>(ask: Ask, request: BbpsMethodRequest<M>) =>
  (await ask('/api/quandimore/GetBBPSRequest', request)) as BbpsMethodReply<M>;

/** Whether a list of errors has come, empty or not. Some methods refuse by sending none. */
export const isListed = (errors: unknown): boolean => !!errors && typeof errors === 'object';

/** The reply, once it holds what `answerIn` looks for. A refusal is thrown. */
export async function askMethod<M extends BbpsMethod>(
  ask: Ask,
  request: BbpsMethodRequest<M>,
  answerIn: (reply: BbpsMethodReply<M>) => unknown,
): Promise<BbpsMethodReply<M>> {
  const reply = await postMethod(ask, request);
  if (!isInvalid(reply)) requireSuccess(reply);
  const reasons = reasonsOf(reply, answerIn(reply));
  if (reasons) throw refusalAmong(...reasons);
  return reply;
}

/** The rows that a method lists, possibly none. A missing list is empty, unless `message` says why it is missing. */
export async function askList<M extends BbpsMethod, Row>(
  ask: Ask,
  request: BbpsMethodRequest<M>,
  listIn: (reply: BbpsMethodReply<M>) => Listed<Row> | undefined,
): Promise<Row[]> {
  return listOf(listIn(await askMethod(ask, request, (reply) => listIn(reply) ?? !reasonAmong(reply.message))));
}

/** Whether the service has found the request invalid: then it has done nothing, whatever else it says. */
export const isInvalid = ({ ValidationSummary }: BbpsMethodReply): boolean =>
  Object.keys(Object(ValidationSummary)).length > 0;

/**
 * Why the bill service has refused; nothing when it has not. It may refuse with "SUCCESS": then its reasons stand in rows
 * of errors, or in `message` when the request was invalid or the reply lacks its `answer`.
 */
export function reasonsOf(reply: BbpsMethodReply, answer: unknown): string[] | undefined {
  const rows = [...listOf(reply.errorMessages), ...listOf(reply.errors)];
  if (!rows.length && !isInvalid(reply) && answer) return undefined;
  const reasons = rows.flatMap((row) => firstError(row) ?? []);
  return reasons.length ? reasons : [reasonAmong(reply.message)];
}
