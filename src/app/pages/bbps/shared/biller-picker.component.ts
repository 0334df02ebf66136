import {
  booleanAttribute,
  Component,
  computed,
  effect,
  ElementRef,
  inject,
  input,
  linkedSignal,
  viewChild,
} from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonIcon } from '@ionic/angular/ion-icon';
import { TranslatePipe } from '@ngx-translate/core';
import { refreshOutline, trashOutline } from 'ionicons/icons';
import { EmptyStateComponent } from '../../../controls/empty-state/empty-state.component';
import { SearchFieldComponent } from '../../../controls/field/search-field.component';
import { PageFrameComponent } from '../../../controls/page-frame/page-frame.component';
import { StatusMarkComponent } from '../../../controls/status-mark/status-mark.component';
import { DayPipe } from '../../../core/format/dates';
import { AmountPipe } from '../../../core/format/money';
import { BbpsHeadingComponent } from './bbps-heading.component';
import { BillerPicker, ListedBiller } from './biller-picker';

/** More than fill a screen. A category can have 2,000 billers: the others are drawn when the customer scrolls to them. */
const PORTION = 20;

/** The screen of the biller pickers. */
@Component({
  selector: 'biller-picker',
  imports: [
    AmountPipe,
    BbpsHeadingComponent,
    DayPipe,
    EmptyStateComponent,
    IonButton,
    IonIcon,
    PageFrameComponent,
    SearchFieldComponent,
    StatusMarkComponent,
    TranslatePipe,
  ],
  templateUrl: './biller-picker.component.html',
  styleUrl: './biller-picker.component.scss',
})
export class BillerPickerComponent {
  /** Both are shown as they are given. */
  readonly heading = input.required<string>();
  readonly recents = input<string>();
  /** Past payments offer their receipt and a query. Without it a tap on any of them chooses the consumer. */
  readonly withReceipts = input(false, { transform: booleanAttribute });

  protected readonly picker = inject<BillerPicker<ListedBiller>>(BillerPicker);
  /** Of a past payment's state: paid, failed, in process. */
  protected readonly colours: Record<string, string | undefined> = { Y: 'credit', C: 'debit', H: 'pending' };
  protected readonly icons = { refreshOutline, trashOutline };
  private readonly count = linkedSignal({ source: this.picker.Items, computation: () => PORTION });
  protected readonly shown = computed(() => this.picker.Items().slice(0, this.count()));
  private readonly frame = viewChild.required(PageFrameComponent);
  private readonly more = viewChild<ElementRef<Element>>('more');

  constructor() {
    effect(() => this.picker.Items().length && this.frame().toTop());
    effect((onCleanup) => {
      const more = this.more();
      const count = this.count(); // watched anew after each portion, in case its end is still in sight
      if (!more) return;
      const watch = new IntersectionObserver(
        (seen) => seen.some(({ isIntersecting }) => isIntersecting) && this.count.set(count + PORTION),
      );
      watch.observe(more.nativeElement);
      onCleanup(() => watch.disconnect());
    });
  }
}
