// Reading the bureau's report, of which any group may be missing. Nothing here changes it.
import type { BureauAccount, BureauEntry, BureauList, BureauReport, CreditReportData } from '#contract';
import { listOf } from '../../core/server/lists';
import { reasonAmong } from '../../core/server/replies';
import { textOf } from '../../core/format/texts';

/** The entries of a list. It may come as a record of records, read in the order of its keys, or as its only entry. */
export function toArray<Entry>(list: BureauList<Entry> | undefined): Entry[] {
  const entries: Entry[] = Object.values(list ?? []);
  return listOf(entries.every((entry) => typeof entry === 'object') ? entries : (list as Entry));
}

/** A value as the report holds it; nothing for a missing one. */
export const asText = (value: unknown): string => (Array.isArray(value) ? value.map(textOf).join(',') : textOf(value));

export function entryOf(data: CreditReportData): BureauEntry {
  const list = data.CCRResponse?.CIRReportDataLst;
  // An entry consists of records itself, so a lone one is known by their names.
  const lone = list as BureauEntry | undefined;
  return (lone?.CIRReportData || lone?.Error ? lone : toArray(list)[0]) ?? {};
}

export const reportOf = (data: CreditReportData): BureauReport => entryOf(data).CIRReportData ?? {};
export const accountsOf = (data: CreditReportData): BureauAccount[] => toArray(reportOf(data).RetailAccountDetails);
export const scoreTextOf = (data: CreditReportData): string => asText(toArray(reportOf(data).ScoreDetails)[0]?.Value);

export const isOpen = ({ Open }: BureauAccount): boolean => Open === 'Yes';
export const isCard = ({ AccountType }: BureauAccount): boolean => AccountType === 'Credit Card';
export const maskedNumber = ({ AccountNumber }: BureauAccount, mask = 'XXXX'): string =>
  mask + asText(AccountNumber).slice(-4);

/** Why a reply is no report, in the bureau's own words or the bank's, where there are any; undefined for a report. */
export function refusalOf(data: CreditReportData): string | undefined {
  const { Error: ofEntry, CIRReportData } = entryOf(data);
  const reason = (...texts: unknown[]) => reasonAmong(...[...texts, data.msg].map(asText));
  if (String(data.success) === 'false') return reason(data.message, data.Error?.ErrorDesc);
  const refused = data.Error ? data.Error.ErrorCode : ofEntry;
  if (refused || !CIRReportData) return reason(data.Error?.ErrorDesc, ofEntry?.ErrorDesc, data.message);
  return undefined;
}
