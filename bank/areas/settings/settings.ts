/*
 * Registers the operations with which a signed-in client changes personal settings: accepting the
 * Kavu terms, choosing a transaction PIN, switching fingerprint login and picking a language.
 * Acceptance lives in a per-client store of this module; the other three write to the client
 * itself.
 */
import { textOf } from '../../core/fields.ts';
import type { OperationTable } from '../../core/operations.ts';
import { done } from '../../core/operations.ts';
import { bankOtpPurposes } from '../../core/otp-purposes.ts';
import type { Client } from '../../core/people.ts';
import { chosenPin } from '../../core/pin.ts';
import { malformed } from '../../core/refusals.ts';
import { perClient } from '../../core/state.ts';

const languages: readonly Client['language'][] = ['E', 'H', 'M', 'G', 'K'];
const kavuOf = perClient(() => ({ accepted: false }));

export function settings(operations: OperationTable): void {
  operations.on('/api/quandimore/Kavu_Accept_Term', (_request, { client }) => {
    const kavu = kavuOf(client);
    if (client.withoutKavu) return { code: 1, msg: 'Kavu facility is not available.' };
    if (kavu.accepted) return { code: 1, msg: 'You have already accepted the terms.' };
    kavu.accepted = true;
    return done;
  });

  operations.on('/auth/local/Set_TPin', (request, context) => {
    const { client } = context.session;
    const pin = chosenPin(request, 'Tpin');
    // The new PIN is read first, then the OTP is proved, and only then is the PIN set. The result
    // of the proof is not looked at, so only a throw keeps the old PIN in place.
    context.bank.otps.proof(context, bankOtpPurposes.C, textOf(request, 'otp'));
    client.transactionPin.set(pin);
    return done;
  });

  operations.on('/api/quandimore/ActivateFingureprint', (request, { session }) => {
    // Anything but 'Y', a missing flag included, switches fingerprint login off.
    session.client.fingerprintLogin = request.Enable_Flag === 'Y';
    return done;
  });

  operations.on('/api/quandimore/SaveLanguage', (request, { session }) => {
    const letter = textOf(request, 'client_language');
    session.client.language =
      languages.find((language) => language === letter) ?? malformed(`There is no language ${letter}.`);
    return done;
  });
}
