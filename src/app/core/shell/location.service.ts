import { inject, Injectable } from '@angular/core';
import { application } from '../../device/application';
import { geo } from '../../device/geo';
import { Navigation } from '../navigation/navigation';

/** What the phone's accuracy question answers when the customer says no. */
const USER_DISAGREED = 4;

/** Whether device location is on, and the question that switches it on. */
@Injectable({ providedIn: 'root' })
export class LocationService {
  private readonly nav = inject(Navigation);
  GPS?: boolean;
  gpsstatus?: string;

  /** Whether location is on, or the check's error, which callers treat as on. */
  async gpsData(): Promise<unknown> {
    try {
      this.GPS = await geo.isEnabled();
      void this.availb();
      return this.GPS;
    } catch (error) {
      return error;
    }
  }

  async availb(): Promise<void> {
    this.gpsstatus = await geo.authorizationStatus().catch(() => this.gpsstatus);
  }

  /** Asks for high-accuracy location; the application goes on when it is granted, or was refused but is allowed. */
  async ok(): Promise<void> {
    await geo.canRequestAccuracy().catch(() => false);
    try {
      await geo.requestAccuracy();
    } catch (error) {
      const refused = (error as { code?: unknown } | undefined)?.code === USER_DISAGREED;
      if (!refused || this.gpsstatus !== 'GRANTED') return application.close();
    }
    await this.nav.setRoot('FirstPage');
  }
}
