import { afterRenderEffect, Component, computed, ElementRef, input, OnInit, signal, viewChild } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import EmblaCarousel, { type EmblaCarouselType } from 'embla-carousel';
import type { RechargePlanRow } from '#contract';
import { EmptyStateComponent } from '../../controls/empty-state/empty-state.component';
import { PageFrameComponent } from '../../controls/page-frame/page-frame.component';
import { SlidesDirective } from '../../controls/slides/slides.directive';
import { action } from '../../core/action';
import { ModalPage } from '../../core/page';
import { listOf } from '../../core/server/lists';
import { requireSuccess } from '../../core/server/replies';
import { ExAccordionComponent } from './ex-accordion.component';
import { planListRequest } from './records';

const CHIP_COLOURS = ['#dff0e3', '#c8e4cf', '#b0d8bb'];

/** The plans by their record type, in the order in which the types first come. */
export const getCategory = (plans: RechargePlanRow[]) =>
  [...new Set(plans.map(({ RecordType }) => RecordType))].map((name) => ({
    name,
    plans: plans.filter(({ RecordType }) => RecordType === name),
  }));

/** The plans of one operator and circle, to choose one from. */
@Component({
  selector: 'page-browse-plan-modal',
  imports: [EmptyStateComponent, ExAccordionComponent, PageFrameComponent, SlidesDirective, TranslatePipe],
  templateUrl: './browse-plan-modal.page.html',
  styleUrl: './browse-plan-modal.page.scss',
})
export class BrowsePlanModalPage extends ModalPage<RechargePlanRow> implements OnInit {
  readonly SelectCircle = input.required<string>();
  readonly selectOperator = input.required<string>();
  readonly getSetData = input.required<{ PRE_SERV_ID: number }>();
  readonly mobile = input.required<string>();

  /** Unset until the bank has answered. */
  protected readonly dataPlans = signal<RechargePlanRow[] | undefined>(undefined);
  protected readonly categories = computed(() => getCategory(this.dataPlans() ?? []));
  /** The position of the category on show. */
  protected readonly shown = signal(0);
  private readonly chips = viewChild<ElementRef<HTMLElement>>('chips');
  private chipSlider?: EmblaCarouselType;

  constructor() {
    super();
    afterRenderEffect((onCleanup) => {
      const chips = this.chips()?.nativeElement;
      if (!chips) return;
      const slider = (this.chipSlider = EmblaCarousel(chips, {
        loop: true,
        align: 'start',
        containScroll: false,
        inViewThreshold: 0.9,
      }));
      onCleanup(() => slider.destroy());
    });
  }

  ngOnInit(): void {
    void this.getPlans();
  }

  private readonly getPlans = action(async () => {
    const { loginInfo } = this.userlogindata;
    const request = planListRequest(
      loginInfo,
      this.getSetData().PRE_SERV_ID,
      this.SelectCircle(),
      this.selectOperator(),
      this.mobile(),
    );
    const { data } = requireSuccess(await this.apiService.ask('/api/cyberplat/GetCyberPlatRequest', request, this));
    this.dataPlans.set(listOf(data));
  });

  /** The plans have been swiped: their chip comes into view. */
  protected changeWillSlide(position: number): void {
    this.shown.set(position);
    if (!this.chipSlider?.slidesInView().includes(position)) this.chipSlider?.scrollTo(position);
  }

  protected getColors(position: number): string {
    return CHIP_COLOURS[position % CHIP_COLOURS.length];
  }
}
