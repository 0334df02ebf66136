import { inject, Injectable } from '@angular/core';
import { PdfDelivery } from '../../core/documents/pdf-delivery';
import { UserLoginDataService } from '../../core/session/user-login-data.service';
import { statementFile, statementPdf, type StatementPdfLayout } from './statement-pdf';
import type { StatementRange } from './statement-requests';

/** Opens a statement as a PDF under the letterhead of the client's bank, unless it brings its own. */
@Injectable({ providedIn: 'root' })
export class StatementPrinter {
  private readonly delivery = inject(PdfDelivery);
  private readonly session = inject(UserLoginDataService);

  print(statement: StatementPdfLayout, { fromDate, toDate }: Partial<StatementRange>): Promise<void> {
    const { beforeLoginInfo, loginInfo } = this.session;
    const letterhead = { logo: this.session.pictureOf(beforeLoginInfo.BANK_LOGO), address: loginInfo.BANK_ADDRESS };
    return this.delivery.deliver(statementPdf({ ...letterhead, ...statement }), statementFile(fromDate, toDate));
  }
}
