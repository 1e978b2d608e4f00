import { DEFAULT_CURRENCY_CODE, inject, InjectionToken, LOCALE_ID, type Provider } from '@angular/core';
import { DeviceStorage } from '@app/core/environment/device-storage';
import { ENVIRONMENT } from '@app/core/environment/environment';

/** The folder of the app's own pictures, with a final slash. */
export const ImagesPath = new InjectionToken<string>('ImagesPath', {
  providedIn: 'root',
  factory: () => '../assets/images/',
});

/**
 * Stores texts on the device. Import this token wherever you write `inject(Storage)`. Without the import, `Storage` is
 * the browser's own class: the line compiles, but fails when it runs.
 */
export const Storage = new InjectionToken<DeviceStorage>('Storage', {
  providedIn: 'root',
  factory: () => new DeviceStorage(),
});

/** True in the phone app, which always shows the layout for phones. */
export const IsApp = new InjectionToken<boolean>('IsApp', {
  providedIn: 'root',
  factory: () => inject(ENVIRONMENT).isApp,
});

export const LocaleProviders: Provider[] = [
  { provide: LOCALE_ID, useValue: 'pt-BR' },
  { provide: DEFAULT_CURRENCY_CODE, useValue: 'BRL' },
];
