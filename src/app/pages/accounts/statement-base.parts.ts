import { NgTemplateOutlet } from '@angular/common';
import { IonButton } from '@ionic/angular/ion-button';
import { IonLabel } from '@ionic/angular/ion-label';
import { IonSegment } from '@ionic/angular/ion-segment';
import { IonSegmentButton } from '@ionic/angular/ion-segment-button';
import { TranslatePipe } from '@ngx-translate/core';
import { DateTimePickerControlComponent } from '../../controls/date-picker/date-time-picker-control.component';
import { EmptyStateComponent } from '../../controls/empty-state/empty-state.component';
import { FieldButtonComponent } from '../../controls/field/field-button.component';
import { PageFrameComponent } from '../../controls/page-frame/page-frame.component';
import { StatementLinesComponent } from './statement-lines.component';

/** What the shared template of the statement pages uses. */
export const statementPageParts = [
  DateTimePickerControlComponent,
  EmptyStateComponent,
  FieldButtonComponent,
  IonButton,
  IonLabel,
  IonSegment,
  IonSegmentButton,
  NgTemplateOutlet,
  PageFrameComponent,
  StatementLinesComponent,
  TranslatePipe,
] as const;
