import type { AccountsOperations } from './accounts.ts';
import type { ApprovalsOperations } from './approvals.ts';
import type { AuthOperations } from './auth.ts';
import type { BbpsOperations } from './bbps.ts';
import type { BbpsDoreOperations } from './bbps-dore.ts';
import type { BbpsGenericOperations } from './bbps-generic.ts';
import type { BbpsYesOperations } from './bbps-yes.ts';
import type { BeneficiaryOperations } from './beneficiary.ts';
import type { BusOperations } from './bus.ts';
import type { CardsOperations } from './cards.ts';
import type { ChequeOperations } from './cheque.ts';
import type { CollectionOperations } from './collection.ts';
import type { ControlsOperations } from './controls.ts';
import type { CreditReportOperations } from './credit-report.ts';
import type { DepositLoanOperations } from './deposit-loan.ts';
import type { GatewayOperations } from './gateway.ts';
import type { HomeOperations } from './home.ts';
import type { ImpsOperations } from './imps.ts';
import type { KycOperations } from './kyc.ts';
import type { ProfileOperations } from './profile.ts';
import type { RechargeOperations } from './recharge.ts';
import type { RegistrationOperations } from './registration.ts';
import type { SettingsOperations } from './settings.ts';
import type { StartOperations } from './start.ts';
import type { SupportOperations } from './support.ts';
import type { TransferOperations } from './transfer.ts';
import type { UpiQrOperations } from './upi-qr.ts';

export type * from './accounts.ts';
export type * from './approvals.ts';
export type * from './auth.ts';
export type * from './bbps.ts';
export type * from './bbps-dore.ts';
export type * from './bbps-generic.ts';
export type * from './bbps-yes.ts';
export type * from './beneficiary.ts';
export type * from './bus.ts';
export type * from './cards.ts';
export type * from './cheque.ts';
export type * from './collection.ts';
export type * from './common.ts';
export type * from './controls.ts';
export type * from './credit-report.ts';
export type * from './deposit-loan.ts';
export type * from './gateway.ts';
export type * from './home.ts';
export type * from './imps.ts';
export type * from './kyc.ts';
export type * from './profile.ts';
export type * from './recharge.ts';
export type * from './registration.ts';
export type * from './settings.ts';
export type * from './start.ts';
export type * from './support.ts';
export type * from './transfer.ts';
export type * from './upi-qr.ts';
export type * from './verification.ts';

/** Every server operation by its path. */
export interface Operations
  extends
    AccountsOperations,
    ApprovalsOperations,
    AuthOperations,
    BbpsDoreOperations,
    BbpsGenericOperations,
    BbpsOperations,
    BbpsYesOperations,
    BeneficiaryOperations,
    BusOperations,
    CardsOperations,
    ChequeOperations,
    CollectionOperations,
    ControlsOperations,
    CreditReportOperations,
    DepositLoanOperations,
    GatewayOperations,
    HomeOperations,
    ImpsOperations,
    KycOperations,
    ProfileOperations,
    RechargeOperations,
    RegistrationOperations,
    SettingsOperations,
    StartOperations,
    SupportOperations,
    TransferOperations,
    UpiQrOperations {}

export type Path = keyof Operations;
export type RequestOf<P extends Path> = Operations[P]['request'];
export type ReplyOf<P extends Path> = Operations[P]['reply'];
