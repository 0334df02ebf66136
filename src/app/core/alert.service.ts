import { DestroyRef, inject, Injectable } from '@angular/core';
import type { AlertOptions } from '@ionic/core/components';
import { application } from '../device/application';
import { storage } from '../device/storage';
import { translated } from './format/language';
import { Overlays } from './shell/ionic';
import { returnFocusAfter } from './shell/page-focus';
import { UserLoginDataService } from './session/user-login-data.service';
import { hasWarning } from './warning';

/** The class of an alert that only its own button closes: neither a tap beside it nor the back key. */
export const STAYS = 'stays';

export interface Question {
  title?: string;
  no?: string;
  yes?: string;
  /** The asking page's. Needed after a wait: the page may be on its way out already. */
  life?: DestroyRef;
}

/** A button of an action sheet; one without a value only closes the sheet. */
export interface Choice<T> {
  text: string;
  icon?: string;
  value?: T;
}

/** Resolves when the page in front is left. Its questions close then: an answer would act for a page that is gone. */
const pageLeft = (life?: DestroyRef) =>
  new Promise<void>((resolve) => {
    document.addEventListener('ionViewWillLeave', () => resolve(), { capture: true, once: true });
    if (life?.destroyed) resolve();
    else life?.onDestroy(resolve);
  });

/** Messages to the customer. The texts come ready to show; none of them is ever taken as markup. */
@Injectable({ providedIn: 'root' })
export class AlertService {
  private readonly overlays = inject(Overlays);
  private readonly userlogindata = inject(UserLoginDataService);
  /** The messages on the screen, until they are closed. */
  private readonly shown = new Map<string, Promise<void>>();

  /** The application's standard message: an alert, despite its name. Resolves when it has been closed. */
  showToastBottom(text: string): Promise<void> {
    return this.presentAlert(text);
  }

  /** Does not open a second alert for a text that is on the screen already. */
  presentAlert(text: string, title = '', button = 'Ok'): Promise<void> {
    const shown = this.shown.get(text) ?? this.show(text, title, button).finally(() => this.shown.delete(text));
    this.shown.set(text, shown);
    return shown;
  }

  private async show(text: string, title: string, button: string): Promise<void> {
    const warnings = () => [...this.shown].flatMap(([text, closed]) => (hasWarning(text) ? closed : []));
    // Earlier warnings are read first: as the last word, "may have been made" would hide that a payment was refused.
    // A lesser message, such as that of a failed reading, lets later ones pass too.
    do await Promise.allSettled(warnings());
    while (!hasWarning(text) && warnings().length);
    await this.answer({ header: title || undefined, subHeader: text, buttons: [translated(button)] });
  }

  /** A message that a tap beside it does not close. */
  async insist(message: string, header: string, button: string): Promise<void> {
    await this.answer({ header, message, buttons: [translated(button)], backdropDismiss: false });
  }

  /** A question with two answers; closing it otherwise means no. */
  async ask(text: string, { title, no = 'No', yes = 'Yes', life }: Question = {}): Promise<boolean> {
    const buttons = [
      { text: translated(no), role: 'cancel' },
      { text: translated(yes), role: 'yes' },
    ];
    return (await this.answer({ header: title, message: text, buttons }, pageLeft(life))) === 'yes';
  }

  /** The same question with a password field. Returns what was typed, or undefined for no. */
  async askSecret(
    text: string,
    name: string,
    { title, no = 'No', yes = 'Yes' }: Question = {},
  ): Promise<string | undefined> {
    let typed: string | undefined;
    const attributes = { inputmode: 'numeric', autocomplete: 'off', 'aria-label': name };
    const buttons = [
      { text: translated(no), role: 'cancel' },
      { text: translated(yes), handler: (values: Record<string, string>) => void (typed = values[name] ?? '') },
    ];
    await this.answer(
      {
        header: title,
        message: text,
        inputs: [{ name, type: 'password', placeholder: name, attributes }],
        buttons,
      },
      pageLeft(),
    );
    return typed;
  }

  /** Shows an alert and returns the role of the button that closed it. */
  private async answer(options: AlertOptions, withdrawn?: Promise<unknown>): Promise<string | undefined> {
    const alerts = await this.overlays.alerts();
    const stays = hasWarning(`${options.subHeader} ${options.message}`);
    const alert = await alerts.create({
      ...options,
      ...(!options.header && options.message && { htmlAttributes: { 'aria-label': options.message } }),
      ...(stays && { backdropDismiss: false }),
      cssClass: stays ? ['alertCustomCss', STAYS] : 'alertCustomCss',
    });
    const closed = alert.onDidDismiss();
    returnFocusAfter(alert);
    await alert.present();
    void withdrawn?.then(() => alert.dismiss());
    return (await closed).role;
  }

  /** Shows an action sheet. Returns the value of the chosen button, or undefined. */
  async choose<T>(title: string, choices: Choice<T>[]): Promise<T | undefined> {
    const withdrawn = pageLeft();
    const sheet = await (
      await this.overlays.actionSheets()
    ).create({
      header: title,
      buttons: choices.map(({ text, icon, value }) => ({ text, icon, data: value })),
    });
    const closed = sheet.onDidDismiss<T>();
    await sheet.present();
    void withdrawn.then(() => sheet.dismiss());
    return (await closed).data;
  }

  /** The exit question of the pages that have nothing beneath them. */
  async presentConfirm(text: string): Promise<void> {
    if (!(await this.ask(text, { title: this.userlogindata.beforeLoginInfo.BANK_NAME }))) return;
    storage.remove('clist');
    application.close();
  }

  /** A toast. It is dismissed when its page is left. */
  async presentToast(text: string): Promise<void> {
    const toast = await this.toast(text, 5000);
    const ended = new AbortController();
    const leave = () => void toast.dismiss();
    document.addEventListener('ionViewWillEnter', leave, { capture: true, once: true, signal: ended.signal });
    void toast.onDidDismiss().then(() => ended.abort());
  }

  /** A toast without a button, for three seconds; one that tells of some `work` goes sooner when that has ended. */
  async presentShortToast(text: string, work?: Promise<unknown>): Promise<void> {
    const toast = await this.toast(text, 3000, []);
    const leave = () => void toast.dismiss();
    work?.then(leave, leave);
  }

  async showLongToast(text: string): Promise<void> {
    await this.toast(text);
  }

  private async toast(message: string, duration?: number, buttons = ['OK']): Promise<HTMLIonToastElement> {
    const toast = await (await this.overlays.toasts()).create({ message, duration, position: 'bottom', buttons });
    await toast.present();
    return toast;
  }
}
