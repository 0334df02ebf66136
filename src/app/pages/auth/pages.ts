import { later } from '../../core/navigation/page-map';

export const authPages = {
  HomePage: () => import('./home.page').then((m) => m.HomePage),
  NewLoginPage: later,
  NewVerifyPage: later,
  RegsiterPopUpPage: later,
  ActivatePage: later,
  ForgetPasswordPage: later,
  UserUnlockPage: later,
  RegisterCBSUserPage: later,
  RegisterPage: later,
  ChangeMpinPage: later,
} as const;
