import type { Flow } from '../flow';

export const impsFlows: Flow[] = [];
