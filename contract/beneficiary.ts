/** What the application and the bank say to each other: beneficiary. */
// eslint-disable-next-line @typescript-eslint/no-empty-object-type -- filled with the area
export interface BeneficiaryOperations {}
