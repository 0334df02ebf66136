/** What the application and the bank say to each other: transfer. */
// eslint-disable-next-line @typescript-eslint/no-empty-object-type -- filled with the area
export interface TransferOperations {}
