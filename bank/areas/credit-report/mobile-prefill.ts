/*
 * Hands out a customer's own contact and identity details in two steps: the first texts a
 * four-digit OTP and returns its id, the second trades id and code for the details. The shared
 * `purpose` ties the steps together.
 */
import { optionalText, textOf } from '../../core/fields.ts';
import type { OperationTable } from '../../core/operations.ts';
import { onKarza } from '../../core/verification.ts';

const purpose = 'sharing the details of your mobile number';

export function mobilePrefill(operations: OperationTable): void {
  onKarza(operations, 'Mobile_AuthOTP', (request, context) => {
    if (textOf(request, 'MobileNo') !== context.customer.mobile) return { code: 1, msg: 'SUCCESS', result: {} };
    const { id } = context.bank.otps.send(context, { purpose, digits: 4 });
    return { code: 1, msg: 'SUCCESS', request_id: String(id), result: { message: 'OTP sent' } };
  });

  onKarza(operations, 'Mobile_Details', (request, context) => {
    const { otps } = context.bank;
    const otp = otps.find(context.phone, optionalText(request, 'Request_id'));
    // An OTP sent for another purpose is passed on as undefined, just like an id that was not
    // found.
    const refusal = otps.check(context, otp?.purpose === purpose ? otp.id : undefined, textOf(request, 'OTP'));
    if (refusal) return { code: 1, msg: refusal, 'status-code': '102' };
    // The birth date is turned round below: '1988-03-14' becomes '14-03-1988'.
    const { name, birthDate, address, city, email } = context.customer;
    const result = {
      contact: { address: `${address}, ${city}`, email_id: email },
      identity: { name, date_of_birth: birthDate.split('-').reverse().join('-') },
    };
    return { code: 1, msg: 'SUCCESS', 'status-code': '101', result };
  });
}
