import { textOf } from '../../core/format/texts';

export const NO_CARD_DETAILS = 'Card details not found.Please try after sometime..';

/** All of a card number that the lists show. */
export const lastFour = (cardNumber: unknown): string => textOf(cardNumber).slice(-4);
