import { Injectable } from '@angular/core';
import { Subject } from 'rxjs';
import { network } from '../../device/network';

export enum ConnectionStatus {
  Online,
  Offline,
}

/** Tells the application once when the network goes, and once when it comes back. */
@Injectable({ providedIn: 'root' })
export class NetworkProvider {
  /** Starts as online in any case: the first page handles a start without network by itself. */
  previousStatus = ConnectionStatus.Online;
  readonly events = new Subject<'network:offline' | 'network:online'>();

  initializeNetworkEvents(): void {
    network.onDisconnect(() => this.changeTo(ConnectionStatus.Offline));
    network.onConnect(() => this.changeTo(ConnectionStatus.Online));
  }

  private changeTo(status: ConnectionStatus): void {
    if (this.previousStatus === status) return;
    this.previousStatus = status;
    this.events.next(status === ConnectionStatus.Offline ? 'network:offline' : 'network:online');
  }
}
