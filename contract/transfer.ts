/** What the application and the bank say to each other: transfer. */

/** What a transfer of this size costs, and when the channel is open. */
export interface ChargeSlabRow {
  FROM_AMOUNT: number | string;
  TO_AMOUNT: number | string;
  /** "A": `COMMISSION_AMOUNT` is in rupees; "P": in per cent of the transfer. */
  COMMISSION_FLAG: 'A' | 'P';
  COMMISSION_AMOUNT: number | string;
  START_TIME?: string | null;
  END_TIME?: string | null;
}

// eslint-disable-next-line @typescript-eslint/no-empty-object-type -- filled with the area
export interface TransferOperations {}
