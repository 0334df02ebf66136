import type { PinHandOff } from '#contract';
import { textOf } from '../../../core/format/texts';

const attribute = (text: string) => text.replace(/[&"'<>]/g, (sign) => `&#${sign.charCodeAt(0)};`);

/**
 * The address of a page that at once posts the token to the card switch. Nothing when the token is missing or the
 * address is no web address: a "javascript:" one would run in that page.
 */
export function handOffAddress({ redirectionurl, token }: PinHandOff): string | undefined {
  const address = textOf(redirectionurl).trim();
  if (!token || !/^https?:\/\/\S/i.test(address)) return undefined;
  const page =
    '<html><head><meta charset="utf-8"></head><body>' +
    `<form id="loginForm" method="post" action="${attribute(address)}">` +
    `<input type="hidden" name="token" value="${attribute(textOf(token))}"></form>` +
    '<script>document.getElementById("loginForm").submit();</script></body></html>';
  return `data:text/html;base64,${btoa(String.fromCharCode(...new TextEncoder().encode(page)))}`;
}
