// The catalogue's billers and their parameters, as each of the three services describes them.
import type {
  BbpsBillerRow,
  BbpsCustomerParam,
  DoreBillerRow,
  DoreFormField,
  Listed,
  YesBillerParamRow,
  YesBillerRow,
} from '#contract';
import { oneOrMany } from '../../core/operations.ts';
import { type Biller, hasBills } from './catalogue.ts';

/** The `Bbps_Set_Mst_Id` of each service. */
export const [GENERIC, DORE, YES] = [1, 2, 3] as const;

const takesAnyAmount = ({ kind }: Biller) => !['exact', 'dated'].includes(kind);
const fetchRequirementOf = (biller: Biller) =>
  !hasBills(biller) ? 'NOT_SUPPORTED' : biller.kind === 'above' ? 'OPTIONAL' : 'MANDATORY';
const validationOf = ({ kind }: Biller) => (kind === 'validated' ? 'MANDATORY' : 'NOT_SUPPORTED');

export const genericRow = (biller: Biller): BbpsBillerRow => ({
  id: biller.id,
  name: biller.name,
  isParent: biller.kind === 'group' ? 1 : 0,
  acceptsAdhoc: takesAnyAmount(biller),
  fetchRequirement: fetchRequirementOf(biller),
  blrSupportBillValidation: validationOf(biller),
});

/** The parameters in a reply. Of a biller without bills the only one comes alone, not in a list. */
export const sentForm = <T>({ kind }: Biller, form: T[]): Listed<T> => (kind === 'free' ? oneOrMany(form) : form);

export const genericForm = ({ parameters }: Biller): BbpsCustomerParam[] =>
  parameters.map(({ name, numeric, min, max, optional }) => ({
    name,
    type: numeric ? 'NUMERIC' : 'ALPHANUMERIC',
    isMandatory: optional ? 0 : 1,
    minLength: min,
    maxLength: max,
  }));

const DORE_FLAGS = { free: '1', exact: '2', above: '3', toll: '3', validated: '4', dated: '6', group: '2' };

export const doreRow = ({ id, name, kind }: Biller): DoreBillerRow => ({
  name,
  corpCode: id,
  adhocFlag: DORE_FLAGS[kind],
  ...(kind === 'group' && { isParent: '1', id }),
});

/** Dore sends a row without a description too, which is no field. */
export const doreForm = ({ parameters }: Biller): DoreFormField[] => [
  ...parameters.map(({ name, numeric, min, max, optional }, at) => ({
    fieldDesc: name,
    name: `field${at + 1}`,
    fieldFormat: numeric ? '2' : '1',
    fieldIdentify: at === 0 ? '11' : null,
    minLength: optional ? '0' : String(min),
    length: String(max),
  })),
  { fieldDesc: null, name: 'channel' },
];

export const yesRow = (biller: Biller): YesBillerRow => ({
  billerId: biller.id,
  billerName: biller.name,
  billerCategoryName: biller.category,
  billerAcceptsAdhoc: String(takesAnyAmount(biller)),
  fetchRequirement: fetchRequirementOf(biller),
  paymentAmountExactness: !hasBills(biller) ? null : biller.kind === 'above' ? 'Exact and above' : 'Exact',
  supportBillValidation: validationOf(biller),
  ...(biller.kind === 'group' && { isParent: true, id: biller.id }),
});

/** YES knows no optional parameters. */
export const yesForm = ({ parameters }: Biller): YesBillerParamRow[] =>
  parameters
    .filter(({ optional }) => !optional)
    .map(({ name, numeric, min, max }) => ({
      paramName: name,
      dataType: numeric ? 'NUMERIC' : 'ALPHANUMERIC',
      minLength: min,
      maxLength: max,
      regex: numeric ? '^[0-9]+$' : null,
    }));
