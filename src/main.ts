import { bootstrapApplication } from '@angular/platform-browser';
import { appConfig } from './app/app.config';
import { readSettings } from './app/core/settings';
import { identity } from './app/device/identity';
import { Root } from './app/root';

void Promise.all([readSettings(), identity.start()]).then(() => bootstrapApplication(Root, appConfig));
