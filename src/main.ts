import { bootstrapApplication } from '@angular/platform-browser';
import { provideHttpClient } from '@angular/common/http';
import { LocaleProviders } from '@app/core/environment/tokens';
import { RootComponent } from '@app/shell/app/root.component';

bootstrapApplication(RootComponent, { providers: [provideHttpClient(), LocaleProviders] }).catch(console.error);
