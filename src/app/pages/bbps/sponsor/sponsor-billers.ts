import type { BbpsId } from '#contract';
import { withActualString } from '../../../core/server/actual-string';
import { listOf } from '../../../core/server/lists';
import { refusalAmong, requireSuccess } from '../../../core/server/replies';
import type { BillerSource } from '../shared/biller-picker';
import { AgentBank, agentOf, Ask, BillScope, firstError } from '../shared/requests';

export const SPONSOR_PICKER = `<biller-picker withReceipts [heading]="CategoryName().CATEGORY_NAME" />`;

/** How the sponsor banks' requests end. */
export const sponsorTail = (scope: BillScope<AgentBank>) => ({
  ...agentOf(scope),
  Actual_String: '',
  Client_Mst_ID: scope.login.CLIENT_MST_ID,
  Bbps_Set_Mst_Id: scope.login.BBPS_SET_MST_ID,
});

/** What the pickers of both sponsor banks have in common: all but the list of a category's billers. */
export const sponsorBillers = <Row extends { id?: BbpsId }>(
  ask: Ask,
  scope: BillScope<AgentBank>,
): Omit<BillerSource<Row>, 'nameField' | 'fetchBillerList'> => ({
  async fetchSubBillerList({ id }) {
    const request = withActualString({
      VARCHAR_1: id,
      Method_Name: 'GetSubBillerList' as const,
      ...sponsorTail(scope),
    });
    const { errorMessages, data } = requireSuccess(await ask('/api/quandimore/GETBBPS ', request));
    if (listOf(errorMessages).length) throw refusalAmong(firstError(errorMessages));
    return listOf<object>(data) as Row[];
  },
  adhocFlagOf: (biller) => biller.ADHOC_FLAG,
  listFields: { Cat_Mst_Id: scope.category.CATEGORY_KEYWORD, Client_Mst_ID: scope.login.CLIENT_MST_ID },
  unlinkFields: (biller) => ({ Adhoc_Flag: biller.ADHOC_FLAG, Client_Mst_ID: scope.login.CLIENT_MST_ID }),
  unlinkQuestion: 'Do You Want To Clear History ?',
});
