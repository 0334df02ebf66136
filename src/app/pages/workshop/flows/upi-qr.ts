import type { Flow } from '../flow';

export const upiQrFlows: Flow[] = [];
