import type { Navigation } from '../core/navigation/navigation';
import type { ApiService, CallingPage } from '../core/server/api.service';
import type {
  BbpsCategoryRecord,
  PrepaidCategoryRecord,
  UserLoginDataService,
} from '../core/session/user-login-data.service';

/** What a flow is opened with: the session as the dashboard has filled it, and the dashboard's entry operations. */
export interface Dashboard {
  nav: Navigation;
  session: UserLoginDataService;
  apiService: ApiService;
  /** The page to name in a request. */
  page: CallingPage;
  FundTransfer(): Promise<void>;
  gotoPage(shortcut: string): Promise<void>;
  showRecieve(way: number): Promise<void>;
  showPage(category: BbpsCategoryRecord): Promise<void>;
  morePage(): Promise<void>;
  onBBChange(code: string): Promise<void>;
  getPrePaidCatageryMethod(): Promise<void>;
  getPrePaidGetSetMethod(category: PrepaidCategoryRecord): Promise<void>;
  openOtherApp(name: string): Promise<void>;
}

/** A line of the workshop's list. */
export type Flow = {
  name: string;
  /** The phones that have the data for it, when not all do. From any other the line loads the first of these. */
  phones?: string[];
  /** Said below the name: what to type, or that the page is empty or shows a sample. */
  hint?: string;
} & (
  | { open(dashboard: Dashboard): Promise<unknown> }
  /** For a flow that begins before the login: the name of its first page. */
  | { beforeLogin: string }
);

export const EMPTY = 'Empty: nothing fills it';
export const SAMPLE = 'Shows a sample';

/** The bank gives each client one of the three bill services. */
export const BILL_PHONES = {
  generic: ['rich'],
  Dore: ['asha', 'family', 'fresh', 'gita', 'kiran', 'maker', 'checker'],
  YES: ['shop'],
};
