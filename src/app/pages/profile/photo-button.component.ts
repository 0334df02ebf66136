import { Component, input, output, signal } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { TranslatePipe } from '@ngx-translate/core';
import { cameraOutline } from 'ionicons/icons';

/** The client's round photo with a camera on its edge. */
@Component({
  selector: 'photo-button',
  imports: [IonIcon, TranslatePipe],
  template: `
    <button type="button" [attr.aria-label]="'Change Photo' | translate" (click)="take.emit()">
      <img [src]="(photo() !== broken() && photo()) || placeholder" alt="" (error)="broken.set(photo())" />
      <ion-icon [icon]="cameraOutline" aria-hidden="true" />
    </button>
  `,
  styles: `
    button {
      position: relative;
      display: block;
      margin-inline: auto;
      border-radius: 50%;
    }
    img {
      display: block;
      width: 100px;
      height: 100px;
      border-radius: 50%;
      object-fit: cover;
    }
    ion-icon {
      position: absolute;
      inset: auto -6px -2px auto;
      width: 20px;
      height: 20px;
      padding: 7px;
      border: 2px solid var(--surface);
      border-radius: 50%;
      background: var(--accent);
      color: var(--on-accent);
    }
  `,
})
export class PhotoButtonComponent {
  readonly photo = input<string>();
  readonly take = output();

  protected readonly cameraOutline = cameraOutline;
  protected readonly placeholder = 'assets/imgs/registerUser.png';
  protected readonly broken = signal<string | undefined>(undefined);
}
