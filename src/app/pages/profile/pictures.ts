import { inject, Injectable } from '@angular/core';
import { cameraOutline, closeCircleOutline, imageOutline, removeCircleOutline } from 'ionicons/icons';
import type { ClientProofColumns } from '#contract';
import { AlertService } from '../../core/alert.service';
import { Language } from '../../core/format/language';
import { ApiService, CallingPage } from '../../core/server/api.service';
import { requireSuccess } from '../../core/server/replies';
import { textOf } from '../../core/format/texts';
import { UserLoginDataService } from '../../core/session/user-login-data.service';
import { camera } from '../../device/camera';

type Id = number | string;

/** A document that proves something. All of it is unset until its kind is chosen. */
export interface Proof {
  /** The kind's key in the master list "DM", and its name. */
  id?: Id;
  name?: string;
  /** A data URL. */
  picture?: string;
  /** Under which the server has stored it. */
  detailId?: Id;
}

/** Takes the pictures of proofs and of the client, and sends them. */
@Injectable({ providedIn: 'root' })
export class Pictures {
  private readonly apiService = inject(ApiService);
  private readonly alertCtrl = inject(AlertService);
  private readonly language = inject(Language);
  private readonly session = inject(UserLoginDataService);

  /** Offers camera and gallery. Returns the picture, "" for "Remove Image", or undefined. */
  async ask({ removable }: { removable: boolean }): Promise<string | undefined> {
    const text = (key: string) => this.language.text(key);
    const source = await this.alertCtrl.choose<'camera' | 'gallery' | 'remove'>(text('upload picture'), [
      { text: 'camera', icon: cameraOutline, value: 'camera' },
      { text: 'gallery', icon: imageOutline, value: 'gallery' },
      ...(removable ? [{ text: text('Remove Image'), icon: removeCircleOutline, value: 'remove' as const }] : []),
      { text: text('Cancel'), icon: closeCircleOutline },
    ]);
    if (source === 'remove') return '';
    return (
      source && camera.smallPicture(source).catch((error: Error) => void this.alertCtrl.showToastBottom(error.message))
    );
  }

  stored(row: ClientProofColumns): Proof {
    const picture = this.session.pictureOf(row.DOCUMENT_IMAGE);
    return { id: row.DOCUMENT_MST_ID ?? undefined, name: textOf(row.DOCUMENT_NAME), picture };
  }

  /** Stores a proof's picture, or without `proof` the client's photo. Part of a `saving`. */
  async send(page: CallingPage, Document: string, proof?: Proof): Promise<void> {
    const Client_Mst_ID = this.session.loginInfo.CLIENT_MST_ID;
    const request = {
      Client_Mst_ID,
      Flag: proof ? ('A' as const) : ('P' as const),
      Document_ID: proof ? (proof.id ?? '') : Client_Mst_ID,
      Document,
      Documet_MstID: proof?.detailId ?? 0,
    };
    requireSuccess(await this.apiService.ask('/api/quandimore/UpdateDocument', request, page));
  }
}
