import type { ClientBankDetailsRequest, ClientBankRecord } from '#contract';
import { type ClientAccount, clientAccountsOf } from '../../core/client-accounts.ts';
import type { Context } from '../../core/context.ts';
import { branchOfIfsc } from '../../core/directory.ts';
import { textOf } from '../../core/fields.ts';
import { identity } from '../../core/identity.ts';
import { done, type OperationTable, type Received, rows } from '../../core/operations.ts';
import { otpPurposes } from '../../core/otp-purposes.ts';
import { proofColumns, proofOf } from '../../core/proofs.ts';
import { malformed, refuse } from '../../core/refusals.ts';

type Request = Received<ClientBankDetailsRequest>;

export function bankAccounts(operations: OperationTable): void {
  operations.on('/api/quandimore/ClientBankDetails', (request, context) => {
    const accounts = clientAccountsOf(context);
    const list = () => ({ ...done, data: accounts.all.map((account) => rowOf(context, account)) });
    const opflag = textOf(request, 'Opflag');
    if (opflag === 'V') return list();
    if (!['N', 'M', 'D'].includes(opflag)) malformed(`There is no Opflag ${opflag}.`);
    context.bank.otps.spend(context, otpPurposes.BA);

    if (opflag === 'N') {
      const details = detailsOf(request, context);
      const added = accounts.add(details.proof ? details : refuse('Please add a proof of the account.'));
      if (request.Default_Flag === 'Y') accounts.primary = added;
      return list();
    }

    const account = accountOf(request, context);
    if (opflag === 'D') {
      if (account === accounts.primary) refuse('The primary account cannot be removed.');
      accounts.all = accounts.all.filter((other) => other !== account);
      return done;
    }
    if (!account.here) Object.assign(account, detailsOf(request, context, account));
    if (request.Default_Flag === 'Y') accounts.primary = account;
    return done;
  });

  operations.on('/api/quandimore/Get_Client_Doc_Details', (request, context) => {
    const account = accountOf(request, context);
    return rows([{ ...rowOf(context, account), ...proofColumns('B', account.proof) }]);
  });

  operations.on('/api/quandimore/Get_KAVUBANK', (_request, { customer, origin }) => {
    const own = {
      BANK_NAME: identity.name,
      BANK_LOGO: identity.logo ?? null,
      BANK_REG_MST_ID: String(identity.registrationId),
      SECRET_KEY: identity.secretKey,
      URL: origin,
    };
    const other = { BANK_NAME: 'Other Bank', BANK_LOGO: null, BANK_REG_MST_ID: '0' };
    return rows(customer.id === '100113' ? [own] : [own, other]); // Rohan Mehta is offered no other bank
  });
}

function accountOf(request: Pick<Request, 'Client_Bank_Mst_Id'>, context: Context): ClientAccount {
  const id = Number(textOf(request, 'Client_Bank_Mst_Id'));
  return clientAccountsOf(context).all.find((account) => account.id === id) ?? refuse('There is no such account.');
}

/** An account at another bank, as the form describes it. */
function detailsOf(request: Request, context: Context, changed?: ClientAccount): Omit<ClientAccount, 'id'> {
  const { ifsc } = branchOfIfsc(textOf(request, 'Bank_Ifsc')) ?? refuse('The bank does not know this IFSC.');
  const number = textOf(request, 'Bank_Ac_Number');
  const isSame = (other: ClientAccount) => other.number === number && other.ifsc.slice(0, 4) === ifsc.slice(0, 4);
  if (clientAccountsOf(context).all.some((other) => other !== changed && isSame(other)))
    refuse('This account is in your list already.');
  const proof = proofOf('B', request.DocMstID_Bank, request.Doc_IMG_Bank);
  const [holder, type] = [textOf(request, 'Bank_Ac_Name'), textOf(request, 'Bank_Ac_Type')];
  return { ifsc, number, holder, type, ...(proof && { proof }) };
}

function rowOf(context: Context, account: ClientAccount): ClientBankRecord {
  const customer = account.here?.customer;
  return {
    CLIENT_BANK_MST_ID: account.id,
    CLIENT_MST_ID: context.client.id,
    BANKNAME: branchOfIfsc(account.ifsc)!.bank,
    BANK_IFSC: account.ifsc,
    BANK_AC_NUMBER: account.number,
    BANK_AC_NAME: account.holder,
    BANK_AC_TYPE: account.type,
    DEFAULT_FLAG: account === clientAccountsOf(context).primary ? 'Y' : 'N',
    BANK_REG_MST_ID: customer ? identity.registrationId : null,
    CBS_CUSTOMER_ID: customer?.id ?? null,
    CBS_CUSTOMER_MOBNO: customer?.mobile ?? null,
  };
}
