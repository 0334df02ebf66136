export const creditReportPages = {} as const;
