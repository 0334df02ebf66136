/*
 * Answers what a phone asks before anyone has logged in: which bank this is, whether the phone
 * belongs to a client, and which users that client has. Everything about the client comes from
 * `context.phone`, where the client may be absent; the bank's half of the answer is the same
 * either way.
 */
import type { DeviceClientRow } from '#contract';
import type { Context } from '../../core/context.ts';
import { dateText } from '../../core/dates.ts';
import { identity } from '../../core/identity.ts';
import { type OperationTable, rows } from '../../core/operations.ts';
import type { Client } from '../../core/people.ts';

export function start(operations: OperationTable): void {
  operations.onBeforeLogin('/auth/local/CheckDeviceNew', (_request, context) => {
    const { client, token } = context.phone;
    // The client's half is spread last. A phone without a client still needs a CORPORATE_FLAG,
    // which `bankRow` leaves out, so 'I' stands in for it.
    const row = { ...bankRow(context), ...(client ? clientRow(client) : { CORPORATE_FLAG: 'I' as const }) };
    // Three cases: 'Y' for an active client, 'A' for one that exists but is not active, 'N' for a
    // phone with no client.
    const known = client ? (client.active ? 'Y' : 'A') : 'N';
    return { ...rows([row]), token, Po_Success: known };
  });

  // A phone without a client gets an empty list, not a refusal.
  operations.onBeforeLogin('/api/quandimore/Inet_Client_Check', (_request, { phone }) =>
    rows(
      (phone.client?.users ?? []).map((user) => ({
        CORPORATE_FLAG: user.customer.kind,
        INET_CORP_ID: user.corpId,
        INET_USER_ID: user.id,
        CUSTNAME: user.customer.name,
      })),
    ),
  );
}

/**
 * The return type omits CORPORATE_FLAG, so the caller has to supply it. SECRET_KEY is the same
 * value that the bank information operation compares with its request.
 */
function bankRow(context: Context): Omit<DeviceClientRow, 'CORPORATE_FLAG'> {
  const { origin } = context;
  return {
    BANK_SHORT_NAME: identity.code,
    BANK_NAME: identity.name,
    ...(identity.logo && { BANK_LOGO: identity.logo }),
    BANK_REG_MST_ID: identity.registrationId,
    SECRET_KEY: identity.secretKey,
    URL: origin,
    BANK_WEBSITE: `${origin}/papers/about.html`,
    PLAY_STORE: `${origin}/papers/update.html`,
    TERM_AND_CONDN_URL: `${origin}/papers/terms.html`,
    PRIYACY_POLICY_URL: `${origin}/papers/privacy.html`,
    VERSION_NO: identity.majorVersion,
    PATCH_NO: identity.applicationVersion,
    CHECK_FLAG: 'N',
    WORKING_DATE: dateText(context.now()),
    INSTITUTION_NAME: identity.name,
    SUB_INSTI_NAME: identity.branch,
    INSTI_SUB_MST_ID: identity.branchId,
    SLIDER_FLAG: 'Y',
    CUSTID_REQ_FLAG: 'N',
  };
}

/**
 * The photo is that of the client's first user, in base64; with no user or no photo it is null.
 */
function clientRow(client: Client): Pick<DeviceClientRow, 'CORPORATE_FLAG'> & Partial<DeviceClientRow> {
  return {
    CLIENT_MST_ID: client.id,
    LOGIN_USER_ID: client.loginId,
    CLIENT_NAME: client.name,
    CORPORATE_FLAG: client.kind,
    REGISTER_FLAG: client.active ? 'Y' : 'N',
    CLIENT_PHOTO: client.users[0]?.photo?.toString('base64') ?? null,
    CLIENT_LANGUAGE: client.language,
    TPIN_SET_FLAG: client.transactionPin.isSet ? 'Y' : 'N',
  };
}
