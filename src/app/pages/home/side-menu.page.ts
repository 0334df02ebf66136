import { Component, inject, signal } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { TranslatePipe } from '@ngx-translate/core';
import { chevronDownOutline, chevronForwardOutline, personCircleOutline } from 'ionicons/icons';
import { action } from '../../core/action';
import { clientIdentity } from '../../core/session/bank-identity';
import { Language } from '../../core/format/language';
import { AmountPipe } from '../../core/format/money';
import { settings } from '../../core/settings';
import { askCollected } from '../../core/requests/wallet';
import { application } from '../../device/application';
import { share } from '../../device/share';
import { storage } from '../../device/storage';
import { settingsEntry, submenus, userKindOf, wholeMenu } from './collection-menu';
import { SideMenu, SideMenuEntry } from './side-menu';
import { SideMenuFrameComponent } from './side-menu-frame.component';

/** The merchant's side menu: what he has collected, and the ways to statements, summaries and his bank account. */
@Component({
  selector: 'page-sidemenu',
  imports: [AmountPipe, IonIcon, SideMenuFrameComponent, TranslatePipe],
  templateUrl: './side-menu.page.html',
  styleUrl: './side-menu.page.scss',
})
export class SideMenuPage extends SideMenu {
  private readonly language = inject(Language);
  protected readonly icons = { chevronDownOutline, chevronForwardOutline, personCircleOutline };
  protected readonly appname = 'Kavu';

  protected readonly pagesforInd = this.CBS === 'N' ? wholeMenu : [settingsEntry];
  protected readonly settingtab = settingsEntry;
  protected readonly submenus = submenus;
  protected readonly showSubmenu = signal(false);

  protected readonly loginInfo = this.userlogindata.loginInfo;
  protected readonly photo = this.userlogindata.clientPicture;
  /** Nothing for a user whose flags fit no kind: he sees neither names nor links. */
  protected readonly userKind = userKindOf(this.loginInfo);
  protected readonly shopname =
    this.userKind && (this.loginInfo.BUSINESS_DETAILS ?? (this.isCompany ? '' : this.loginInfo.CLIENT_NAME));
  protected readonly username = this.userKind && this.isCompany ? this.loginInfo.CLIENT_NAME : undefined;

  /**
   * As last asked for in this session; opening the menu asks again only after a debit. Until then it stays empty: a
   * merchant would take 0.00 for his balance.
   */
  protected readonly balance = signal(this.userlogindata.UserBalance ?? '');
  protected readonly Totalbalance = signal(this.userlogindata.UserTotalBalance);

  ionViewWillEnter(): void {
    const { UserBalance, UserTotalBalance } = this.userlogindata;
    if (UserBalance === '') this.balance.set('');
    if (UserTotalBalance === '') this.Totalbalance.set('');
    if (UserBalance === '' || UserTotalBalance === '') void this.getBalace();
  }

  private get isCompany(): boolean {
    return this.loginInfo.CORPORATE_FLAG !== 'I';
  }

  protected readonly getBalace = action(async () => {
    const balance = await askCollected(this.apiService, 'GetBal', this);
    this.balance.set(balance ?? '0');
    if (balance !== undefined) this.userlogindata.UserBalance = balance;
    if (this.userKind?.total) await this.getTotalBalance();
  });

  private async getTotalBalance(): Promise<void> {
    const total = await askCollected(this.apiService, 'GetTotBalance', this);
    this.Totalbalance.set(total ?? '0');
    if (total !== undefined) this.userlogindata.UserTotalBalance = total;
  }

  protected async openPage(entry: SideMenuEntry): Promise<void> {
    if (entry.component) {
      this.showSubmenu.set(false);
      return this.nav.open(entry.component);
    }
    switch (entry.title) {
      case 'Share App':
        return this.SHARE();
      case 'Rate Us':
        return this.RATEUS();
      case 'Feedback':
        return this.FEEDBACK();
      case 'Settings':
        return this.showSubmenu.update((shown) => !shown);
      case 'Logout':
        return this.confirmLogout(this.appname);
    }
  }

  protected onprofile(): void {
    void this.nav.push('UserProfilePage');
  }

  private async SHARE(): Promise<void> {
    const text = 'Download Kavu - Complete Merchant Payment System. Click here -> ';
    await share.text(text, 'Kavu Merchant Payment System', settings.storePage);
  }

  private RATEUS(): void {
    application.openAddress(settings.storePage);
  }

  private FEEDBACK(): void {
    share.mail(settings.feedbackMail, 'FeedBack', '');
  }

  protected CONTACTUS(): void {
    share.mail(settings.customerCareMail, 'Kavu Customer Care Query', 'Write your query');
  }

  /** Ends the login at the server too, for a client who is remembered on this phone. */
  protected readonly onlogout = action(async () => {
    const login_user_id = storage.get('loginid');
    if (!login_user_id) return;
    const request = { ...clientIdentity(this.userlogindata), login_user_id };
    await this.apiService.ask('/auth/local/UserLogout', request, this);
    await this.leave();
  });
}
