// A customer opens a page once. So each is timed at its first opening after a login, beside a plain form's.
import { median, reportRatio } from './figures.mjs';
import { button, inWorkshop, logIn, opening, plainForm, press } from './phone.mjs';

const ROUNDS = 3;
const LIMIT_MENU = 0.9; // times the plain form; the dashboard prepares these pages
const LIMIT_WORKSHOP = 1.25;

/** @typedef {[buttons: string[], element: string, phone?: string]} Line */

/**
 * The heaviest first page of each area: the buttons that lead to it, its element, and the phone if it needs the workshop.
 * @type {Line[]}
 */
const LINES = [
  [['Fund Transfer', 'Scan & Pay'], 'page-compositeupi'],
  [['Loan Application'], 'page-loanapplication'],
  [['Cards', 'Card PIN'], 'page-green-pin'],
  [['Standing Instruction'], 'page-stdexecution'],
  [['My QR'], 'page-merchant-qr'],
  [['KYC Update'], 'page-ckyc-page'],
  [['Complaints'], 'page-complaint'],
  [['Electricity Bill'], 'electricbillpayment'],
  [['Client profile'], 'page-tab', 'asha'],
  [['Mobile recharge'], 'page-prepaid', 'asha'],
  [['Collections: reports and transfer', 'Statement'], 'page-statement', 'shop'],
  [['Bus tickets'], 'page-home-screen', 'asha'],
  [['Credit report'], 'page-check-cibil', 'asha'],
  [['Pay a bill: Dore', 'Education Fees'], 'biller-picker', 'asha'],
];

/**
 * The biller picker first opens without a tap of its own: the list of categories closes, the bill page comes, and the
 * reply with its accounts calls the picker. Its opening counts from that reply.
 * @type {Record<string, string>}
 */
const CALLED_BY = { 'biller-picker': 'Get_TranAccount' };

export default async function openings(word = '') {
  const lines = LINES.filter(([buttons]) => new RegExp(word).test(buttons.join()));
  if (!lines.length) throw new Error(`No opening has "${word}" in its name.`);
  const times = lines.map(() => /** @type {number[]} */ ([]));
  const plainTimes = [];
  // In turns, so that a busy moment of the machine slows all alike.
  for (let round = 0; round < ROUNDS; round++) {
    for (const [at, line] of lines.entries()) {
      if (at % 3 === 0) plainTimes.push(await plainForm());
      times[at]?.push(await firstOpening(line));
    }
  }
  for (const [at, [buttons, , phone]] of lines.entries()) {
    const limit = phone ? LIMIT_WORKSHOP : LIMIT_MENU;
    reportRatio(`First opening: ${buttons.join(', ')}`, median(times[at] ?? []), median(plainTimes), limit);
  }
}

async function firstOpening(/** @type {Line} */ [buttons, element, phone]) {
  const page = phone ? await inWorkshop(phone, []) : await logIn('asha');
  await page.waitForTimeout(5000); // he looks at his balance
  if (buttons.length > 1) {
    await press(page, buttons.slice(0, -1));
    await page.waitForTimeout(2000); // and reads the menu
  }
  const time = await opening(button(page, buttons.at(-1) ?? ''), `${element} ion-content`, {
    after: CALLED_BY[element],
  });
  await page.context().close();
  return time;
}
