import { Component, OnInit, signal } from '@angular/core';
import type { ComplaintRecord } from '#contract';
import { EmptyStateComponent } from '../../../controls/empty-state/empty-state.component';
import { PageFrameComponent } from '../../../controls/page-frame/page-frame.component';
import { action } from '../../../core/action';
import { DayPipe } from '../../../core/format/dates';
import { AmountPipe } from '../../../core/format/money';
import { Page } from '../../../core/page';
import { noneIfSaidSo } from '../../../core/server/replies';
import { textOf } from '../../../core/format/texts';
import { complainantOf, listedRows } from './requests';

const LOOKS = new Map([
  ['RESOLVED', { icon: 'assets/new/resolved.svg', colour: 'var(--ok)' }],
  ['PENDING', { icon: 'assets/new/pending.svg', colour: 'var(--wait)' }],
  ['REJECTED', { icon: 'assets/new/rejected.svg', colour: 'var(--bad)' }],
]);

/** The customer's complaints, each with its status and the bank's answer. */
@Component({
  selector: 'page-complaint-history',
  imports: [AmountPipe, DayPipe, EmptyStateComponent, PageFrameComponent],
  templateUrl: './complaint-history.page.html',
  styleUrl: './answers.scss',
})
export class ComplaintHistoryPage extends Page implements OnInit {
  protected readonly complaints = signal<ComplaintRecord[] | undefined>(undefined); // until the bank has sent them

  ngOnInit(): void {
    void this.getComplaintList();
  }

  protected readonly getComplaintList = action(async () => {
    const request = complainantOf(this.userlogindata);
    const answer = this.apiService.askBeforeLogin('/api/quandimore/GetComplaintRegister', request, this);
    this.complaints.set(await answer.then(listedRows).catch(noneIfSaidSo));
  });

  protected statusOf(row: ComplaintRecord): string {
    return textOf(row.COMPLAINT_STATUS).toUpperCase();
  }

  protected getStatusIcon(status: string): string {
    return LOOKS.get(status)?.icon ?? 'assets/new/pending.svg';
  }

  protected getStatusColor(status: string): string {
    return LOOKS.get(status)?.colour ?? 'var(--ink-soft)';
  }
}
