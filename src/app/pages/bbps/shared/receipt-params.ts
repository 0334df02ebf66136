/** The particulars of a payment, as the paying page hands them to the receipt. */
export interface BillStatus {
  resp?: string | null;
  status?: string | number;
  consumer?: string;
  biller?: string;
  /** Rupees. */
  amount?: string | number;
  tranDate?: string | Date | null;
  tranTime?: string;
  /** The bill may have been paid, whatever the sponsor's record says. */
  unknown?: boolean;
}

/** What a receipt opens with: after a payment, or from the picker's list of past ones. */
export interface BbpsReceiptParams<Result> {
  BillPaymentResp: Result;
  billstatus: BillStatus;
}
