import type { Flow } from '../flow';

export const busFlows: Flow[] = [];
