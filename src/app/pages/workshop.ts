export { AppComponent as Root } from '../core/app.component';
