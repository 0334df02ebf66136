import { signal } from '@angular/core';
import type { BlockTicketRequest, FareParts } from '#contract';
import { shortAmount, sumOf } from '../../../core/format/money';
import { HomeObjProvider } from '../home-obj.provider';
import { TripSeatRecord } from '../records';

export const ID_TYPES = {
  Aadhaar: {
    pattern: /^[0-9]{12}$/,
    placeholder: 'Aadhaar Number',
    keys: 'numeric',
    length: 12,
    error: 'Enter valid Aadhaar Number.',
  },
  'Driving Licence': {
    pattern: /^[0-9]{10,16}$/,
    placeholder: 'Driving Licence Number',
    keys: 'text',
    length: 16,
    error: 'Enter valid Driving Number.',
  },
  PAN: {
    pattern: /[A-Z]{5}[0-9]{4}[A-Z]/,
    placeholder: 'PAN NUMBER',
    keys: 'text',
    length: 10,
    error: 'Enter valid PAN number.',
  },
} as const;

/** What belongs to each seat travels joined by this, so no entry may hold it. */
export const SEPARATOR = '~';
const NAME = /^[A-Za-z\s][^~]*$/;
const AGE = /^(?:[1-9][0-9]?|1[01][0-9]|120)$/;
/** All that CONTINUE asks of a name or an age. */
const FILLED = /^[^~]+$/;
const MOBILE = /^[6-9]\d{9}$/;
/** No two of its parts can match the same letters, or a long address would freeze the page. */
const EMAIL = /^\w+([.-]\w+)*@\w+([.-]\w+)*\.\w{2,3}$/;

/** One field. Its error shows once the customer has typed something wrong into a field of its kind. */
export class Entry {
  /** Undefined while it has never been typed into. */
  readonly value = signal<string | undefined>(undefined);
  private readonly invalid = signal(false);

  constructor(
    private readonly rule: () => RegExp,
    private readonly showsErrors = signal(false),
  ) {}

  get text(): string {
    return this.value() ?? '';
  }

  get isWrong(): boolean {
    return this.showsErrors() && this.invalid();
  }

  type(text: string | null): void {
    this.value.set(text ?? '');
    this.check();
  }

  check(): boolean {
    const valid = this.mark(this.rule());
    if (!valid && this.value() !== undefined) this.showsErrors.set(true);
    return valid;
  }

  mark(rule: RegExp): boolean {
    this.invalid.set(!rule.test(this.text));
    return !this.invalid();
  }
}

/** Who travels on the chosen seats, and how to reach them. The first seat's passenger is the primary one. */
export class PassengerForm {
  readonly passengerList;
  readonly commonContact = new Entry(() => MOBILE);
  readonly commonEmail = new Entry(() => EMAIL);
  readonly commonIdType = signal<keyof typeof ID_TYPES>('Aadhaar');
  readonly commonIdNumber = new Entry(() => ID_TYPES[this.commonIdType()].pattern);
  readonly commonAddress = new Entry(() => /./s);

  constructor(private readonly booking: HomeObjProvider) {
    const [validateName, validateAge] = [signal(false), signal(false)];
    this.passengerList = booking.selectedSeatArray.map((seat) => {
      const isDisabled = seat.ladiesSeat === 'true';
      return {
        seat,
        isDisabled,
        passengerTitle: signal(isDisabled ? 'Miss' : 'Mr'),
        passengerGender: signal(isDisabled ? 'FEMALE' : 'MALE'),
        passengerName: new Entry(() => NAME, validateName),
        passengerAge: new Entry(() => AGE, validateAge),
      };
    });
  }

  /** Checks every field, and gives what the customer must read first. */
  problem(): string | undefined {
    const [email, mobile] = [this.commonEmail.check(), this.commonContact.check()];
    const filled = [
      ...this.passengerList.flatMap((one) => [one.passengerName.mark(FILLED), one.passengerAge.mark(FILLED)]),
      this.commonIdNumber.check(),
      this.commonAddress.check(),
    ];
    if (filled.includes(false)) return 'Please populate all the above fields.';
    if (!mobile) return 'Please enter valid mobile number.';
    if (!email) return 'Please enter valid email address.';
    const isBlankAadhaar = this.commonIdType() === 'Aadhaar' && this.commonIdNumber.text === '000000000000';
    return isBlankAadhaar ? 'Please enter valid Aadhaar number.' : undefined;
  }

  /** Writes the passengers onto their seats, where the payment page reads them, and gives the request that holds them. */
  configureObjectInput(): BlockTicketRequest {
    const { pushBusObj, bpObject, dpObject, sourceCityID } = this.booking;
    if (!pushBusObj || !bpObject || !dpObject) throw new Error('No trip and points have been chosen.');
    const people = this.passengerList;
    for (const { seat, passengerName, passengerAge, passengerGender } of people)
      Object.assign(seat, {
        passengerName: passengerName.text,
        passengerAge: passengerAge.text,
        passengerGender: passengerGender(),
      });

    const each = (entry: (one: (typeof people)[number], at: number) => unknown) => people.map(entry).join(SEPARATOR);
    const part = (name: keyof FareParts) => each(({ seat }) => seat[name]);
    const [mobile, email] = [this.commonContact.text, this.commonEmail.text];
    return {
      TripId: pushBusObj.id,
      boardingPointId: bpObject.bpId,
      destinationPointId: dpObject.bpId,
      fare: each(({ seat }) => shortAmount(totalFareOf(seat))),
      LadiesSeat: each((one) => one.passengerGender() !== 'MALE'),
      address: this.commonAddress.text,
      age: each((one) => one.passengerAge.text),
      email,
      gender: each((one) => one.passengerGender()),
      idNumber: this.commonIdNumber.text,
      idType: this.commonIdType(),
      mobile,
      name: each((one) => one.passengerName.text),
      primary: each((_one, at) => at === 0),
      title: each((one) => one.passengerTitle()),
      seatName: each(({ seat }) => seat.name),
      source: sourceCityID ?? '',
      duration: pushBusObj.duration,
      busDetails: pushBusObj,
      baseFare: part('baseFare'),
      markupFareAbsolute: part('markupFareAbsolute'),
      markupFarePercentage: part('markupFarePercentage'),
      operatorServiceChargeAbsolute: part('operatorServiceChargeAbsolute'),
      operatorServiceChargePercent: part('operatorServiceChargePercent'),
      serviceTaxAbsolute: part('serviceTaxAbsolute'),
      serviceTaxPercentage: part('serviceTaxPercentage'),
      transactionName: people[0].passengerName.text,
      transactionMobile: mobile,
      transactionEmail: email,
      transactionAmount: Number(shortAmount(people.reduce((sum, { seat }) => sum + totalFareOf(seat), 0n))),
      totalPassengerCount: people.length,
    };
  }
}

const totalFareOf = (seat: TripSeatRecord) =>
  sumOf([seat.baseFare, seat.markupFareAbsolute, seat.operatorServiceChargeAbsolute, seat.serviceTaxAbsolute]);
