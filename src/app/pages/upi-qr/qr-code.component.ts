import { Component, computed, input, numberAttribute } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { Correction, correction, generate, mode } from 'lean-qr';
import { toSvgDataURL } from 'lean-qr/extras/svg';

/** Letters outside ASCII always go in as UTF-8: payers' applications know no other character set. */
const modes = [mode.numeric, mode.alphaNumeric, mode.ascii, mode.utf8];
const codeOf = (text: string, minCorrectionLevel: Correction) => generate(text, { minCorrectionLevel, modes });

/** A PNG for paper, which gets creased and stained: it has the strongest error correction. */
export const printedQr = (text: string): string =>
  codeOf(text, correction.H).toDataURL({ type: 'image/png', scale: 12, pad: 0, off: [255, 255, 255] });

/** A QR code on the screen, with the white space around it that a scanner needs. */
@Component({
  selector: 'qr-code',
  imports: [TranslatePipe],
  template: `<img [src]="picture()" [width]="size()" [alt]="'QR code' | translate" />`,
  styles: `
    :host {
      display: block;
      width: fit-content;
      margin-inline: auto;
      padding: 28px;
      background: #fff;
    }
    img {
      display: block;
    }
  `,
})
export class QrCodeComponent {
  readonly text = input.required<string>();
  /** In pixels, without the white space. */
  readonly size = input.required({ transform: numberAttribute });

  protected readonly picture = computed(() =>
    toSvgDataURL(codeOf(this.text(), correction.M), { pad: 0, scale: 12, on: '#000', off: '#fff' }),
  );
}
