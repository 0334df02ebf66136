import { application } from './application';
import { dialogs } from './dialogs';
import { platform } from './platform';

/** The store's question how the customer likes the application. */
export const rating = {
  /** A phone knows the store itself; a browser offers to open this page of it. */
  async prompt(storePage: string): Promise<void> {
    if (platform.isPhone()) {
      const { InAppReview } = await import('@capacitor-community/in-app-review');
      await InAppReview.requestReview();
    } else if (dialogs.confirm('Would you like to rate this application in the store?')) {
      application.openAddress(storePage);
    }
  },
};
