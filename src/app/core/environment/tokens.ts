import { DEFAULT_CURRENCY_CODE, inject, InjectionToken, LOCALE_ID, type Provider } from '@angular/core';
import { DeviceStorage } from '@app/core/environment/device-storage';
import { ENVIRONMENT } from '@app/core/environment/environment';

/** Folder of the app's own pictures, with its final slash. */
export const ImagesPath = new InjectionToken<string>('ImagesPath', {
  providedIn: 'root',
  factory: () => '../assets/images/',
});

/**
 * The web view's key-value storage, kept across starts. Without its import `inject(Storage)` means the browser's class:
 * that compiles, and has no provider.
 */
export const Storage = new InjectionToken<DeviceStorage>('Storage', {
  providedIn: 'root',
  factory: () => new DeviceStorage(),
});

/** True inside the phone's native shell, which always gets the phone layout. */
export const IsApp = new InjectionToken<boolean>('IsApp', {
  providedIn: 'root',
  factory: () => inject(ENVIRONMENT).isApp,
});

/** The parts of the locale that Angular reads from its own tokens. */
export const LocaleProviders: Provider[] = [
  { provide: LOCALE_ID, useValue: 'pt-BR' },
  { provide: DEFAULT_CURRENCY_CODE, useValue: 'BRL' },
];
