// Reading the bureau's report, of which any group may be missing. Nothing here changes it.
import type { BureauAccount, BureauEntry, BureauList, BureauReport, CreditReportData } from '#contract';
import { reasonAmong } from '../../core/server/replies';
import { textOf } from '../../core/texts';

/** The entries of a list, or of a record in the order of its keys. */
export const toArray = <Entry>(list: BureauList<Entry> | undefined): Entry[] =>
  list && typeof list === 'object' ? Object.values(list).filter((entry) => entry != null) : [];

/** A value as the report holds it; nothing for a missing one. */
export const asText = (value: unknown): string => (Array.isArray(value) ? value.map(textOf).join(',') : textOf(value));

export const entryOf = (data: CreditReportData): BureauEntry => toArray(data.CCRResponse?.CIRReportDataLst)[0] ?? {};
export const reportOf = (data: CreditReportData): BureauReport => entryOf(data).CIRReportData ?? {};
export const accountsOf = (data: CreditReportData): BureauAccount[] => toArray(reportOf(data).RetailAccountDetails);
export const scoreTextOf = (data: CreditReportData): string => asText(toArray(reportOf(data).ScoreDetails)[0]?.Value);

export const isOpen = ({ Open }: BureauAccount): boolean => Open === 'Yes';
export const isCard = ({ AccountType }: BureauAccount): boolean => AccountType === 'Credit Card';
export const maskedNumber = ({ AccountNumber }: BureauAccount, mask = 'XXXX'): string =>
  mask + asText(AccountNumber).slice(-4);

/** Why a reply is no report, in the bureau's own words where it has any; undefined for a report. */
export function refusalOf(data: CreditReportData): string | undefined {
  const { Error: ofEntry, CIRReportData } = entryOf(data);
  const reason = (...texts: unknown[]) => reasonAmong(...texts.map(asText));
  if (String(data.success) === 'false') return reason(data.message, data.Error?.ErrorDesc);
  const refused = data.Error ? data.Error.ErrorCode : ofEntry;
  if (refused || !CIRReportData) return reason(data.Error?.ErrorDesc, ofEntry?.ErrorDesc, data.message);
  return undefined;
}
