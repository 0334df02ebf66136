import { statusBar } from '../../device/status-bar';
import { settings } from '../settings';
import * as times from './travel-times';

type Seats = readonly { column: string; row: string }[];
const smallest = (values: string[]) => Math.min(...values.map(Number).filter(Number.isFinite));
/** How many there are where the numbers start at 0, else the largest number. */
const bound = (values: string[], least: number) =>
  Math.max(...values.map(Number).filter(Number.isFinite)) + (least === 0 ? 1 : 0);

/** The settings, texts and helpers of the bus pages. They reach them as members of `GlobalObjService`. */
export class TravelObj {
  /** Months in which a journey can be booked, the current one included. */
  readonly travelDateMonthSlot = 6;
  readonly userType = 'A';
  readonly database_name = 'travelapp.db';
  readonly city_table_name = 'citylist';
  readonly date_table_name = 'servicecalldate';
  readonly recent_search_table_name = 'recentsearch';
  readonly table_refill_days_diff = times.table_refill_days_diff;
  /** Seconds for which held seats can be paid. */
  readonly repayment_timer_duration = 300;
  readonly booked_seat = 'booked';
  readonly not_booked_seat = 'not_booked';

  readonly MERCHANT_ID = '11';
  readonly USER_LOGIN_CODE = settings.busMerchant.loginCode;
  readonly USER_LOGIN_PASSWORD = settings.busMerchant.password;
  readonly PG_KEYWORD = 'ZNREDBUS';

  readonly please_select_boarding_dropping_point = 'Please select Boarding Dropping Points.';
  readonly zero_seates = 'All seats are full please search for another bus.';
  readonly somethingWentWrongTryAgain = 'Something went wrong..Please try again.';
  readonly error_please_select_the_source = 'Please select the source.';
  readonly error_please_select_the_destination = 'Please select the destination.';
  readonly choose_diff_source_or_detination = 'Please choose different source or destination.';
  readonly please_select_at_least_one_seat = 'Please select at least one seat.';
  readonly confirm_are_you_sure_want_to_delete_seats = 'Are you sure you want to cancel this seat?';
  readonly success_ticket_is_booked = 'Ticket has been booked succesfully.';
  readonly invalidDate = 'Invalid Date';
  readonly error_no_policy_available = 'No policy';
  readonly error_you_have_cancelled_this_transaction = 'You have cancelled this transaction.';
  readonly error_failure_payment_page_status =
    'Due to some reason tansaction has been failed, please check MyBooking Details for re-payment again.';
  // These two are compared with what the travel service answers.
  readonly error_seat_is_no_longer_available = 'Error: Seat is no longer available.';
  readonly error_seat_is_no_longer_available_or_invalid =
    'Error: Seat no longer available or invalid seat fare in booking request.';
  readonly ticket_is_expired_book_another_ticket = 'Ticket expired, please book another ticket.';
  readonly view_ticket_details = 'View Ticket Details';
  readonly no_bus_on_this_route = 'Sorry, no buses are available on this route for the selected date.';
  readonly collapseViewtext = 'Travel safe by wearing mask..';

  readonly getWordMonth = times.getWordMonth;
  readonly getIntMonth = times.getIntMonth;
  readonly getFullMonth = times.getFullMonth;
  readonly getWeekDay = times.getWeekDay;
  readonly getWeekDayFullNameDisplay = times.getWeekDayFullNameDisplay;
  readonly getSuffixe = times.getSuffixe;
  readonly makeTimeIn12hrs = times.makeTimeIn12hrs;
  readonly convertTime12to24 = times.convertTime12to24;
  readonly checkEarlyMorningTrip = times.checkEarlyMorningTrip;
  readonly checkMorningTrip = times.checkMorningTrip;
  readonly checkAfternoonTrip = times.checkAfternoonTrip;
  readonly checkNightTrip = times.checkNightTrip;
  readonly isCurrentDateGreaterThanLastDate = times.isCurrentDateGreaterThanLastDate;

  readonly findLargestColumnValueMin = (seats: Seats) => smallest(seats.map(({ column }) => column));
  readonly findLargestRowValueMin = (seats: Seats) => smallest(seats.map(({ row }) => row));
  readonly findLargestColumnValueMax = (seats: Seats, least: number) => bound(seats.map(({ column }) => column), least); // prettier-ignore
  readonly findRowValueMax = (seats: Seats, least: number) => bound(seats.map(({ row }) => row), least); // prettier-ignore

  setStatusBarForTravelApp(): void {
    statusBar.setColor('#001E6C');
  }

  setStatusBarForOtherApp(): void {
    statusBar.setColor('#18AF8B');
  }
}
