import { Directive } from '@angular/core';
import { action } from '../../core/action';
import { translated } from '../../core/format/language';
import type { Opening } from '../../core/navigation/page-map';
import { upwards } from '../../core/navigation/upwards';
import { Page } from '../../core/page';
import { application } from '../../device/application';

/** A row of a side menu. */
export interface SideMenuEntry {
  /** The caption, in English. */
  title: string;
  /** The page that it opens. Without one the menu itself knows what to do. */
  component?: Opening;
  icon: string;
}

/** What the side menus do alike. They are pages that cover the dashboard. */
@Directive()
export abstract class SideMenu extends Page {
  close(): void {
    void this.nav.pop(upwards);
  }

  /** Logs out: the session ends with the application, and the bank need not be told. */
  protected readonly confirmLogout = action(async (title: string) => {
    if (await this.alertCtrl.ask(translated('Do you want to Logout..?'), { title })) await this.leave();
  });

  protected async leave(): Promise<void> {
    await this.nav.setRoot('FirstPage');
    application.close();
  }
}
