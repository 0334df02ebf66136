import { Injectable } from '@angular/core';
import { addYears } from 'date-fns';
import { readDate } from '../format/dates';
import * as images from '../format/images';
import * as install from './install-record';
import { TravelObj } from '../travel/travel-obj';

/** Small things that pages share and that need no server. */
@Injectable({ providedIn: 'root' })
export class GlobalObjService extends TravelObj {
  readonly checkLoginDataAlreadyAvailable = install.checkLoginDataAlreadyAvailable;
  readonly addLoginData = install.addLoginData;
  readonly sanitizeBase64 = images.sanitizeBase64;
  readonly calculateSize = images.calculateSize;
  readonly checkSizeIsValid = images.checkSizeIsValid;
  readonly compressImage = images.compressImage;

  /** Notes beneath the charges of a transfer. */
  readonly bullet_note_1 =
    'RTGS/NEFT transactions will be processed only after authorization by the Bank. ' +
    'Your transaction will be authorized by the bank.';
  readonly bullet_note_2 = 'RTGS/NEFT transactions are allowed from mobile only on working days.';

  /** Whether a date lies at least this many whole years back. */
  checkYearsDifference(date: unknown, years: number): boolean {
    const from = readDate(date);
    return !!from && addYears(from, years) <= new Date();
  }

  /** The colour of the side menu's icons in the current theme. */
  getIconColor(): string {
    return getComputedStyle(document.documentElement).getPropertyValue('--side-menu-icon-color').trim();
  }
}
