import type { Flow } from '../flow';

export const collectionFlows: Flow[] = [];
