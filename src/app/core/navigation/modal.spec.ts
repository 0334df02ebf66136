import { presentModal } from './modal';

it("closes a select's list that was tapped open while the modal was coming", async () => {
  const list = Object.assign(document.createElement('ion-alert'), { className: 'select-alert', dismiss: vi.fn() });
  const message = Object.assign(document.createElement('ion-alert'), { dismiss: vi.fn() });
  document.body.append(list, message);
  const modal = Object.assign(document.createElement('ion-modal'), {
    present: async () => undefined,
    onDidDismiss: () => new Promise<never>(() => undefined),
  });
  await presentModal(modal);
  expect([list.dismiss, message.dismiss].map((dismiss) => dismiss.mock.calls.length)).toEqual([1, 0]);
  for (const element of [list, message, modal]) element.remove();
});
