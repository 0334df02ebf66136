import { Component } from '@angular/core';
import { RESULT_PARTS, ResultPage } from './result-page';

/** How a collect request was taken. */
@Component({
  selector: 'page-TRANVIEW',
  imports: [RESULT_PARTS],
  templateUrl: './result.page.html',
  styleUrl: './result.page.scss',
})
export class TranViewPage extends ResultPage {
  protected readonly look = { heading: 'UPI Collection', separator: ':', hidesEmptyBusiness: true, ignoreCase: true };
}
