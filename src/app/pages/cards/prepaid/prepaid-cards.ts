import { computed, inject, signal } from '@angular/core';
import type {
  CardRequest,
  PdRequest,
  PrepaidCardAccountRow,
  PrepaidCardInfoRow,
  PrepaidIdentity,
  PrepaidVendorSettings,
} from '#contract';
import { AlertService } from '../../../core/alert.service';
import { ApiService, CallingPage, aside } from '../../../core/server/api.service';
import { BankError, messageOf } from '../../../core/server/bank-error';
import { listOf } from '../../../core/server/lists';
import { requireNoRefusal, requireSuccess, saysNoRecord } from '../../../core/server/replies';
import { settings } from '../../../core/settings';
import { textOf } from '../../../core/format/texts';
import { UserLoginDataService } from '../../../core/session/user-login-data.service';
import { NO_CARD_DETAILS } from '../card-texts';
import { Asker, prepaidAccountsOf, prepaidIdentity, vendorSettingsOf } from './prepaid-requests';

export const NO_ACCOUNT = 'Please select Account Number.';

/** All that a request about a prepaid card needs. */
export interface ChosenCard {
  identity: PrepaidIdentity;
  account: PrepaidCardAccountRow;
  CardNumber: string;
  vendor: PrepaidVendorSettings;
}

/** One account number may have several cards. */
const isSameCard = (row: PrepaidCardAccountRow, other: PrepaidCardAccountRow | undefined): boolean =>
  !!other &&
  (['ACCOUNT_NUMBER', 'SUBACNO', 'CARD_NUMBER'] as const).every((key) => textOf(row[key]) === textOf(other[key]));

/** What every page of the prepaid card holds: the accounts with a card, the chosen one, and the vendor's settings. */
export class PrepaidCards {
  private readonly apiService = inject(ApiService);
  private readonly alertCtrl = inject(AlertService);
  private readonly session = inject(UserLoginDataService);
  private PDSettingList: PrepaidVendorSettings[] = [];

  /** Unset until the bank has answered. */
  readonly Items = signal<PrepaidCardAccountRow[] | undefined>(undefined);
  /** The row as it was when the customer chose it. */
  readonly chosen = signal<PrepaidCardAccountRow | undefined>(undefined);
  /** The same card in the latest list, with its new balance. */
  readonly acdbt = computed(() => this.Items()?.find((row) => isSameCard(row, this.chosen())));

  constructor(
    private readonly page: CallingPage,
    private readonly asker: Asker,
  ) {}

  private get identity(): PrepaidIdentity {
    return prepaidIdentity(this.session, this.asker);
  }

  /** The accounts as they are now; a failure is thrown. */
  async readAccounts(): Promise<PrepaidCardAccountRow[]> {
    const { cursor1 } = await this.apiService.ask(
      '/api/topupcard/PD_REQUEST',
      prepaidAccountsOf(this.identity),
      aside(this.page),
    );
    requireNoRefusal(cursor1?.[0]);
    return cursor1 as PrepaidCardAccountRow[];
  }

  async GetPDAccList(): Promise<void> {
    const rows = await this.lookUp<PrepaidCardAccountRow>(prepaidAccountsOf(this.identity), 'No Record Found');
    if (rows) this.Items.set(rows);
  }

  async GetPDSettings(): Promise<void> {
    const request = vendorSettingsOf(this.identity, this.asker);
    this.PDSettingList = (await this.lookUp<PrepaidVendorSettings>(request, 'Setting Not Found')) ?? this.PDSettingList;
  }

  /** The rows, or nothing when the request has failed. The customer is told of both a failure and an empty list. */
  private async lookUp<Row>(request: PdRequest, none: string): Promise<Row[] | undefined> {
    try {
      const rows = (await this.apiService.ask('/api/topupcard/PD_REQUEST', request, this.page)).cursor1 ?? [];
      if (!requireNoRefusal(rows[0])) void this.alertCtrl.showToastBottom(none);
      return rows as Row[];
    } catch (error) {
      void this.alertCtrl.showToastBottom(messageOf(error));
      return saysNoRecord(messageOf(error)) ? [] : undefined;
    }
  }

  /** The card of the chosen account, unless the settings name one for all. What is missing is thrown. */
  chosenCard(): ChosenCard {
    const account = this.acdbt();
    if (!account) throw new BankError(NO_ACCOUNT);
    const CardNumber = settings.PrepaidCardNumber || account.CARD_NUMBER;
    if (!CardNumber) throw new BankError(NO_CARD_DETAILS);
    const [vendor] = this.PDSettingList;
    if (!vendor) throw new BankError('Setting Not Found');
    return { identity: this.identity, account, CardNumber, vendor };
  }

  /** Sends a request about the chosen card to the vendor, and gives the first row of the reply. */
  async request(
    KEYWORD: CardRequest['KEYWORD'],
    TransactionRemark: string,
    MonthYear?: string,
  ): Promise<PrepaidCardInfoRow | undefined> {
    const { identity, account, CardNumber, vendor } = this.chosenCard();
    const request: CardRequest = {
      Account_Number: account.ACCOUNT_NUMBER,
      KEYWORD,
      Actual_String: '',
      ...identity,
      CardNumber,
      TransactionRemark,
      ReferenceNumber: Date.now(),
      MonthYear,
      MerchantId: vendor.MERCHANT_ID,
      MerchantPassword: vendor.MERCHANT_PASSWORD,
    };
    return listOf(requireSuccess(await this.apiService.ask('/api/topupcard/CardRequest', request, this.page)).data)[0];
  }
}
