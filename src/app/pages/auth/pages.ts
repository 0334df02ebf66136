import { HomePage } from './home.page';

export const authPages = {
  HomePage: () => Promise.resolve(HomePage), // comes with the application: most starts lead to it
  NewLoginPage: () => import('./new-login.page').then((m) => m.NewLoginPage),
  NewVerifyPage: () => import('./new-verify.page').then((m) => m.NewVerifyPage),
  RegsiterPopUpPage: () => import('./regsiter-pop-up.page').then((m) => m.RegsiterPopUpPage),
  ActivatePage: () => import('./activate.page').then((m) => m.ActivatePage),
  ForgetPasswordPage: () => import('./forget-password.page').then((m) => m.ForgetPasswordPage),
  UserUnlockPage: () => import('./user-unlock.page').then((m) => m.UserUnlockPage),
  RegisterCBSUserPage: () => import('./register-cbs-user.page').then((m) => m.RegisterCBSUserPage),
  RegisterPage: () => import('./register.page').then((m) => m.RegisterPage),
  ChangeMpinPage: () => import('./change-mpin.page').then((m) => m.ChangeMpinPage),
} as const;
