import { HttpClient, HttpErrorResponse } from '@angular/common/http';
import { DestroyRef, inject, Injectable } from '@angular/core';
import { catchError, defer, finalize, firstValueFrom, map, Observable, ReplaySubject, throwError } from 'rxjs';
import type { ApiResponse, CardReading, LoginInfoRecord, Path, ProofCheck, ReplyOf, RequestOf } from '#contract';
import { dialogs } from '../../device/dialogs';
import { identity } from '../../device/identity';
import { network } from '../../device/network';
import type { OfflineAadhaarResult } from '../../device/offline-aadhaar';
import { Hold } from '../hold';
import type { LoadingService } from '../loading.service';
import { LocationService } from '../shell/location.service';
import { Navigation } from '../navigation/navigation';
import { settings } from '../settings';
import { BeforeLoginInfoRecord, UserLoginDataService } from '../session/user-login-data.service';
import { ApiErrorCode, BankError } from './bank-error';
import { envelopeOf, sentPath } from './envelope';
import { withLists } from './lists';
import { failure, requireNoError, unaccepted } from './replies';

/** The part of a page that `ApiService` needs. A control that sends requests passes itself. */
export interface CallingPage {
  /** Covers the page while a request is out. Without it the page stays usable. */
  readonly loadingService?: LoadingService;
  /** True on pages that call before any pre-login token exists. */
  readonly firstReq?: boolean;
  readonly CBS?: string;
  /** Once the page is destroyed, `ask` no longer answers it, unless it is saving. */
  readonly life?: DestroyRef;
  /** The page's element, or one inside it: tells whether the request belongs to a `saving`. */
  readonly pageElement?: Element;
  /** Milliseconds after which each of its requests counts as unanswered. */
  readonly timeout?: number;
}

type Channel = 'afterLogin' | 'beforeLogin';
export interface SendOptions {
  /** Milliseconds after which the request counts as unanswered. */
  timeout?: number;
  /** For a page that tells a refusal in its own way, and for past transactions, whose response code may be data. */
  judgesItself?: true;
}

/** Milliseconds after which a request that keeps the customer on the page counts as unanswered. */
export const ANSWER_LIMIT = 60_000;

/** The page as the caller of a request for which the customer need not wait: the page stays usable meanwhile. */
export const aside = ({ CBS, life }: CallingPage): CallingPage => ({ CBS, life, timeout: ANSWER_LIMIT });

/** The same where the reply must come even after the page has been left. */
export const outliving = ({ CBS }: CallingPage): CallingPage => ({ CBS, timeout: ANSWER_LIMIT });

/** Every request to the bank's server goes through this service. */
@Injectable({ providedIn: 'root' })
export class ApiService {
  private readonly http = inject(HttpClient);
  private readonly hold = inject(Hold);
  private readonly location = inject(LocationService);
  private readonly nav = inject(Navigation);
  readonly loginuserdata = inject(UserLoginDataService);
  readonly device = identity;

  readonly apiconfig = { ServiceUrl: settings.serviceUrl };
  readonly BANKCODE = 'SOLVANE';
  readonly CBS = 'Y';
  /** The installed version; unset in a browser. */
  AppVersion?: string;
  /** The session's records as the last request read them. */
  LoginInfo = {} as LoginInfoRecord;
  BeforeLoginInfo: BeforeLoginInfoRecord = {};
  pageReqObj?: CallingPage;

  // What the applicant for an account has proven so far. Only the pages of the account opening use these.
  verifyPANDetail?: CardReading;
  aadharuserDetail?: OfflineAadhaarResult;
  driveingLicesObj?: ProofCheck;
  VoterverifyObj?: ProofCheck;
  PassportverifyObj?: ProofCheck;
  /** The two accepted documents as data URLs. */
  IdentityProof?: string;
  AddressImage?: string;

  /** Posts at each subscription, after login. A record marked `beforeLgnOTP` is sent with the pre-login token. */
  sendToServer<P extends Path>(path: P, record: RequestOf<P>, page: CallingPage, options?: SendOptions) {
    if (isBeforeLogin(record)) return this.sendDataBeforeLogin(path, record, page, options);
    return this.posting<P>(page, () => {
      this.LoginInfo = this.loginuserdata.loginInfo;
      this.warnWhenOffline();
      const token = this.tokenAfterLogin();
      this.writeEnvelope(record, page, 'afterLogin');
      return this.post<P>(path, record, token, page, options);
    });
  }

  /** Posts at each subscription, with the token of the device check, or with none on a page's first request. */
  sendDataBeforeLogin<P extends Path>(path: P, record: RequestOf<P>, page: CallingPage, options?: SendOptions) {
    return this.posting<P>(page, () => {
      this.warnWhenOffline();
      const token = this.tokenBeforeLogin(page);
      if (!record) throw new BankError(ApiErrorCode['SDNULL']);
      this.writeEnvelope(record, page, 'beforeLogin');
      return this.post<P>(path, record, token, page, options);
    });
  }

  /** Posts the record as it is, without the common fields. */
  sendToServerForEncrypt<P extends Path>(path: P, record: RequestOf<P>, page: CallingPage) {
    return this.posting<P>(page, () => {
      this.checkLocation();
      this.LoginInfo = this.loginuserdata.loginInfo;
      const token = isBeforeLogin(record) ? this.tokenBeforeLogin(page) : this.tokenAfterLogin();
      return this.post<P>(path, record, token, page);
    });
  }

  /**
   * One request after login and its reply. A page that has been left gets no answer, unless it is saving. A reply that
   * refuses in `Po_Error` or in its only row is thrown.
   */
  ask<P extends Path>(path: P, record: RequestOf<P>, page: CallingPage, options?: SendOptions): Promise<ReplyOf<P>> {
    return this.replyFor(page, this.sendToServer(path, record, page, options), options);
  }

  /** The same before login. */
  askBeforeLogin<P extends Path>(
    path: P,
    record: RequestOf<P>,
    page: CallingPage,
    options?: SendOptions,
  ): Promise<ReplyOf<P>> {
    return this.replyFor(page, this.sendDataBeforeLogin(path, record, page, options), options);
  }

  /** Whether location is on; a check that fails counts as on. */
  async gpSDataCheck(): Promise<boolean> {
    return (await this.location.gpsData()) !== false;
  }

  openLocationModal(): void {
    void this.nav.push('LocationModalPage');
  }

  concatUrl() {
    return '/api/redBus/getRedBusData' as const;
  }

  concatHelp() {
    return '/apiMB/redBus/getRedBusHelp' as const;
  }

  concatTravelPaymentUrl(): string {
    return settings.busGatewayUrl;
  }

  /**
   * A stream that posts when subscribed to. The post itself always runs to its end, also when its subscriber has
   * gone: cutting it off would leave it open whether the bank has acted.
   */
  private posting<P extends Path>(page: CallingPage, start: () => Observable<ReplyOf<P>>): Observable<ReplyOf<P>> {
    return defer(() => {
      this.pageReqObj = page;
      const answer = new ReplaySubject<ReplyOf<P>>(1);
      const release = this.hold.isSaving(page.pageElement) ? this.hold.guard(page.pageElement) : undefined;
      defer(start)
        .pipe(
          finalize(coverWhileOut(page)),
          finalize(() => release?.()),
        )
        .subscribe(answer);
      return answer;
    });
  }

  private replyFor<T extends ApiResponse>(page: CallingPage, stream: Observable<T>, options?: SendOptions): Promise<T> {
    const reply = this.hold.isSaving(page.pageElement) ? firstValueFrom(stream) : whileAlive(page, stream);
    return options?.judgesItself ? reply : reply.then(requireNoError);
  }

  private post<P extends Path>(path: P, record: RequestOf<P>, token: string, page: CallingPage, options?: SendOptions) {
    const timeout =
      options?.timeout ?? page.timeout ?? (this.hold.isSaving(page.pageElement) ? ANSWER_LIMIT : undefined);
    const headers = { 'Content-Type': 'application/json', authorization: token };
    return this.http
      .post(this.apiconfig.ServiceUrl + sentPath(path), JSON.stringify(record), {
        headers,
        responseType: 'text',
        timeout,
      })
      .pipe(
        map((body) => {
          const reply = readReply(body) as ReplyOf<P>;
          if (reply?.code !== 1) throw unaccepted(reply);
          return reply;
        }),
        catchError((error) =>
          throwError(() => (error instanceof HttpErrorResponse ? failure(error.status, error.error) : error)),
        ),
      );
  }

  private tokenAfterLogin(): string {
    const { token } = this.LoginInfo;
    if (!token) throw new BankError(ApiErrorCode['SE']);
    return 'almQD' + token;
  }

  private tokenBeforeLogin(page: CallingPage): string {
    this.BeforeLoginInfo = this.loginuserdata.beforeLoginInfo;
    if (page.firstReq) return 'blmQD';
    if (!this.BeforeLoginInfo) throw new BankError(ApiErrorCode['SDNULL']);
    return 'blmQD' + (this.BeforeLoginInfo.token ?? '');
  }

  private writeEnvelope(record: object, page: CallingPage, channel: Channel): void {
    this.checkLocation();
    const source = {
      channel,
      firstReq: page.firstReq === true,
      pageCBS: page.CBS,
      appVersion: this.AppVersion,
      bankCode: this.BANKCODE,
      position: this.loginuserdata,
    };
    Object.assign(record, envelopeOf(record, source));
  }

  /** Runs beside the request, which does not wait for it. */
  private checkLocation(): void {
    void this.gpSDataCheck().then((on) => (on ? undefined : this.nav.interrupt('GpsLocationPage')));
  }

  private warnWhenOffline(): void {
    if (!network.isOnline()) dialogs.alert('Please check your internet connection.');
  }
}

/**
 * Covers the page until the returned function is called. Leaving the page ends it early: pages share one switch, and
 * the one beneath would stay covered for as long as the bank takes.
 */
export function coverWhileOut({ loadingService, life }: CallingPage): () => void {
  if (!loadingService) return () => undefined;
  const uncover = loadingService.cover();
  const forget = life?.destroyed ? undefined : life?.onDestroy(uncover);
  return () => {
    forget?.();
    uncover();
  };
}

/** Parses the reply. An unreadable one counts as unanswered: we cannot know what the bank has done. */
function readReply(body: string): unknown {
  try {
    return withLists(JSON.parse(body));
  } catch (error) {
    throw new BankError((error as Error).message, false);
  }
}

function isBeforeLogin(record: unknown): boolean {
  return Number((record as { beforeLgnOTP?: unknown } | null)?.beforeLgnOTP) === 1;
}

function whileAlive<T>(page: CallingPage, stream: Observable<T>): Promise<T> {
  const forLeftPage = () => new Promise<never>(() => undefined);
  return firstValueFrom(stream).then(
    (reply) => (page.life?.destroyed ? forLeftPage() : reply),
    (error) => (page.life?.destroyed ? forLeftPage() : Promise.reject(error)),
  );
}
