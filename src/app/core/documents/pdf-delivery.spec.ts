/*
 * Takes both ways of handing over a PDF through a failed build and a failed delivery. A stubbed
 * worker answers in place of the real one, and each case must end with one message, a closed
 * loader and a terminated worker.
 */
import { TestBed } from '@angular/core/testing';
import { provideTranslateService } from '@ngx-translate/core';
import { files } from '../../device/files';
import { share } from '../../device/share';
import { AlertService } from '../alert.service';
import { UserLoginDataService } from '../session/user-login-data.service';
import { PdfDelivery } from './pdf-delivery';

afterEach(() => {
  vi.restoreAllMocks();
  vi.unstubAllGlobals();
});

// A string from the worker rejects the build, while bytes count as a finished PDF, so only the
// last two rows get as far as the rejecting file and share calls.
it.each([
  ['deliver', 'No such font', 'The document could not be made.'],
  ['share', 'No such font', 'The document could not be made.'],
  ['deliver', new Uint8Array(4), 'The document could not be opened.'],
  ['share', new Uint8Array(4), 'Share failed'],
] as const)('when "%s" fails after the worker gave %o, the customer reads: %s', async (way, built, message) => {
  const end = vi.fn();
  class Builder {
    onmessage?: (event: { data: unknown }) => void;
    readonly terminate = end;
    /**
     * Answers at once, which works only because the handler is set before the order is posted.
     */
    postMessage = () => this.onmessage!({ data: built });
  }
  vi.stubGlobal('Worker', Builder);
  vi.spyOn(console, 'error').mockReturnValue();
  vi.spyOn(files, 'deliver').mockRejectedValue(new Error('The phone is full.'));
  vi.spyOn(share, 'file').mockRejectedValue(new Error('The phone is full.'));
  const session = { showloader: vi.fn(), HideLoader: vi.fn() };
  const showToastBottom = vi.fn();
  TestBed.configureTestingModule({
    providers: [
      provideTranslateService(),
      { provide: UserLoginDataService, useValue: session },
      { provide: AlertService, useValue: { showToastBottom } },
    ],
  });

  await TestBed.inject(PdfDelivery)[way]({ content: '' }, 'Advice.pdf');
  // Exactly one message: after a failed build there are no bytes, so delivery is skipped and
  // cannot add its own.
  expect(showToastBottom.mock.calls).toEqual([[message]]);
  for (const done of [end, session.showloader, session.HideLoader]) expect(done).toHaveBeenCalledOnce();
});
