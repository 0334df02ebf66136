import { Directive, input } from '@angular/core';
import type { BbpsClientBankRecord } from '../shared/linked-banks';
import { PickerPage } from '../shared/picker-page';

export const SPONSOR_BANKS = `<bank-list [banks]="BankList()" (chosen)="oncheck($event)" (left)="onBack()" />`;

/** The bank of a complaint at a sponsor. */
@Directive()
export abstract class SponsorBankModal extends PickerPage<BbpsClientBankRecord> {
  readonly BankList = input<readonly BbpsClientBankRecord[]>();
}
