import type { Flow } from '../flow';

export const kycFlows: Flow[] = [];
