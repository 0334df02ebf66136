import { Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { provideTranslateService } from '@ngx-translate/core';
import { Overlays } from '../shell/ionic';
import { Navigation, Stacks } from './navigation';
import { PageName, PAGES } from './page-map';

@Component({ template: '' })
class SomePage {}

it.each(['before', 'after'])('a modal asked for just %s the location page does not lie above it', async (when) => {
  let [open, come] = [false, () => {}];
  const modal = Object.assign(document.createElement('ion-modal'), {
    present: async () => (open = true),
    dismiss: async () => (open = false),
    onDidDismiss: async () => ({}),
  });
  const create = async () => document.body.appendChild(modal);
  const pages = {
    Location: () => new Promise((loaded) => (come = () => loaded(SomePage))),
    List: async () => SomePage,
  };
  TestBed.configureTestingModule({
    providers: [
      provideTranslateService(),
      { provide: PAGES, useValue: pages },
      { provide: Overlays, useValue: { modals: async () => ({ create }) } },
    ],
  });
  const nav = TestBed.inject(Navigation);
  TestBed.inject(Stacks).root = nav;
  nav.attach(Object.assign(document.createElement('ion-nav'), { setRoot: async () => true }) as HTMLIonNavElement);

  const steps = [() => nav.openModal('List' as PageName), () => nav.setRoot('Location' as PageName)];
  if (when === 'after') steps.reverse();
  const ended = steps.map((step) => step());
  come();
  await Promise.all(ended);
  expect(open).toBe(false);
  modal.remove();
});
