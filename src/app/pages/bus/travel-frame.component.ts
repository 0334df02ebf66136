import { Component, input, viewChild } from '@angular/core';
import { PageFrameComponent } from '../../controls/page-frame/page-frame.component';
import { TravelLoadingIndicatorComponent } from './travel-loading';

/** The page frame of the bus pages: a title as it is written, the product's logo, the travel loader. */
@Component({
  selector: 'travel-frame',
  imports: [PageFrameComponent, TravelLoadingIndicatorComponent],
  template: `
    @let way = wayBack();
    <page-frame band="Y" [noBack]="way === 'none'" [arrow]="way === 'pop' || way === 'cross' ? way : 'back'">
      <ng-container pageHeading>{{ heading() }}</ng-container>
      <div pageBarEnd>
        <ng-content select="[pageBarEnd]"><img [src]="'assets/travel-app/icon/' + mark()" alt="" /></ng-content>
      </div>
      <ng-content select="[pageTop]" ngProjectAs="[pageTop]" />
      <loader-tavel-app slot="fixed" />
      <ng-content />
      <ng-content select="[pageFooter]" ngProjectAs="[pageFooter]" />
    </page-frame>
  `,
  styles: `
    :host {
      display: contents;
    }
    img {
      width: 50px;
      height: 50px;
      border-radius: 50%;
    }
  `,
})
export class TravelFrameComponent {
  readonly heading = input.required<string>();
  /** An arrow or a cross that does what the back key does, an arrow that pops the page, or nothing. */
  readonly wayBack = input<'arrow' | 'cross' | 'pop' | 'none'>('arrow');
  readonly mark = input('kavu_logo.svg');

  private readonly frame = viewChild.required(PageFrameComponent);

  toTop(): void {
    this.frame().toTop();
  }
}
