import type { Flow } from '../flow';

export const depositLoanFlows: Flow[] = [];
