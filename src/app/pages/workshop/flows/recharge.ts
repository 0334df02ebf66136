import type { Flow } from '../flow';

export const rechargeFlows: Flow[] = [];
