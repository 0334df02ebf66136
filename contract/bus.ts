import type { ApiResponse, BankIdentityParams, Listed, Operation, RowsResponse } from './common.ts';
import type { PgEncryptRequest } from './gateway.ts';

// The travel service sends every value as a text, "true" and "false" included.

/** Who asks; it closes every travel request. */
export interface TravelIdentityParams {
  Client_Mst_Id: number | string;
  BANK_REG_MST_ID: number | string;
  Enter_User_Id: number | string;
  Enter_Desc: number | string;
  enter_User_Type: string;
}

export interface TravelCityRow {
  id: string;
  latitude: string;
  locationType: string;
  longitude: string;
  name: string;
  state: string;
  stateId: string;
}

/** A boarding or a dropping point; both carry their id in `bpId`. */
export interface SentPointRow {
  bpId: string;
  bpName: string;
  /** Minutes after midnight of the journey date. */
  time: string;
  contactNumber?: string;
  address?: string;
  location?: string;
  landmark?: string;
}

export interface FareRecord {
  baseFare?: string;
  gst?: string;
  totalFare?: string;
}

export interface SentTripRecord {
  id: string;
  travels?: string;
  busType?: string;
  /** "Pune-Lonavala-Mumbai" */
  busRoutes?: string;
  /** Both in minutes after midnight of the journey date. */
  departureTime: string;
  arrivalTime: string;
  /** "5:30 hrs" */
  duration?: string;
  doj?: string;
  fareDetails?: Listed<FareRecord>;
  fares?: Listed<string>;
  availableSeats: string;
  maxSeatsPerTicket?: string;
  AC?: string;
  sleeper?: string;
  seater?: string;
  boardingTimes?: Listed<SentPointRow>;
  droppingTimes?: Listed<SentPointRow>;
  /** "0:12:100:0;12:24:50:0;24:-1:10:0": from and to in hours before the departure, and the charge in per cent. */
  cancellationPolicy?: string;
  cancellationCalculationTimestamp?: string;
  partialCancellationAllowed?: string;
}

/** What a seat's fare is made of. */
export interface FareParts {
  baseFare: string;
  markupFareAbsolute: string;
  markupFarePercentage: string;
  operatorServiceChargeAbsolute: string;
  operatorServiceChargePercent: string;
  serviceTaxAbsolute: string;
  serviceTaxPercentage: string;
}

export interface SentSeatRecord extends FareParts {
  name: string;
  /** The line, from the front. */
  column: string;
  /** The place in its line, from the right. */
  row: string;
  /** "1": the upper deck. */
  zIndex: string;
  length: string;
  width: string;
  available: string;
  ladiesSeat: string;
  fare: string;
}

export interface TripDetailsReply extends ApiResponse {
  seats?: Listed<SentSeatRecord>;
  fareDetails?: Listed<FareRecord>;
}

/** Holds seats. The fare parts and what belongs to a passenger are lists, one entry a seat, joined by "~". */
export interface BlockTicketRequest extends FareParts {
  TripId: string;
  boardingPointId: string;
  destinationPointId: string;
  fare: string;
  LadiesSeat: string;
  address: string;
  age: string;
  email: string;
  gender: string;
  idNumber: string;
  idType: string;
  mobile: string;
  name: string;
  primary: string;
  title: string;
  seatName: string;
  source: string;
  duration?: string;
  /** The trip as the results page has completed it. */
  busDetails: SentTripRecord & { travelsDisplayname?: string };
  transactionName: string;
  transactionMobile: string;
  transactionEmail: string;
  transactionAmount: number;
  totalPassengerCount: number;
}

export interface BookTicketRequest {
  /** The id of the hold. */
  BlockKey: string;
  TotalAmount: string;
  TransRefId: string;
  RRN: string;
  Status: string;
  KAVUREFNO: string;
}

export interface InventoryItem {
  fare: string;
  seatName: string;
  passenger?: { name: string; gender: string; age: string; mobile: string; email: string; primary?: boolean | string };
}

/** The ticket when `status` is "BOOKED"; else `response` says why there is none. */
export interface BusTicketRecord extends ApiResponse {
  response?: string;
  tin?: string;
  pnr?: string;
  busType?: string;
  sourceCity?: string;
  destinationCity?: string;
  pickupLocation?: string;
  dropLocation?: string;
  pickupTime?: string;
  dropTime?: string;
  doj?: string;
  dateOfIssue?: string;
  serviceCharge?: string;
  inventoryItems?: Listed<InventoryItem>;
}

/** An amount for each seat, by the seat's name. */
export interface SeatAmounts {
  entry?: Listed<{ key: string; value: string }>;
}

export interface CancellationDataReply extends ApiResponse {
  /** A message in place of the data. */
  response?: string;
  cancellable?: string;
  cancellationCharges?: SeatAmounts;
  fares?: SeatAmounts;
}

/** The operations of the one travel path, by `Method_Name`: their own fields and their reply. */
export interface TravelMethods {
  GetAllSources: Operation<object, ApiResponse & { cities?: Listed<TravelCityRow> }>;
  /** `status` "01": there is no destination, and `message` says so. */
  GetAllDestination: Operation<{ sourceId: string }, ApiResponse & { cities?: Listed<TravelCityRow> }>;
  GetAvailableTrips: Operation<
    { DateOfJourny: string; sourceId: string; DestinationId: string },
    ApiResponse & { availableTrips?: Listed<SentTripRecord> }
  >;
  GetTripdetails: Operation<{ TripId: string }, TripDetailsReply>;
  GetTripdetailsV2: Operation<{ TripId: string; bpId: string; dpId: string }, TripDetailsReply>;
  /** `status` "00": held, and `TranPreId` is "id|date|time". Otherwise `response` says why not. */
  blockTicket: Operation<BlockTicketRequest, ApiResponse & { TranPreId?: string; response?: string }>;
  bookticket: Operation<BookTicketRequest, BusTicketRecord>;
  cancellationdata: Operation<{ tin?: string | null }, CancellationDataReply>;
  cancelticket: Operation<
    { tin?: string | null; seatsToCancel: string; seats?: CancellationDataReply },
    ApiResponse & { refundAmount?: string; cancellationCharge?: string; response?: string }
  >;
}
export type TravelMethod = keyof TravelMethods;

export type TravelMethodRequest<M extends TravelMethod = TravelMethod> = {
  [Name in M]: TravelMethods[Name]['request'] & TravelIdentityParams & { REQKEYWORD: Name; Method_Name: Name };
}[M];
export type RedBusDataRequest = TravelMethodRequest<'blockTicket' | 'bookticket' | 'cancellationdata' | 'cancelticket'>;

export type TravelListKey = 'BookInfo' | 'BookInfoPre' | 'CancelTicket' | 'VisitHist';

export interface RedBusHelpRequest extends TravelIdentityParams {
  REQKEYWORD: 'TRAVELHELP';
  User_Code: '0';
  /** The list and how many of its rows have been read; 1 asks for the first. */
  Keyword: `${TravelListKey}|${number}`;
  Method_Name: 'TRAVELHELP';
}

export type PassengerField =
  | 'PASSENGER_NAME'
  | 'AGE_OF_PASSENGER'
  | 'GENDER'
  | 'MOBILE_NUMBER'
  | 'EMAIL_ID'
  | 'SEAT_NUMBER'
  | 'TICKET_CHARGES'
  | 'PRIMARY_PASSENGER';

export type BookingField =
  /** The id of the hold. */
  | 'TRAVEL_TRAN_PRE_ID'
  /** Null while the hold is unpaid. */
  | 'PNR_NUMBER'
  | 'TIN'
  /** Month first: "03-05-2024" is the 5th of March. */
  | 'BOOKING_DATE'
  | 'BOOKING_TIME'
  | 'DATE_OF_JOURNEY'
  | 'SOURCE'
  | 'DESTINATION'
  /** The operator, and the type of its bus. */
  | 'TRAVELS'
  | 'AGENCY_NAME'
  | 'DEPARTURETIME'
  | 'ARRIVALTIME'
  | 'DURATION'
  | `${'BOARDING' | 'DROPPING'}_${'TIME' | 'LOCATION' | 'ADDRESS' | 'LANDMARK' | 'CONTACT_NO'}`
  | 'SERVICE_CHARGE'
  | 'TOTAL_AMOUNT'
  | 'REFUND_AMOUNT'
  | 'PAYMENT_FLAG'
  | 'PAYMENT_TYPE'
  | 'PAYMENT_REMARK'
  | 'PARTCIALLYCANCELLATIONALLOWED'
  | 'CANCELLATIONPOLICY'
  | 'BANK_REG_MST_ID'
  | 'SENIOR_CITIZEN'
  | 'DOCUMENT_TYPE'
  | 'DOCUMENT_NUMBER'
  | 'ISSEATER'
  | 'ISAC';

/** One passenger of one booking; the booking's own fields stand in each of its rows. */
export type TravelBookingRow = Partial<Record<BookingField | PassengerField, string | null>>;

/** The debit for a ticket. */
export interface BusTranOtpRequest extends Omit<BankIdentityParams, 'Client_Mst_ID'> {
  Client_Mst_Id: number | string;
  Account_No?: string;
  Tran_Mode: 'BBPS';
  Bene_Account: '';
  Tran_Amount: string;
  Tran_Remark: string;
  login_user_id: number | string;
  Insti_Sub_Mst_Id: number | string;
  Corporate_Flag: string;
  /** Of the page's last debit request; absent from the first. */
  RRN_Number?: string;
  CBS_TranID: string;
  Request_Mode: string;
  Trancode: string;
  TPIN: string;
  Accept_Reject: string;
}

/** Posted without the common fields. */
export interface TravelPgEncryptRequest {
  incrdata: Omit<PgEncryptRequest, 'ENCRYPTEDKEY'>;
}

export interface BusOperations {
  '/api/axisbbps/GetPGMerchantMaster': Operation<
    { marchent_mst_id: string; Opflag: 'V' },
    ApiResponse & { data?: Listed<{ MARCHENT_MST_ID: number | string }> }
  >;
  /** All items of `data` but the first go into the gateway's address. */
  '/api/axisbbps/pgEncrypt': Operation<TravelPgEncryptRequest, ApiResponse & { data?: Listed<string> }>;
  '/api/redBus/getRedBusData': Operation<TravelMethodRequest, TravelMethods[TravelMethod]['reply']>;
  /** Its `msg` is "Success", in this case. */
  '/apiMB/redBus/getRedBusHelp': Operation<RedBusHelpRequest, RowsResponse<TravelBookingRow>>;
}
