import { Component, input, output } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { TranslatePipe } from '@ngx-translate/core';
import { closeCircle } from 'ionicons/icons';
import { PageFrameComponent } from '../../controls/page-frame/page-frame.component';

/**
 * How a side menu looks: the customer's picture and name in the header, and the way to close it.
 * What is marked `under-name` stands below the name, the rest below the header.
 */
@Component({
  selector: 'side-menu-frame',
  imports: [IonIcon, PageFrameComponent, TranslatePipe],
  template: `
    <page-frame noBack band="Y">
      <div pageBar class="person">
        <button type="button" [attr.aria-label]="'Profile' | translate" (click)="profile.emit()">
          <img [src]="picture()" alt="" />
        </button>
        <div>
          <h1>{{ name() }}</h1>
          <ng-content select="[under-name]" />
        </div>
      </div>
      <button pageBarEnd type="button" class="close" [attr.aria-label]="'Close' | translate" (click)="closed.emit()">
        <ion-icon [icon]="closeIcon" aria-hidden="true" />
      </button>
      <ng-content />
    </page-frame>
  `,
  styleUrl: './side-menu-frame.component.scss',
})
export class SideMenuFrameComponent {
  readonly picture = input.required<string>();
  readonly name = input.required<string | undefined>();
  readonly profile = output();
  readonly closed = output();
  protected readonly closeIcon = closeCircle;
}
