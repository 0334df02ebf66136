export interface Title {
  /** What the bank gets. */
  KEY: string;
  /** What the customer reads. */
  DESCRIPTION: string;
}

export const arrayPreference: readonly Title[] = [
  { KEY: 'MR', DESCRIPTION: 'Mister' },
  { KEY: 'MRS', DESCRIPTION: 'Mrs' },
  { KEY: 'MISS', DESCRIPTION: 'Miss' },
  { KEY: 'MAST', DESCRIPTION: 'Master' },
  { KEY: 'KU', DESCRIPTION: 'Kumari' },
  { KEY: 'SHREE', DESCRIPTION: 'Shriman' },
  { KEY: 'SMT', DESCRIPTION: 'Shrimati' },
  { KEY: 'DR', DESCRIPTION: 'Doctor' },
  { KEY: 'ADV', DESCRIPTION: 'Advisor' },
  { KEY: 'M/S', DESCRIPTION: 'Messieurs' },
  { KEY: 'NA', DESCRIPTION: 'Not Applicable' },
];
