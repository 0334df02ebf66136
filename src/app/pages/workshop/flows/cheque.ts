import type { Flow } from '../flow';

export const chequeFlows: Flow[] = [];
