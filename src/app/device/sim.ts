import { platform } from './platform';

export interface SimCard {
  slot: number;
  carrier: string;
  number: string;
}

/** The phone's SIM cards. */
export const sim = {
  /** Fails where the phone does not tell them: the customer types the number then. */
  async list(): Promise<SimCard[]> {
    if (platform.isPhone() || !platform.isAndroid()) throw new Error('This phone does not tell its SIM cards.');
    return [
      { slot: 0, carrier: 'Bharat Mobile', number: '+919800000102' }, // who can register at the stand-in bank
      { slot: 1, carrier: 'Konkan Tel', number: '+919811100042' },
    ];
  },

  /** The phone's own number; nothing when the SIM card does not know it. Fails where the phone does not tell it. */
  async ownNumber(): Promise<string | undefined> {
    return (await sim.list())[0]?.number;
  },
};
