import { bootstrapApplication } from '@angular/platform-browser';
import { appConfig } from './app/app.config';
import { readSettings } from './app/core/settings';
import { identity } from './app/device/identity';
import { pages } from './app/pages/pages';
import { Root } from './app/pages/workshop';

void pages.FirstPage(); // on its way while the settings are read
await Promise.all([readSettings(), identity.start()]);
await bootstrapApplication(Root, appConfig);
