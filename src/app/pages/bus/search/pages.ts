export const busSearchPages = {} as const;
