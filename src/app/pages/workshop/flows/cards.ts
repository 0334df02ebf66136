import type { Flow } from '../flow';

export const cardsFlows: Flow[] = [];
