import { computed, inject, signal } from '@angular/core';
import type {
  CardRequest,
  PdRequest,
  PrepaidCardAccountRow,
  PrepaidCardInfoRow,
  PrepaidIdentity,
  PrepaidVendorSettings,
} from '#contract';
import { latest } from '../../../core/action';
import { ApiService, CallingPage } from '../../../core/server/api.service';
import { BankError, nothingDone } from '../../../core/server/bank-error';
import { listOf } from '../../../core/server/lists';
import { noneIfSaidSo, requireSome, requireSuccess, rowsOrReason } from '../../../core/server/replies';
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
  private readonly session = inject(UserLoginDataService);
  /** Unset until the bank has answered. */
  private PDSettingList?: PrepaidVendorSettings[];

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

  readonly GetPDAccList = latest({
    ask: () => this.listAccounts(),
    take: (rows) => void requireSome(rows, 'No Record Found'),
  });

  readonly GetPDSettings = latest({
    ask: () => this.readSettings(),
    take: (rows) => void requireSome(rows, 'Setting Not Found'),
  });

  readonly listAccounts = async (): Promise<PrepaidCardAccountRow[]> => {
    const rows = await this.readAccounts();
    this.Items.set(rows);
    return rows;
  };

  /** The accounts as they are now. */
  readAccounts(caller = this.page): Promise<PrepaidCardAccountRow[]> {
    return this.lookUp(prepaidAccountsOf(this.identity), caller);
  }

  private async readSettings(): Promise<PrepaidVendorSettings[]> {
    return (this.PDSettingList = await this.lookUp(vendorSettingsOf(this.identity, this.asker), this.page));
  }

  /** The keyword decides what kind of rows come. */
  private async lookUp<Row>(request: PdRequest, caller: CallingPage): Promise<Row[]> {
    const answer = this.apiService.ask('/api/topupcard/PD_REQUEST', request, caller);
    return (await answer.then(rowsOrReason).catch(noneIfSaidSo)) as Row[];
  }

  /** The card of the chosen account, unless the settings name one for all. What is missing is thrown. */
  async chosenCard(): Promise<ChosenCard> {
    const account = this.acdbt();
    if (!account) throw new BankError(NO_ACCOUNT);
    const CardNumber = settings.PrepaidCardNumber || account.CARD_NUMBER;
    if (!CardNumber) throw new BankError(NO_CARD_DETAILS);
    const [vendor] = this.PDSettingList ?? (await this.readSettings().catch(nothingDone));
    if (!vendor) throw new BankError('Setting Not Found');
    return { identity: this.identity, account, CardNumber, vendor };
  }

  /** Sends a request about the chosen card to the vendor, and gives the first row of the reply. */
  async request(
    KEYWORD: CardRequest['KEYWORD'],
    TransactionRemark: string,
    MonthYear?: string,
  ): Promise<PrepaidCardInfoRow | undefined> {
    const { identity, account, CardNumber, vendor } = await this.chosenCard();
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
