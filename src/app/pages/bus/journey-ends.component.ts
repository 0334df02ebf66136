import { Component, input } from '@angular/core';

type Lines = readonly (string | null | undefined)[];

/**
 * Where a journey starts and where it ends, side by side: the first line of each stands out. What the page puts in
 * stands between them. With the class "ticket" the first line is a title and the second stands out.
 */
@Component({
  selector: 'journey-ends',
  template: `
    <p>
      @for (line of from(); track $index) {
        <span>{{ line }}</span>
      }
    </p>
    <div><ng-content /></div>
    <p>
      @for (line of to(); track $index) {
        <span>{{ line }}</span>
      }
    </p>
  `,
  styleUrl: './journey-ends.component.scss',
})
export class JourneyEndsComponent {
  readonly from = input.required<Lines>();
  readonly to = input.required<Lines>();
}
