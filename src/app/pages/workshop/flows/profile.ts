import type { Flow } from '../flow';

export const profileFlows: Flow[] = [];
