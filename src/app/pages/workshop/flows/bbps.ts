import type { Flow } from '../flow';

export const bbpsFlows: Flow[] = [];
