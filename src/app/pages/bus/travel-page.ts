import { Directive, inject } from '@angular/core';
import { GlobalObjService } from '../../core/session/global-obj.service';
import { Page } from '../../core/page';
import { HomeObjProvider } from './home-obj.provider';
import { TravelLoadingService } from './travel-loading';
import { TravelService } from './travel.service';

/** What every bus page has. Their texts are English, and their messages the web view's plain alerts. */
@Directive()
export abstract class TravelPage extends Page {
  override readonly loadingService = inject(TravelLoadingService);
  protected readonly homeObjProvider = inject(HomeObjProvider);
  protected readonly globalObj = inject(GlobalObjService);
  protected readonly travel = inject(TravelService);
}
