export interface PgCallbackRow {
  caption: string;
  value: string;
}

/** From the body down to the result table, by the position among the child elements. */
const PATH = [1, 3, 5, 1, 2, 1, 1];

/** The rows of the gateway's result page; undefined for a page that is built otherwise. */
export function callbackRows(markup: string): PgCallbackRow[] | undefined {
  const { body } = new DOMParser().parseFromString(markup, 'text/html');
  const table = PATH.reduce<Element | undefined>((parent, position) => parent?.children[position - 1], body);
  if (!table) return undefined;
  return [...table.querySelectorAll('tr')].flatMap((row) => {
    const [first, second] = row.querySelectorAll('td');
    return first ? { caption: first.innerHTML, value: second?.querySelector('span')?.textContent ?? '' } : [];
  });
}

/** What to do at an address that was reached or has loaded. Our script runs only on the hosts that we know. */
export function judgeAddress(address: string, trusted: (string | undefined)[]): 'read' | 'close' | undefined {
  if (!address.includes('CallBackResponse')) return address.includes('failure') ? 'close' : undefined;
  const origin = originOf(address);
  return origin && trusted.some((other) => originOf(other) === origin) ? 'read' : undefined;
}

function originOf(address = ''): string | undefined {
  try {
    const { protocol, origin } = new URL(address);
    return protocol.startsWith('http') ? origin : undefined;
  } catch {
    return undefined;
  }
}
