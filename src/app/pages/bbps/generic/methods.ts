import type {
  BbpsCustomerParam,
  BbpsErrorRow,
  BbpsMethod,
  BbpsMethodReply,
  BbpsMethodRequest,
  BbpsOperands,
} from '#contract';
import { withActualString } from '../../../core/server/actual-string';
import { refusalAmong, requireSuccess } from '../../../core/server/replies';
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

/** The bill service says that all went well with a list of errors that is there and empty. A missing list is a failure. */
export function requireNoErrors(errors: BbpsErrorRow[] | null | undefined, { message }: { message?: string }): void {
  if (!errors || errors.length) throw refusalAmong(firstError(errors), message);
}
