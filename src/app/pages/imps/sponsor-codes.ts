/** The sponsor bank's codes come as numbers or texts. An empty one says nothing, and so is no success. */
export const isZero = (code: unknown): boolean => /^0+$/.test(String(code ?? ''));

export const isGiven = (code: unknown): boolean => code != null && code !== '';
