import { TestBed } from '@angular/core/testing';
import { files } from '../../device/files';
import { UserLoginDataService } from '../user-login-data.service';
import { PdfDelivery } from './pdf-delivery';

it.each([
  ['cannot be built', 'No such font', undefined],
  ['cannot be written', new Uint8Array(4), new Error('The phone is full.')],
])('a document that %s leaves the page as it was', async (_, built, unwritten) => {
  const end = vi.fn();
  class Builder {
    onmessage?: (event: { data: unknown }) => void;
    readonly terminate = end;
    postMessage = () => this.onmessage!({ data: built });
  }
  vi.stubGlobal('Worker', Builder);
  const log = vi.spyOn(console, 'error').mockReturnValue();
  const write = vi.spyOn(files, 'deliver').mockImplementation(() => Promise.reject(unwritten));
  const session = { showloader: vi.fn(), HideLoader: vi.fn() };
  TestBed.configureTestingModule({ providers: [{ provide: UserLoginDataService, useValue: session }] });

  await TestBed.inject(PdfDelivery).deliver({ content: '' }, 'Advice.pdf');
  expect(write).toHaveBeenCalledTimes(unwritten ? 1 : 0);
  for (const done of [end, log, session.showloader, session.HideLoader]) expect(done).toHaveBeenCalledOnce();
  vi.restoreAllMocks();
  vi.unstubAllGlobals();
});
