/** What a list closes with when a row was chosen. */
export interface ModalSelectionResult<Row = object> {
  /** The chosen row, the very object that the list was given. */
  ViewModalData: Row;
}

/** An entry of one of the server's master lists. */
export interface BankSearchResult {
  name: string;
  /** Only branches have one; "" on all others. */
  IFSCCode: string;
  key: number | string;
}

export interface Branch {
  BANK_NAME: string;
  STATE_NAME: string;
  CITY_NAME: string;
  BRANCH_NAME: string;
  IFSC: string;
}
