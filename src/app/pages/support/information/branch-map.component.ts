import { Component, DestroyRef, effect, ElementRef, inject, input, ViewEncapsulation } from '@angular/core';
import { divIcon, layerGroup, map, marker, tileLayer } from 'leaflet';
import { settings } from '../../../core/settings';
import { Place } from './branches';

export interface MapView {
  centre: { lat: number; lng: number };
  places: readonly Place[];
}

const ZOOM = 15;
const PIN = divIcon({ className: 'branch-pin', iconSize: [48, 48], iconAnchor: [24, 46], popupAnchor: [0, -40] });

/** A road map with a pin for each place; a tap on a pin shows its address. The pins work without tiles too. */
@Component({
  selector: 'branch-map',
  template: '',
  styleUrls: ['../../../../../node_modules/leaflet/dist/leaflet.css', './branch-map.component.scss'],
  encapsulation: ViewEncapsulation.None, // Leaflet makes the elements
})
export class BranchMapComponent {
  /** Each new value is drawn afresh. */
  readonly view = input<MapView>();

  constructor() {
    const element: HTMLElement = inject(ElementRef).nativeElement;
    const roads = map(element, { attributionControl: false });
    if (settings.mapTilesUrl) tileLayer(settings.mapTilesUrl, { maxZoom: 19 }).addTo(roads);
    const pins = layerGroup().addTo(roads);
    // The page gets its size only while it enters.
    const sizes = new ResizeObserver(() => element.clientHeight && roads.invalidateSize());
    sizes.observe(element);
    inject(DestroyRef).onDestroy(() => {
      sizes.disconnect();
      roads.remove();
    });

    effect(() => {
      const view = this.view();
      if (!view) return;
      pins.clearLayers();
      roads.setView(view.centre, ZOOM, { animate: false });
      for (const place of view.places) {
        // As an element: Leaflet takes a text for markup.
        const address = Object.assign(document.createElement('span'), { textContent: place.address });
        marker(place, { icon: PIN, title: place.name }).bindPopup(address, { maxWidth: 220 }).addTo(pins);
      }
    });
  }
}
