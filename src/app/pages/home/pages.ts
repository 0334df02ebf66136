import { later } from '../../core/navigation/page-map';

export const homePages = {
  BankAccountDetailsPage: later,
  BankSideMenuPage: later,
  SubMenuPage: later,
  MiniSubMenuPage: later,
  SideMenuPage: later,
  UserProfilePage: later,
  ContactUsPage: later,
  CloseAccountPage: later,
  MoreCategoryPage: later,
  MyCardPage: later,
  RequestPage: later,
} as const;
