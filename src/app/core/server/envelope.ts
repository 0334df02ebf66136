import { identity } from '../../device/identity';
import { storage } from '../../device/storage';

export interface EnvelopeSource {
  channel: 'afterLogin' | 'beforeLogin';
  firstReq: boolean;
  /** The calling page's copy of the core-banking mode. */
  pageCBS: string | undefined;
  appVersion: string | undefined;
  bankCode: string;
  position: { latitude?: number; longitude?: number; accuracy?: number };
}

/**
 * The fields that every request carries, in the order in which the server gets them. Written over the caller's
 * record they keep the caller's places and replace whatever stood there.
 */
export function envelopeOf(record: object, source: EnvelopeSource): Record<string, unknown> {
  const id = identity.uuid;
  const corporate = (record as { CORPORATE_FLAG?: unknown }).CORPORATE_FLAG === 'C';
  const from = corporate && source.pageCBS !== 'Y' ? 'CP' : 'MB';
  const device =
    source.channel === 'afterLogin'
      ? { loginMode: 'A', Device_Id: id, src: id, device_id: id, Session_Id: id, Source: id }
      : {
          ...(source.firstReq && { firstReq: true }),
          loginMode: 'B',
          src: id,
          device_id: id,
          Session_Id: id,
          Source: id,
          Device_Id: id,
        };
  const version = {
    hashKey: storage.get('hashKey') ?? '',
    // A browser has no version: undefined overwrites what the caller had set, and JSON then omits both fields.
    bankVersion: source.appVersion,
    appVersion: source.appVersion,
  };
  const requestFrom = { request_from: from, Request_From: from };
  const place = {
    App_Mode: source.bankCode,
    Longitude: source.position.longitude ?? null,
    Latitude: source.position.latitude ?? null,
    Accuracy: source.position.accuracy ?? null,
  };
  return source.channel === 'afterLogin'
    ? { ...device, ...version, ...requestFrom, ...place }
    : { ...device, ...version, ...place, ...requestFrom };
}

/** Where a path is posted: the server tells the application's requests by "apiMB" and "authMB". */
export function sentPath(path: string): string {
  return path.startsWith('/api/') ? path.replace('api', 'apiMB') : path.replace('auth', 'authMB');
}
