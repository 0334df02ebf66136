export const homePages = {
  BankAccountDetailsPage: () => import('./bank-account-details.page').then((m) => m.BankAccountDetailsPage),
  BankSideMenuPage: () => import('./bank-side-menu.page').then((m) => m.BankSideMenuPage),
  SubMenuPage: () => import('./sub-menu.page').then((m) => m.SubMenuPage),
  MiniSubMenuPage: () => import('./mini-sub-menu.page').then((m) => m.MiniSubMenuPage),
  SideMenuPage: () => import('./side-menu.page').then((m) => m.SideMenuPage),
  UserProfilePage: () => import('./user-profile.page').then((m) => m.UserProfilePage),
  ContactUsPage: () => import('./contact-us.page').then((m) => m.ContactUsPage),
  CloseAccountPage: () => import('./close-account.page').then((m) => m.CloseAccountPage),
  MoreCategoryPage: () => import('./more-category.page').then((m) => m.MoreCategoryPage),
  MyCardPage: () => import('./my-card.page').then((m) => m.MyCardPage),
  RequestPage: () => import('./request.page').then((m) => m.RequestPage),
} as const;
