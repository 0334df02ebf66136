import { withoutCountry } from './registration-requests';

it.each(['+919876543210', '919876543210', '9876543210'])('the SIM card %s has the number 9876543210', (number) => {
  expect(withoutCountry(number)).toBe('9876543210');
});
