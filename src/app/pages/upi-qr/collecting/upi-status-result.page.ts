import { Component } from '@angular/core';
import { RESULT_PARTS, ResultPage } from './result-page';

/** How a collection stands, as the sponsor bank has just said. */
@Component({
  selector: 'page-STATUSVIEW',
  imports: [RESULT_PARTS],
  templateUrl: './result.page.html',
  styleUrl: './result.page.scss',
})
export class UpiStatusResultPage extends ResultPage {
  protected readonly look = { heading: 'UPI Status', separator: ' :', hidesEmptyBusiness: false, ignoreCase: false };
}
