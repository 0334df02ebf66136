import { Hono } from 'hono';
import { html } from 'hono/html';
import { endPayment, type GatewayOrder, type GatewayPayment, paymentIn } from '../../core/gateway.ts';
import { amountText } from '../../core/money.ts';
import { outcomeOf } from '../../core/outcomes.ts';

type Markup = ReturnType<typeof html>;

/** The card gateway's own pages. Any address below `/gateway/` that holds a reference shows the card form. */
export const gatewayPages = new Hono();

/** Answers with the address of the next page. */
gatewayPages.post('/choice', async (exchange) => {
  const { reference, choice, card } = await exchange.req.parseBody();
  const payment = paymentIn(String(reference));
  if (!payment?.order) return exchange.text('/gateway/failure');
  const paid = choice === 'pay' && outcomeOf(String(card).replaceAll(' ', '')) !== 'refused';
  endPayment(payment, paid ? 'paid' : 'failed');
  const result = payment.order.callback ? 'CallBackResponse' : 'transactionPgResponse';
  const next = choice === 'pay' ? result : choice === 'cancel' ? 'Reply' : 'failure';
  return exchange.text(`/gateway/${next}?reference=${payment.reference}`);
});

gatewayPages.get('/Reply', (exchange) =>
  exchange.html(
    page(
      html`<p>Cancelling your payment…</p>
        <script>
          setTimeout(() => location.replace('/gateway/ReadRunTimeReturnURL'), 300);
        </script>`,
    ),
  ),
);

gatewayPages.get('/ReadRunTimeReturnURL', (exchange) => exchange.html(notice('Your payment has been cancelled.')));

gatewayPages.get('/failure', (exchange) => exchange.html(notice('Your payment has failed.')));

gatewayPages.get('/*', (exchange) => {
  const payment = paymentIn(exchange.req.url);
  if (!payment?.order) return exchange.html(notice('The gateway does not know this payment.'), 404);
  return exchange.html(page((payment.state === 'open' ? cardForm : result)(payment, payment.order)));
});

/** Goes on with `location.replace`: a new history entry in the frame would swallow the browser's Back button. */
const cardForm = ({ reference }: GatewayPayment, { payee, amount }: GatewayOrder): Markup =>
  html`<form>
      <p class="soft">Test card gateway</p>
      <h1>${amountText(amount)}</h1>
      <p>${payee}</p>
      <input type="hidden" name="reference" value="${reference}" />
      <label>
        Card number
        <input name="card" inputmode="numeric" value="4111 1111 1111 1111" pattern="[0-9 ]{12,23}" required />
      </label>
      <p class="soft">No real card is charged. A number that ends in 91 is declined.</p>
      <button name="choice" value="pay">Pay</button>
      <button name="choice" value="cancel" formnovalidate>Cancel</button>
      <button name="choice" value="fail" formnovalidate>Fail</button>
    </form>
    <script>
      document.forms[0].onsubmit = async (event) => {
        event.preventDefault();
        const body = new FormData(event.target, event.submitter);
        location.replace(await (await fetch('/gateway/choice', { method: 'POST', body })).text());
      };
    </script>`;

/** The application finds the table by position: children 1, 3, 5, 1, 2, 1, 1 below the body. */
function result({ reference, state }: GatewayPayment, { payee, amount }: GatewayOrder): Markup {
  const paid = state === 'paid';
  const lines = { 'Reference Number': reference, Amount: amountText(amount), Status: paid ? 'Success' : 'Failed' };
  const tableRows = Object.entries(lines).map(
    ([caption, value]) =>
      html`<tr>
        <td>${caption}</td>
        <td><span>${value}</span></td>
      </tr>`,
  );
  return html`<main>
    <p class="soft">Test card gateway</p>
    <h1>${paid ? 'Payment received' : 'Payment declined'}</h1>
    <div>
      <p>${payee}</p>
      <div></div>
      <div></div>
      <div></div>
      <div>
        <div>
          <hr />
          <div>
            <div>
              <table>
                ${tableRows}
              </table>
            </div>
          </div>
        </div>
      </div>
    </div>
  </main>`;
}

const notice = (text: string): Markup => page(html`<p>${text}</p>`);

const page = (body: Markup): Markup =>
  html`<!doctype html>
    <html lang="en">
      <head>
        <meta charset="utf-8" />
        <meta name="viewport" content="width=device-width, initial-scale=1" />
        <title>Card gateway</title>
        <style>
          body {
            margin: 24px 20px;
            color: #1d2733;
            font:
              1rem/1.5 system-ui,
              sans-serif;
            overflow-wrap: anywhere;
          }
          h1 {
            margin: 0;
            font-size: 1.75rem;
          }
          .soft,
          td:first-child {
            color: #55616e;
          }
          input,
          button,
          table {
            box-sizing: border-box;
            width: 100%;
            font: inherit;
          }
          input,
          button {
            min-height: 48px;
            margin: 6px 0;
            padding: 0 12px;
            border: 1px solid #1f4e8c;
            border-radius: 8px;
          }
          button {
            background: #fff;
            color: #1f4e8c;
            font-weight: 600;
          }
          button[value='pay'] {
            background: #1f4e8c;
            color: #fff;
          }
          td:last-child {
            text-align: end;
          }
        </style>
      </head>
      <body>
        ${body}
      </body>
    </html>`;
