import { readFileSync } from 'node:fs';
import type { BankMenuRecord } from '#contract';

/** Page key, caption, and for a tile with a menu of its own the rows of that menu. */
type Tile = [pageKey: string, caption: string, rows?: Tile[] | Section[]];

/** The fund-transfer menu stands in sections. */
interface Section {
  className: 'otherBank' | 'ownBank' | 'Benelist';
  tiles: Tile[];
}

/** Under this id the application expects the fund transfers. */
const fundTransferId = 2;

const transfers: Section[] = [
  {
    className: 'otherBank',
    tiles: [
      ['Neft', 'NEFT'],
      ['Rtgs', 'RTGS'],
      ['Imps', 'IMPS'],
      ['compositeUpi', 'Scan & Pay'],
      [
        'ImpsServices',
        'IMPS Services',
        [
          ['P2A', 'IMPS to Account'],
          ['P2P', 'IMPS to Mobile'],
          ['MMID Generation', 'MMID'],
          ['compositePay', 'Quick IMPS'],
        ],
      ],
    ],
  },
  {
    className: 'ownBank', // shown from the last one to the first
    tiles: [
      ['Other', 'Within Bank'],
      ['Own', 'Own Account'],
    ],
  },
  {
    className: 'Benelist',
    tiles: [
      ['Own Beneficiary', 'Own Bank Beneficiary'],
      ['Other Beneficiary', 'Other Bank Beneficiary'],
    ],
  },
];

/** The cards of the dashboard. */
const groups: Record<string, Tile[]> = {
  Accounts: [
    ['Transaction A/c', 'Transaction A/c'],
    ['Deposite A/c', 'Deposit A/c'],
    ['Loan A/c', 'Loan A/c'],
    ['Other A/c', 'Other A/c'],
  ],
  Payments: [
    ['FundTransfer', 'Fund Transfer', transfers],
    ['Imps', 'IMPS'],
    ['QRPage', 'My QR'],
    ['electricBillPaymentPage', 'Electricity Bill'],
    ['ApprovalPage', 'Approval'],
  ],
  'Deposits & Loans': [
    [
      'Investment',
      'Deposits',
      [
        ['Open Investment', 'Open Deposit'],
        ['Close Investment', 'Close Deposit'],
        ['InterestCertificate', 'Interest Certificate'],
      ],
    ],
    ['EnquiryPage', 'Enquiry'],
    ['LoanApplicationPage', 'Loan Application'],
  ],
  Services: [
    [
      'Cards',
      'Cards',
      [
        ['ATMCard', 'ATM Card'],
        ['GreenPIN', 'Card PIN'],
        ['CardDashboard', 'Prepaid Card'],
        [
          'MoreServices',
          'More Services',
          [
            ['TopupCard', 'Card Top-up'],
            ['ATMCard', 'Block Card'],
          ],
        ],
      ],
    ],
    [
      'Requests',
      'Cheques',
      [
        ['ChqBookRequest', 'Cheque Book'],
        ['StopPayRequest', 'Stop Payment'],
        ['Cheque Intimation', 'Cheque Intimation'],
        [
          'LostChequeBook',
          'Lost Cheque Book',
          [
            ['StopPayRequest', 'Stop Cheques'],
            ['ChqBookRequest', 'New Cheque Book'],
          ],
        ],
      ],
    ],
    ['STDExecution', 'Standing Instruction'],
    ['Kyc', 'KYC Update'],
    ['Complaints', 'Complaints'],
  ],
};

const pictures = JSON.parse(readFileSync(new URL('../../pictures/tiles.json', import.meta.url), 'utf8')) as Record<
  string,
  string
>;

type Place = Pick<BankMenuRecord, 'PARENT_MENU_MST_ID' | 'GROUP_POSITION' | 'GROUP_NAME' | 'CLASS_NAME'>;

/** The whole menu as one list. Each row names the row under which it opens, or its card on the dashboard. */
export function menuRows(origin: string): BankMenuRecord[] {
  const rows: BankMenuRecord[] = [];
  const add = ([pageKey, caption, below]: Tile, place: Place): void => {
    const id = pageKey === 'FundTransfer' ? fundTransferId : 100 + rows.length;
    rows.push({
      MOBILE_MENU_MST_ID: id,
      ...place,
      CAPTION_NAME: caption,
      IMAGE_NAME: `${origin}/assets/public/${pictures[pageKey]}`,
      PAGE_NAME: pageKey,
      CHILD_FLAG: below ? 'TRUE' : 'FALSE',
    });
    for (const row of below ?? []) {
      if (Array.isArray(row)) add(row, { PARENT_MENU_MST_ID: id });
      else for (const tile of row.tiles) add(tile, { PARENT_MENU_MST_ID: id, CLASS_NAME: row.className });
    }
  };
  for (const [index, [name, tiles]] of Object.entries(groups).entries())
    for (const tile of tiles) add(tile, { GROUP_POSITION: index + 1, GROUP_NAME: name });
  return rows;
}
