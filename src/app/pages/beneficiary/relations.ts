/** What a payee is to the customer. */
export interface Relation {
  ID: string;
  name: string;
}

/** For a new payee. */
export const RELATIONS: readonly Relation[] = [
  { ID: '609', name: 'None' },
  { ID: '346', name: 'Father' },
  { ID: '355', name: 'Daughter Of Step Mother' },
  { ID: '356', name: 'Son In Law' },
  { ID: '357', name: 'Brother' },
  { ID: '358', name: 'Step Brother' },
  { ID: '359', name: 'Sister in law' },
  { ID: '360', name: 'Sister' },
  { ID: '361', name: 'Step Sister' },
  { ID: '362', name: 'brother in Law' },
  { ID: '363', name: 'Grand Father' },
  { ID: '608', name: 'Wife' },
  { ID: '347', name: 'Hindu Undivided Family(H.U.F)' },
  { ID: '675', name: 'Grand Mother' },
  { ID: '1430', name: 'grand Son' },
  { ID: '1431', name: 'grand daughter' },
  { ID: '348', name: 'Husband' },
  { ID: '349', name: 'Mother' },
  { ID: '350', name: 'Step Mother' },
  { ID: '351', name: 'Son' },
  { ID: '352', name: 'Son Of Step Mother' },
  { ID: '353', name: 'Daughter On Law' },
  { ID: '354', name: 'Daughter' },
  { ID: '1338', name: 'Friend' },
];

/** For a saved payee. */
export const SAVED_RELATIONS = RELATIONS.slice(0, -1);

/** The name of a saved payee's relation; empty for one that the pages for saved payees don't offer. */
export const savedRelation = (id: string): string => SAVED_RELATIONS.find(({ ID }) => ID === String(id))?.name ?? '';
