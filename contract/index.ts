import type { AccountsOperations } from './accounts.ts';
import type { ApprovalsOperations } from './approvals.ts';
import type { AuthOperations } from './auth.ts';
import type { BeneficiaryOperations } from './beneficiary.ts';
import type { ControlsOperations } from './controls.ts';
import type { DepositLoanOperations } from './deposit-loan.ts';
import type { HomeOperations } from './home.ts';
import type { RechargeOperations } from './recharge.ts';
import type { RegistrationOperations } from './registration.ts';
import type { SettingsOperations } from './settings.ts';
import type { StartOperations } from './start.ts';
import type { TransferOperations } from './transfer.ts';

export type * from './accounts.ts';
export type * from './approvals.ts';
export type * from './auth.ts';
export type * from './beneficiary.ts';
export type * from './common.ts';
export type * from './controls.ts';
export type * from './deposit-loan.ts';
export type * from './home.ts';
export type * from './recharge.ts';
export type * from './registration.ts';
export type * from './settings.ts';
export type * from './start.ts';
export type * from './transfer.ts';

/** Every server operation by its path. */
export interface Operations
  extends
    AccountsOperations,
    ApprovalsOperations,
    AuthOperations,
    BeneficiaryOperations,
    ControlsOperations,
    DepositLoanOperations,
    HomeOperations,
    RechargeOperations,
    RegistrationOperations,
    SettingsOperations,
    StartOperations,
    TransferOperations {}

export type Path = keyof Operations;
export type RequestOf<P extends Path> = Operations[P]['request'];
export type ReplyOf<P extends Path> = Operations[P]['reply'];
