import type { ProxyPlaces } from '#contract';
import { textOf } from '../../core/format/texts';

/** The places of the envelope's fields in a request to the bureau or a verification service. */
export const PLACES: ProxyPlaces = { Longitude: '', Latitude: '', Accuracy: '', App_Mode: '', Request_From: '' };

/** The services' code for a success, which comes as a number or as text. */
export const isFound = (status: unknown): boolean => textOf(status) === '101';
