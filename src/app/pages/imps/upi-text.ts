/** What a scanned payment text fills in. */
export interface UpiPayUri {
  address: string;
  amount: string;
  remark: string;
}

/**
 * Reads "upi://pay?pa=…&pn=…&am=…&tn=…" by the position of its parameters, and decodes nothing; what stands elsewhere
 * the customer types himself. Gives nothing for a text of another kind.
 */
export function readUpiText(scanned: string): UpiPayUri | undefined {
  const text = scanned.trim();
  if (!text.startsWith('upi://')) return undefined;
  const [first, , third, fourth] = text.split('&');
  const parameter = first.includes('?') ? first.slice(first.indexOf('?') + 1) : '';
  return { address: valueOf('pa', parameter), amount: valueOf('am', third), remark: valueOf('tn', fourth) };
}

function valueOf(wanted: string, parameter = ''): string {
  const [name, value = ''] = parameter.split('=');
  return name === wanted ? value : '';
}
