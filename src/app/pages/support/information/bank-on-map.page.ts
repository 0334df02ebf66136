import { Component, computed, input, OnInit, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { TranslatePipe } from '@ngx-translate/core';
import { PageFrameComponent } from '../../../controls/page-frame/page-frame.component';
import { Page } from '../../../core/page';
import { settings } from '../../../core/settings';
import { geo } from '../../../device/geo';
import { BranchMapComponent, MapView } from './branch-map.component';
import { Branch, nearest, placesOf, Position } from './branches';

/** The nearest branch, or all of them, on a map. */
@Component({
  selector: 'page-bank-on-map',
  imports: [BranchMapComponent, IonButton, PageFrameComponent, TranslatePipe],
  template: `
    <page-frame heading="Bank On Map">
      <branch-map [view]="view()" />
      <small class="tiny">{{ credit }}</small>
      <ion-button pageFooter fill="outline" (click)="marketPlace()">{{ 'All Branches' | translate }}</ion-button>
      <ion-button pageFooter (click)="singleMarkPlace()">{{ 'Branch near me' | translate }}</ion-button>
    </page-frame>
  `,
  styles: `
    branch-map {
      flex: 1;
      min-height: 240px;
      margin: -16px -16px -12px;
    }
    small {
      margin: 0 -16px -16px;
      padding: 4px 16px;
      background: var(--surface);
      text-align: end;
    }
  `,
})
export class BankOnMapPage extends Page implements OnInit {
  readonly bankArrayDetail = input<readonly Branch[]>();
  readonly currPosit = input<Position>();

  private readonly places = computed(() => placesOf(this.bankArrayDetail() ?? []));
  protected readonly view = signal<MapView | undefined>(undefined);
  protected readonly credit = settings.mapCredit;

  ngOnInit(): void {
    this.singleMarkPlace();
    if (!this.view()) void this.loadMap();
  }

  /** Without any branch to show, the map shows where the phone is. */
  private async loadMap(): Promise<void> {
    try {
      const { latitude: lat, longitude: lng } = await geo.position();
      this.view.set({ centre: { lat, lng }, places: [] });
    } catch (failure) {
      console.warn('The position could not be read.', failure);
    }
  }

  protected singleMarkPlace(): void {
    const place = nearest(this.places(), this.currPosit());
    if (place) this.view.set({ centre: place, places: [place] });
  }

  protected marketPlace(): void {
    const places = this.places();
    if (places.length) this.view.set({ centre: places[0], places });
  }
}
