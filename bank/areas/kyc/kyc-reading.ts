import type { KycOcrField } from '#contract';
import { textOf } from '../../core/fields.ts';
import { holderOf, printedAadhaar, printedAddress, printedBirthDate } from '../../core/id-register.ts';
import type { OperationTable } from '../../core/operations.ts';
import { type Specimen, specimenOf } from '../../core/specimens.ts';
import { onKarza } from '../../core/verification.ts';

export function kycReading(operations: OperationTable): void {
  onKarza(operations, 'KYCOCR', async (request) => {
    const specimen = await specimenOf(textOf(request, 'fileB64'));
    const reading = specimen && readingOf(specimen);
    if (!reading) return { code: 1, msg: 'SUCCESS', statusCode: 102 };
    const [type, texts] = reading;
    const details = Object.fromEntries(Object.entries(texts).map(([field, value]) => [field, { value }]));
    return { code: 1, msg: 'SUCCESS', statusCode: 101, result: [{ type, details }] };
  });

  onKarza(operations, 'Pan', (request) => {
    const holder = holderOf('pan', textOf(request, 'PanNo'));
    if (!holder) return { code: 1, msg: 'SUCCESS', 'status-code': '103' };
    return { code: 1, msg: 'SUCCESS', 'status-code': '101', result: { name: holder.name } };
  });
}

function readingOf({ kind, holder }: Specimen): [type: string, Partial<Record<KycOcrField, string>>] | undefined {
  const { name } = holder;
  const dob = printedBirthDate(holder);
  switch (kind) {
    case 'pan':
      return ['Pan', { panNo: holder.pan, date: dob, name }];
    case 'aadhaarFront':
      return ['Aadhaar Front Bottom', { aadhaar: printedAadhaar(holder), name, dob }];
    case 'aadhaarBack':
      return ['Aadhaar Back', { aadhaar: printedAadhaar(holder), address: printedAddress(holder) }];
    case 'licence':
      return ['DL Front', { name, dob }];
    case 'voterId':
      return ['Voterid Front', { name, dob }];
    case 'passport':
      return ['Passport Front', { name, dob }];
    default:
      return undefined;
  }
}
