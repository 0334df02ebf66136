import { Component, inject } from '@angular/core';
import { ApiService } from '../../core/server/api.service';

/** The bank with a title bar of its own in the credit report. */
export const hasIconHeader = (): boolean => (inject(ApiService).BANKCODE as string) === 'KAVU';

/** The picture at the end of the header: `<header-mark pageBarEnd />`. */
@Component({
  selector: 'header-mark',
  template: `<img [src]="picture" alt="" />`,
  styles: `
    img {
      display: block;
      width: 50px;
      height: 50px;
      border-radius: 50%;
      background: #fff;
      object-fit: contain;
    }
  `,
})
export class HeaderMarkComponent {
  protected readonly picture = hasIconHeader() ? 'assets/imgs/icon1.png' : 'assets/imgs/icon.png';
}
