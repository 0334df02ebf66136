import type { Flow } from '../flow';

export const creditReportFlows: Flow[] = [];
