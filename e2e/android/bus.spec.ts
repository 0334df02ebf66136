import { chooseCity } from '../support/bus.ts';
import { pdfText } from '../support/documents.ts';
import { plainMessages } from '../support/pictures.ts';
import { openFlow } from '../support/steps.ts';
import { nothing, refuse } from './java.ts';
import { expect, expectClearOfBars, test } from './test.ts';

test('the bus pages keep cities and routes, make room for the keyboard, and save a ticket', async ({
  androidPhone,
}) => {
  const phone = await androidPhone('asha', { workshop: true });
  phone.java['Keyboard.hide'] = nothing;
  phone.java['Keyboard.getResizeMode'] = () => refuse('not implemented', 'UNIMPLEMENTED'); // the framework asks
  phone.java['CapacitorSQLite.executeSet'] = ({ set }) => {
    for (const { statement, values } of set) phone.sql.prepare(statement).run(...values);
    return { changes: { changes: set.length } };
  };
  const page = await phone.start();
  const alerts = plainMessages(page);
  const button = (name: string) => page.getByRole('button', { name });
  await openFlow(page, 'Bus tickets');

  await chooseCity(page, 'From', 'Pune');
  await chooseCity(page, 'To', 'Nagpur');
  for (let again = 0; again < 2; again++) {
    await page.locator('page-home-screen').getByRole('button', { name: 'SEARCH' }).click();
    await expect(page.getByText('Sorry, no buses are available')).toBeVisible();
    await expectClearOfBars(page);
    await phone.back();
  }
  expect(phone.sql.prepare('SELECT destinationName FROM recentsearch').all()).toEqual([{ destinationName: 'Nagpur' }]);
  await button('From Pune').click();
  await page.getByRole('searchbox').fill('NAG');
  await expect(button('Nagpur Maharashtra')).toBeVisible();
  await page.getByRole('searchbox').fill('N_g'); // no wildcard
  await button('Pune to Nagpur').click();

  const myBooking = page.getByRole('tab', { name: 'My Booking' });
  await phone.emit('keyboardDidShow');
  await expect(myBooking).toBeHidden();
  await phone.emit('keyboardDidHide');
  await myBooking.click();
  await expectClearOfBars(page);

  await button('View Ticket Details').click();
  phone.java['FileOpener.open'] = () => refuse('Activity not found', '8');
  await button('Download').click();
  await expect
    .poll(() => alerts)
    .toEqual([
      expect.stringMatching(/^TicketDetailsTS\w+\.pdf File saved in Download Directory\.$/),
      'No application found to open pdf.',
    ]);
  const [address, bytes] = [...phone.files][0]!;
  expect(address).toContain('EXTERNAL_STORAGE/Download/TicketDetails');
  expect(await pdfText(bytes)).toContain('Meera Kulkarni');
});
