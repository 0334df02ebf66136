import type { AccountCaptionRow, AccountDetailsRow, AcKeyword, DetailsKeyword } from '#contract';
import { miniStatementOf } from './statement-requests';

const detailsKeywords: Partial<Record<AcKeyword, DetailsKeyword>> = { OPAC: 'OPDET', FDAC: 'FDDET', LNAC: 'LNDET' };

/** Which kind of details the accounts of such a list have. */
export const detailsKeyword = (list: AcKeyword | undefined): DetailsKeyword =>
  (list && detailsKeywords[list]) ?? 'OTHDET';

/** Asks for the details of one account; the bank wants the same fields as for its latest transactions. */
export const accountDetailsOf = miniStatementOf;

export type AccountDetails = AccountCaptionRow[] | AccountDetailsRow[];

/** The first row decides for all whether the bank has answered in captions or in fields. */
export const isCaption = (rows: AccountDetails | undefined): rows is AccountCaptionRow[] => !!rows?.[0]?.CAPTION;

/** What the bank says under a caption; the first one counts. */
export const captionData = (rows: AccountCaptionRow[], caption: string): string | undefined =>
  rows.find(({ CAPTION }) => CAPTION === caption)?.CAPTION_DATA;
