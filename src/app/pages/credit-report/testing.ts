import type { BureauReport, CreditReportData } from '#contract';

export const replyWith = (CIRReportData: BureauReport): CreditReportData => ({
  code: 1,
  msg: 'SUCCESS',
  CCRResponse: { CIRReportDataLst: [{ CIRReportData }] },
});
