import { dialogs } from '../../device/dialogs';
import { storage } from '../../device/storage';
import { SAMPLE, type Flow } from '../flow';

/** These modals have no opener that would use their result, so the workshop shows it. */
const tell = (result: unknown) => result && dialogs.alert(JSON.stringify(result));

export const kycPages: Flow[] = [
  {
    name: 'Account opening: message',
    hint: SAMPLE,
    open: ({ nav }) =>
      nav
        .openModal('MessageBoxPage', { pageflag: 'N', message: 'PAN verified~Address verified', isCancel: true })
        .then(tell),
  },
  {
    name: 'Account opening: name match',
    hint: SAMPLE,
    open: ({ nav }) =>
      nav
        .openModal('MessageBoxPage', { pageflag: 'AI', message: 'Asha S Kulkarni~Asha Kulkarni', nameAccuracy: 92.5 })
        .then(tell),
  },
  {
    name: 'Account opening: document list',
    open: ({ nav, session }) => {
      storage.set('loginUserInfo', JSON.stringify({ cursor2: [{ TAB_APP_USER_ID: session.loginInfo.CLIENT_MST_ID }] }));
      return nav.openModal('DocumentMasterPage', { paramID: 'DOCHELP~1' }).then(tell);
    },
  },
];
