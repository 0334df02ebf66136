export { AppComponent as Root } from '../core/app.component';

/** Pages to try things on, in the development build only. */
export const benches: object = {};
