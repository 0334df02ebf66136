import { textOf } from '../../core/fields.ts';
import type { OperationTable } from '../../core/operations.ts';
import { malformed } from '../../core/refusals.ts';

const categories = [
  { PRE_CAT_MST_ID: 1, PRE_CAT_NAME: 'Prepaid Mobile', PRE_CAT_CODE: 'MOB' },
  { PRE_CAT_MST_ID: 2, PRE_CAT_NAME: 'Prepaid DTH', PRE_CAT_CODE: 'DTH' },
];
const operators = ['Bharat Mobile', 'Konkan Tel', 'Sahyadri Cell'];

export function recharge(operations: OperationTable): void {
  operations.on('/api/cyberplat/getPostData', (request) => {
    const method = textOf(request, 'Method_Name');
    const done = { code: 1, msg: 'SUCCESS' };
    switch (method) {
      case 'GETCAT':
        return { ...done, data: categories };
      case 'GETSET':
        return {
          ...done,
          cursor2: operators.map((PRE_OPERATOR_NAME, index) => ({ PRE_OPERATOR_MST_ID: index + 1, PRE_OPERATOR_NAME })),
        };
      default:
        return malformed(`There is no method ${method}.`);
    }
  });
}
