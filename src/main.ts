import { provideHttpClient, withInterceptors } from '@angular/common/http';
import { inject, provideAppInitializer } from '@angular/core';
import { bootstrapApplication } from '@angular/platform-browser';
import { LocaleProviders } from '@app/core/environment/tokens';
import { authInterceptor } from '@app/core/http/auth.interceptor';
import { RootComponent } from '@app/shell/app/root.component';
import { StartupService } from '@app/shell/app/startup.service';

bootstrapApplication(RootComponent, {
  providers: [
    provideHttpClient(withInterceptors([authInterceptor])),
    LocaleProviders,
    provideAppInitializer(() => inject(StartupService).asyncStartup()),
  ],
}).catch(console.error);
