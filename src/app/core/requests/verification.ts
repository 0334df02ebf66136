import type { VerificationUser } from '#contract';
import { settings } from '../settings';

/** As whom the application asks the two verification services behind the bank's proxies. */
export const zoopUser = (): VerificationUser => ({ UserId: 2, VerificationKey: settings.ZoopVerificationKey });
export const karzaUser = (): VerificationUser => ({ UserId: '3', VerificationKey: settings.KarzaVerificationKey });
