import { Component, input, OnInit, signal } from '@angular/core';
import { FormsModule } from '@angular/forms';
import { IonButton } from '@ionic/angular/ion-button';
import { IonRadio } from '@ionic/angular/ion-radio';
import { IonRadioGroup } from '@ionic/angular/ion-radio-group';
import { TranslatePipe } from '@ngx-translate/core';
import type { GatewayRow } from '#contract';
import { PageFrameComponent } from '../../controls/page-frame/page-frame.component';
import { action } from '../../core/action';
import { LoadingService } from '../../core/loading.service';
import { ModalPage } from '../../core/page';

export interface GatewayFilterResult {
  /** Key and name, joined by "-". */
  gateway_id: string;
}

const defaultall: GatewayRow = { KEY: 0, DESCRIPTION: 'All' };

/** The statement's gateway filter. The arrow submits; only the back key closes it without a choice. */
@Component({
  selector: 'page-hint-modal',
  imports: [FormsModule, IonButton, IonRadio, IonRadioGroup, PageFrameComponent, TranslatePipe],
  providers: [LoadingService],
  template: `
    <page-frame heading="Payment Gateway" band="N" arrow="own" (arrowTap)="onsubmit()">
      @if (gateways().length) {
        <ion-radio-group class="card" [(ngModel)]="myRadio">
          @for (gateway of gateways(); track gateway) {
            <ion-radio [value]="gateway">{{ $first ? ('All' | translate) : gateway.DESCRIPTION }}</ion-radio>
          }
        </ion-radio-group>
      }
      <ion-button pageFooter (click)="onsubmit()">{{ 'Submit' | translate }}</ion-button>
    </page-frame>
  `,
})
export class HintModalPage extends ModalPage<GatewayFilterResult> implements OnInit {
  /** The name of the gateway that the statement shows now. */
  readonly gatewaytext = input.required<string>();

  protected readonly gateways = signal<GatewayRow[]>([]);
  protected readonly myRadio = signal<GatewayRow | undefined>(undefined);

  ngOnInit(): void {
    void this.getpaymetlistdata();
  }

  private readonly getpaymetlistdata = action(async () => {
    const request = { device_id: 'SID', userid: this.userlogindata.loginInfo.LOGIN_USER_ID, keyword: 'GM' as const };
    const { cursor1 = [] } = await this.apiService.ask('/api/quandimore/HELPMAST', request, this);
    this.gateways.set([...cursor1, defaultall].reverse());
    this.myRadio.set(this.gateways().find(({ DESCRIPTION }) => DESCRIPTION === this.gatewaytext()));
  });

  protected onsubmit(): void {
    const marked = this.myRadio();
    this.close(marked && { gateway_id: `${marked.KEY}-${marked.DESCRIPTION ?? ''}` });
  }
}
