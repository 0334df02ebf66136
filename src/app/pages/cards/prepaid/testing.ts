// What the tests of the prepaid card's pages share.
import { TestBed } from '@angular/core/testing';
import { AlertService } from '../../../core/alert.service';

/** Opens the page's list of accounts and chooses the entry at this position. */
export async function chooseCard(shown: { element: HTMLElement; settled(): Promise<void> }, at: number): Promise<void> {
  const choose = async (_title: string, choices: { value: unknown }[]) => choices[at]?.value;
  Object.assign(TestBed.inject(AlertService), { choose });
  await shown.settled();
  shown.element.querySelector<HTMLElement>('account-choice field-button')!.click();
  await shown.settled();
}
