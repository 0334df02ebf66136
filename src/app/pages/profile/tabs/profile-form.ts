import { computed, inject, Injectable, signal, WritableSignal } from '@angular/core';
import type { ClientDocumentRow, ClientProfileRow, PinCodeLevelRow, SearchRow } from '#contract';
import type { Check } from '../../../controls/field/form-checks';
import { textOf } from '../../../core/format/texts';
import { UserLoginDataService } from '../../../core/session/user-login-data.service';
import { clientpic, isMarker, prof3 } from '../built-in-pictures';
import { Pictures, Proof } from '../pictures';
import { isSlot, Proofs, Slot, SLOTS } from './picture-slots';
import { checksOf, FIELD_NAMES, FieldName, ProfileValues, Tab, valuesOf } from './profile-fields';
import type { Profile } from './requests';

/** The levels of an address, from the top: the master list, code, name, and the message while it is not chosen. */
const LEVELS = [
  ['CONTMAST', 'countryID', 'countryName', 'Select Country First'],
  ['STATEMAST', 'stateID', 'stateName', 'Select State First'],
  ['DISTMAST', 'districtID', 'districtName', 'Select District First'],
  ['TAHMAST', 'tahsilID', 'tahsilName', 'Select Tahsil First'],
  ['CITYMAST', 'cityID', 'cityName', ''],
] as const;

const BUSINESS_LISTS = {
  BUSIL: ['Business_lineID', 'Business_lineName'],
  BUSIT: ['Business_typeID', 'Business_typeName'],
} as const;

export type PickerCode = keyof typeof BUSINESS_LISTS | `DM-${Slot}` | (typeof LEVELS)[number][0];

const PROOFS_OF: Record<Tab, Slot[]> = { Personal: ['A', 'I'], Business: ['C'], Bank: [] };

const START: ProfileValues = { taxableflag: 'Y', bankAccType: 'SB' };

/** What the three tabs hold. The page provides it, so it lives as long as the page. */
@Injectable()
export class ProfileForm {
  private readonly session = inject(UserLoginDataService);
  private readonly pictures = inject(Pictures);

  readonly fields = Object.fromEntries(FIELD_NAMES.map((name) => [name, signal(START[name])])) as Record<
    FieldName,
    WritableSignal<string | undefined>
  >;
  readonly proofs = signal<Proofs>({ A: {}, I: {}, C: {}, B: {} });
  readonly clientphoto = signal('');
  readonly customerType = signal<SearchRow[]>([]);
  readonly customerTypeID = signal('11-I');
  readonly individual = computed(() => this.customerTypeID().split('-')[1] === 'I');
  /** Whether the stored profile has come. */
  loaded = false;
  private stored: ProfileValues = START;
  private Client_Req_Det_Id?: number | string;
  /** The last business proof that had a real picture. */
  private pictured: Proof = {};

  profile(): Profile {
    return {
      values: Object.fromEntries(FIELD_NAMES.map((name) => [name, this.fields[name]()])),
      // An individual has no Business tab whose check would stop a marker that was left there.
      proofs: this.individual() ? { ...this.proofs(), C: this.pictured } : this.proofs(),
      customerTypeID: this.customerTypeID(),
      clientphoto: this.clientphoto(),
      Client_Req_Det_Id: this.Client_Req_Det_Id,
    };
  }

  /** An approved client's proofs are checked last: the marker must not overwrite a stored picture. */
  checks(tab: Tab): Check<FieldName | Slot>[] {
    const { approvalflag, AGELIMIT } = this.session.loginInfo;
    const { values, proofs } = this.profile();
    const slots = approvalflag === 'Y' ? PROOFS_OF[tab] : [];
    const lacksPicture = (slot: Slot) => isMarker(proofs[slot].picture) || (slot === 'C' && !proofs[slot].picture);
    return [
      ...checksOf(tab, values, Number(AGELIMIT ?? 18)),
      ...slots.map((slot) => [slot, lacksPicture(slot), SLOTS[slot].required] as const),
    ];
  }

  load(row: ClientProfileRow, documents: ClientDocumentRow[]): void {
    this.stored = valuesOf(row);
    this.fill(this.stored);
    this.loadCustomerType(textOf(row.CUSTOMER_TYPE), textOf(row.CUSTOMER_TYPE_NAME));
    this.Client_Req_Det_Id = row.CLIENT_REQ_DET_ID ?? undefined;
    this.clientphoto.set(this.session.pictureOf(row.CLIENT_PHOTO) ?? clientpic);
    for (const document of documents) {
      const { id = '', name, picture } = this.pictures.stored(document);
      if (picture && isSlot(document.DOC_TYPE))
        this.changeProof(document.DOC_TYPE, { id, name, picture, detailId: document.DOCUMENT_DET_ID ?? 0 });
    }
    this.loaded = true;
  }

  /** A stored type that the list lacks is added to it, so that it is shown and sent back. */
  private loadCustomerType(code: string, name: string): void {
    if (!code) return;
    const known = this.customerType()
      .filter(({ KEY }) => textOf(KEY).split('-')[0] === code)
      .at(-1);
    const KEY = known ? textOf(known.KEY) : `${code}-${name === 'Individual' ? 'I' : 'M'}`;
    if (!known) this.customerType.update((types) => [...types, { KEY, DESCRIPTION: name || code }]);
    this.customerTypeID.set(KEY);
  }

  fill(values: ProfileValues = START): void {
    for (const name of FIELD_NAMES) this.fields[name].set(values[name]);
  }

  changeProof(slot: Slot, change: Proof): void {
    this.proofs.update((proofs) => ({ ...proofs, [slot]: { ...proofs[slot], ...change } }));
    if (slot === 'C' && !isMarker(change.picture)) this.pictured = this.proofs().C;
  }

  /** The levels that a pincode look-up has brought; undefined when it has failed. */
  setPlace(rows: PinCodeLevelRow[] | undefined): void {
    LEVELS.forEach(([, code, name], level) => {
      this.fields[code].set(textOf(rows?.[level]?.DISPLAY_CODE) || (rows && level === 0 ? '1' : '0'));
      this.fields[name].set(textOf(rows?.[level]?.CODE_DESCRIPTION));
    });
  }

  /** The place before any pincode was typed. */
  restorePlace(): void {
    for (const [, code, name] of LEVELS) for (const field of [code, name]) this.fields[field].set(this.stored[field]);
  }

  /** The keyword of a picker's list. A level of the address is searched within the one above, which may be missing. */
  searchFor(code: PickerCode): { keyword: string; missing?: string } {
    const above = LEVELS[LEVELS.findIndex(([list]) => list === code) - 1];
    if (!above) return { keyword: code.replace('-', '~') };
    const within = this.fields[above[1]]();
    return { keyword: `${code}~${within}`, missing: within ? undefined : above[3] };
  }

  choose(code: PickerCode, id: string, name: string): void {
    const slot = code.replace('DM-', '');
    if (isSlot(slot)) return this.changeProof(slot, { id, name, picture: prof3 });
    // A level of the address drops those below it.
    const [chosen, ...below] =
      code === 'BUSIL' || code === 'BUSIT'
        ? [BUSINESS_LISTS[code]]
        : LEVELS.slice(LEVELS.findIndex(([list]) => list === code)).map(([, key, text]) => [key, text] as const);
    this.fields[chosen[0]].set(id);
    this.fields[chosen[1]].set(name);
    for (const field of below.flat()) this.fields[field].set(undefined);
  }
}
