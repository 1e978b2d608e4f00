/**
 * The strings equal the results of `Capacitor.getPlatform()`, which `AppUpdateService` compares
 * with them.
 */
export const Plataforma = {
  ANDROID: 'android',
  IOS: 'ios',
  WEB: 'web',
} as const;
export type Plataforma = (typeof Plataforma)[keyof typeof Plataforma];
