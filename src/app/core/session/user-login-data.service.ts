import { computed, inject, Injectable, signal } from '@angular/core';
import type {
  AccountRecord,
  ByteArray,
  DeviceCheckReply,
  DeviceClientRow,
  LoginInfoRecord,
  ProfileRecord,
  SelectedBankRecord,
} from '#contract';
import { geo } from '../../device/geo';
import { Overlays } from '../shell/ionic';
import { pause } from '../timing/pause';

/** A client row of the device check with the pre-login token, or the whole reply when no row fits. */
export type BeforeLoginInfoRecord = Partial<DeviceClientRow> &
  Partial<Pick<DeviceCheckReply, 'token' | 'cursor1' | 'code' | 'msg' | 'Po_Success'>> & {
    latitude?: number;
    longitude?: number;
    accuracy?: number;
  };

/** A kind of bill as the application shows it. */
export interface BbpsCategoryRecord {
  /** The sponsor bank's word for it, so never translated here. */
  CATEGORY_KEYWORD: string;
  CATEGORY_LOGO: string;
  CAT_MST_ID: number;
  CATEGORY_NAME: string;
  /** The bank's own markup: only ever the source of an image. */
  SVG_LOGO: string | null;
}

/** As an image the bank's drawing can neither run scripts nor change the page. */
export const pictureOfCategory = ({ SVG_LOGO, CATEGORY_LOGO }: BbpsCategoryRecord): string =>
  SVG_LOGO ? `data:image/svg+xml,${encodeURIComponent(SVG_LOGO)}` : CATEGORY_LOGO;

/** A kind of recharge. */
export interface PrepaidCategoryRecord {
  PRE_CAT_MST_ID: number;
  /** In the language that the customer had at the login. */
  PRE_CAT_NAME: string;
  isMobile?: boolean;
  PRE_CAT_CODE: string;
  /** The service; 1 when the bank names none. */
  PRE_SERV_ID?: number;
  PRE_LOGO: string;
  SVG_LOGO: string | null;
}

/** The install record's customer, with the slot of his SIM card. */
export interface SimUserRecord {
  name: string;
  mobile: string;
  email: string;
  slot: string;
}

export interface DashboardShortcut {
  code: string;
  name: string;
  img: string;
}

/** The session, in memory only: it ends with the application. */
@Injectable({ providedIn: 'root' })
export class UserLoginDataService {
  private readonly overlays = inject(Overlays);
  private readonly before = signal<BeforeLoginInfoRecord>({});
  private readonly login = signal({} as LoginInfoRecord);
  private readonly photo = signal<string | null>(null);
  private readonly profile = signal<ProfileRecord | undefined>(undefined);
  private readonly debits = signal(0);
  private loader?: Promise<HTMLIonLoadingElement | undefined>;

  /** Empty until the device check has answered. */
  get beforeLoginInfo(): BeforeLoginInfoRecord {
    return this.before();
  }
  set beforeLoginInfo(record: BeforeLoginInfoRecord) {
    this.before.set(record);
  }

  /** Empty until the PIN login writes it: without `token` nobody is logged in. */
  get loginInfo(): LoginInfoRecord {
    return this.login();
  }
  set loginInfo(record: LoginInfoRecord) {
    this.login.set(record);
  }

  /** The profile photo just taken, as a data address. */
  get TempImage(): string | null {
    return this.photo();
  }
  set TempImage(image: string | null) {
    this.photo.set(image);
  }

  /** What the bank knows about the customer; unset until the dashboard has been told, which no page waits for. */
  get userProfData(): ProfileRecord | undefined {
    return this.profile();
  }
  set userProfData(record: ProfileRecord | undefined) {
    this.profile.set(record);
  }

  /** The client's picture, or the drawing of a person. */
  readonly clientPicture = computed(
    () => this.TempImage ?? this.pictureOf(this.loginInfo.CLIENT_PHOTO) ?? 'assets/imgs/profile-icon.png',
  );

  selectedBankData?: SelectedBankRecord;
  /** Who has just registered this phone. */
  userSelectedData?: SimUserRecord;
  /** Debit accounts, cached until the next debit. */
  FRACAllDetails: AccountRecord[] = [];
  /** Counts the debits, made or unknown. A balance or limit that was read at a lower count is out of date. */
  get debitCount(): number {
    return this.debits();
  }
  /** The kinds of bills, and of recharges, fetched once a session. */
  doreBBPSCategoryList: BbpsCategoryRecord[] = [];
  prepaidCatList: PrepaidCategoryRecord[] = [];
  shortCutArray: DashboardShortcut[] = [];
  /** The customer's UPI addresses, for the choice of how to pay a bill. Nothing fills it yet. */
  UpiAccountInfo?: { vpa: string }[];
  /** What a merchant has collected: unset until he asks, and empty from a debit until it has been read again. */
  UserBalance?: string;
  UserTotalBalance?: string;

  latitude?: number;
  longitude?: number;
  accuracy?: number;

  constructor() {
    this.watchLocation();
  }

  /** Writes each new position to the session and to the current pre-login record. */
  watchLocation(): void {
    geo.watch(({ latitude, longitude, accuracy }) => {
      Object.assign(this, { latitude, longitude, accuracy });
      Object.assign(this.beforeLoginInfo, { latitude, longitude, accuracy });
    });
  }

  /** The server sends pictures as byte values; the address says PNG whatever they hold. */
  arrayBufferToBase64(bytes: ArrayBuffer | ArrayLike<number>): string {
    const view = new Uint8Array(bytes);
    let text = '';
    // In portions: a large logo as one argument list would overflow the stack.
    for (let at = 0; at < view.length; at += 0x8000) text += String.fromCharCode(...view.subarray(at, at + 0x8000));
    return 'data:image/png;base64,' + btoa(text);
  }

  /** The picture's address, or nothing when the server sent none. */
  pictureOf(picture: ByteArray | null | undefined): string | undefined {
    return picture?.data?.length ? this.arrayBufferToBase64(picture.data) : undefined;
  }

  noteDebit(): void {
    this.debits.update((count) => count + 1);
    this.FRACAllDetails = [];
    this.UserBalance &&= '';
    this.UserTotalBalance &&= '';
  }

  /** For another internet-banking user of the same client: drops everything cached for the previous user. */
  forgetUser(): void {
    this.selectedBankData = undefined;
    this.FRACAllDetails = [];
    this.userProfData = undefined;
    this.TempImage = null;
    this.UserBalance = undefined;
    this.UserTotalBalance = undefined;
  }

  /** A loading overlay that belongs to no page. One at a time, and none for an answer that comes at once. */
  showloader(): void {
    if (this.loader) return;
    const noticed = pause(250);
    const loader: Promise<HTMLIonLoadingElement | undefined> = noticed.then(() =>
      this.loader === loader ? this.openLoader() : undefined,
    );
    this.loader = loader;
    // The back key closes it too.
    void loader
      .then((overlay) => overlay?.onDidDismiss())
      .then(() => {
        if (this.loader === loader) this.loader = undefined;
      });
  }

  HideLoader(): void {
    void this.loader?.then((overlay) => overlay?.dismiss());
    this.loader = undefined;
  }

  private async openLoader(): Promise<HTMLIonLoadingElement> {
    const loaders = await this.overlays.loaders();
    const overlay = await loaders.create({ cssClass: 'loading-indicator-container', showBackdrop: false });
    await overlay.present();
    return overlay;
  }
}
