// What the application starts with. The development build takes root.dev.ts in place of this file.
export { AppComponent as Root } from './core/shell/app.component';

/** Pages to try things on: the shipped application has none. */
export const benches: object = {};
