import { Component, input, output } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { TranslatePipe } from '@ngx-translate/core';
import { businessOutline } from 'ionicons/icons';
import type { Branch } from '../../../controls/pick/results';

/** The way of an IFSC search, from the bank to the code. A tap on the bank searches again. */
@Component({
  selector: 'branch-trail',
  imports: [IonIcon, TranslatePipe],
  template: `
    <ol class="card">
      @for (step of steps; track $index) {
        <li>
          <ion-icon [icon]="businessOutline" aria-hidden="true" />
          @if ($first) {
            <button type="button" (click)="again.emit()">
              <small>{{ step[0] | translate }}</small>
              <u>{{ branch()[step[1]] }}</u>
            </button>
          } @else {
            <p>
              <small>{{ step[0] | translate }}</small>
              {{ branch()[step[1]] }}
            </p>
          }
        </li>
      }
    </ol>
  `,
  styleUrl: './branch-trail.component.scss',
})
export class BranchTrailComponent {
  readonly branch = input.required<Branch>();
  readonly again = output();

  protected readonly businessOutline = businessOutline;
  protected readonly steps = [
    ['Bank Name', 'BANK_NAME'],
    ['State', 'STATE_NAME'],
    ['City', 'CITY_NAME'],
    ['Branch', 'BRANCH_NAME'],
    ['IFSC CODE', 'IFSC'],
  ] as const;
}
