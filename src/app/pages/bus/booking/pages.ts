import { later } from '../../../core/navigation/page-map';

export const busBookingPages = {
  HomeMainPage: later,
} as const;
