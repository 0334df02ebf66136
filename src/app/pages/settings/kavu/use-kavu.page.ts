import { Component, computed, inject, input } from '@angular/core';
import { DomSanitizer } from '@angular/platform-browser';
import { TranslatePipe } from '@ngx-translate/core';
import { PageFrameComponent } from '../../../controls/page-frame/page-frame.component';
import { Page } from '../../../core/page';

/** A video on how to use the Kavu services. */
@Component({
  selector: 'page-use-kavu',
  imports: [PageFrameComponent, TranslatePipe],
  template: `
    <page-frame band="N">
      @if (pVideoFlag() === 1 || pVideoFlag() === '1') {
        <section class="card">
          <p class="soft centered">{{ 'Loading.....please wait....' | translate }}</p>
          @if (video(); as address) {
            <iframe
              title="Kavu"
              sandbox="allow-scripts allow-same-origin allow-presentation"
              allowfullscreen
              [src]="address"
            ></iframe>
          }
        </section>
        <button type="button" class="link" (click)="Close()">Close</button>
      }
    </page-frame>
  `,
  styles: `
    iframe {
      width: 100%;
      aspect-ratio: 16 / 9;
      border: 0;
    }
    .link {
      align-self: flex-end;
      padding-inline: 16px;
    }
  `,
})
export class UseKavuPage extends Page {
  /** 1 shows the video. */
  readonly pVideoFlag = input<number | string>();
  readonly linkvideo = input<string>();

  private readonly sanitizer = inject(DomSanitizer);
  /** Only a web address: a script address would run as the application. */
  protected readonly video = computed(() => {
    const address = this.linkvideo() ?? '';
    return /^https?:\/\//i.test(address) ? this.sanitizer.bypassSecurityTrustResourceUrl(address) : undefined;
  });

  protected Close(): void {
    void this.nav.setRoot('BankAccountDetailsPage');
  }
}
