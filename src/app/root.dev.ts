// The development build's root.ts: the only way into workshop/.
import { AppComponent } from './core/shell/app.component';
import { Gallery } from './workshop/gallery.page';

/** The gallery when the address names one of its sheets, else the application. */
export const Root = location.hash ? Gallery : AppComponent;

export { benches } from './workshop/benches';
