import { booleanAttribute, Component, inject, input, numberAttribute, output, viewChild } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonHeader } from '@ionic/angular/ion-header';
import { TranslatePipe } from '@ngx-translate/core';
import { Back } from '../../core/navigation/back';
import { Navigation } from '../../core/navigation/navigation';
import { ApiService } from '../../core/server/api.service';
import { BackArrowComponent } from '../back-arrow/back-arrow.component';
import { LoadingIndicatorComponent } from '../overlays/loading-indicator.component';
import { YieldingFooterDirective } from './yielding-footer.directive';

/**
 * What every page stands in: header with back arrow, title and the bank's mark; content; footer; help button;
 * loading layer. The arrow does what the phone's back key does on the page.
 *
 * Places for what a page brings:
 *   pageTop      below the header, does not scroll: tabs, a search field
 *   pageHeading  a title that is shown as written, in place of `heading`
 *   pageBar      in the header's first row, in place of the arrow: a picture and a name
 *   pageBarEnd   at the header's end, in place of the bank's mark
 *   pageFooter   the buttons that end the page; on the element itself or on one that holds several
 */
@Component({
  selector: 'page-frame',
  imports: [
    BackArrowComponent,
    IonContent,
    IonFooter,
    IonHeader,
    LoadingIndicatorComponent,
    TranslatePipe,
    YieldingFooterDirective,
  ],
  templateUrl: './page-frame.component.html',
  styleUrl: './page-frame.component.scss',
})
export class PageFrameComponent {
  /** The title, in English: it is translated here. */
  readonly heading = input<string | null | undefined>('');
  /** "Y": the application's mark at the end of the header. "N": the bank's logo across it. */
  readonly band = input<string>(inject(ApiService).CBS);
  /** The topic of the help page. Without one there is no help button. */
  readonly help = input(undefined, { transform: (topic: unknown) => numberAttribute(topic, undefined) });
  /** For pages with nothing beneath them. */
  readonly noBack = input(false, { transform: booleanAttribute });

  /** Where it differs from the back key: "pop" goes back a page, "own" only emits `arrowTap`. "cross": drawn as one. */
  readonly arrow = input<'back' | 'pop' | 'own' | 'cross'>('back');
  readonly arrowTap = output();

  private readonly back = inject(Back);
  private readonly nav = inject(Navigation);
  private readonly content = viewChild.required(IonContent);

  /** For a page that shows the next part of a list. */
  toTop(milliseconds = 0): void {
    void this.content().scrollToTop(milliseconds);
  }

  /** For a page that grows at its end. */
  toEnd(): void {
    void this.content().scrollToBottom(200);
  }

  protected goBack(): void {
    if (this.arrow() === 'own') return this.arrowTap.emit();
    if (this.arrow() === 'pop') void this.nav.pop();
    else this.back.leavePage();
  }

  protected openHelp(topic: number): void {
    void this.nav.push('TermsConditionsPage', { TYPE: topic });
  }
}
