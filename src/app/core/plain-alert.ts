import { savingFailure } from './server/bank-error';
import { dialogs } from '../device/dialogs';

/** For the pages that speak through the web view's own alert: `saving(withPlainAlert(async () => …))`. */
export const withPlainAlert = (work: () => Promise<void>) => (): Promise<void> =>
  work().catch((error) => dialogs.alert(savingFailure(error)));
