import type { BureauReport, CreditReportData } from '#contract';

export const replyWith = (CIRReportData: BureauReport): CreditReportData => ({
  code: 1,
  msg: 'SUCCESS',
  CCRResponse: { CIRReportDataLst: [{ CIRReportData }] },
});

/** Types into the field with this label, or chooses in it. */
export function enter(page: HTMLElement, label: string, value: string): void {
  const fields = [...page.querySelectorAll<HTMLIonInputElement>('ion-input, ion-select')];
  const field = fields.find((one) => one.label === label);
  if (!field) throw new Error(`There is no field "${label}"`);
  field.value = value;
  field.dispatchEvent(new CustomEvent(field.matches('ion-input') ? 'ionInput' : 'ionChange', { detail: { value } }));
}
