/*
 * Tests when `AppUpdateService` demands an update and how it opens the app store on each platform.
 * The plugins' methods are replaced by spies, so a test decides which build is installed and what
 * the store answers. The spies and the stubbed `fetch` are undone after each test.
 */
import { TestBed } from '@angular/core/testing';
import { App } from '@capacitor/app';
import { Capacitor } from '@capacitor/core';
import { AppUpdate } from '@capawesome/capacitor-app-update';
import { type Aplicativo } from '@app/core/models/aplicativo';
import { AppUpdateService } from '@app/core/native/app-update.service';
import { browserPlugin } from '@app/testing/browser-plugin';

describe('app update', () => {
  afterEach(() => {
    vi.restoreAllMocks();
    vi.unstubAllGlobals();
  });

  // Must run before the service is called, because the service asks the plugins anew on each call.
  // The returned spy records how the app store is opened.
  const deviceSays = async (build: string, updateAvailability: number) => {
    const app = await browserPlugin(App);
    const appUpdate = await browserPlugin(AppUpdate);
    vi.spyOn(app, 'getInfo').mockResolvedValue({ name: 'Loja', id: 'br.loja', version: '1.2', build });
    vi.spyOn(appUpdate, 'getAppUpdateInfo').mockResolvedValue({
      currentVersionName: '1.2',
      currentVersionCode: build,
      updateAvailability,
    });
    return { openAppStore: vi.spyOn(appUpdate, 'openAppStore').mockResolvedValue() };
  };

  // Only availability 2 counts as an update. Build 42 is the boundary: it equals the minimum, so
  // it is new enough. Build 9 shows that builds are compared as numbers, since as text "9" would
  // sort after "42".
  it.each([
    { build: '41', available: 2, asks: true },
    { build: '9', available: 2, asks: true },
    { build: '42', available: 2, asks: false },
    { build: '41', available: 1, asks: false },
    { build: '41', available: 3, asks: false },
  ])('asks for build 42: $asks, with build $build installed and availability $available', async (device) => {
    await deviceSays(device.build, device.available);
    const service = TestBed.inject(AppUpdateService);
    await expect(service.possuiVersaoObrigatoriaDisponivel(42)).resolves.toBe(device.asks);
  });

  it('fails when the device cannot tell, as in a browser', async () => {
    await expect(TestBed.inject(AppUpdateService).possuiVersaoObrigatoriaDisponivel(42)).rejects.toThrow();
  });

  // `store` lists the arguments of each expected call of `openAppStore`: `[[]]` is one call
  // without arguments, `[]` is no call.
  it.each([
    { platform: 'android', minimum: 42, store: [[]] },
    { platform: 'ios', minimum: 7, store: [[{ appId: '123' }]] },
    { platform: 'web', minimum: null, store: [] },
  ])('knows the lowest build and the app store of $platform', async ({ platform, minimum, store }) => {
    const { openAppStore } = await deviceSays('41', 2);
    vi.spyOn(Capacitor, 'getPlatform').mockReturnValue(platform);
    // Answers the lookup of the iPhone app's number. `trackId` is a number here, but the service
    // must pass it on as the text "123".
    const lookup = vi.fn(async (_url: string) => Response.json({ results: [{ trackId: 123 }] }));
    vi.stubGlobal('fetch', lookup);

    const service = TestBed.inject(AppUpdateService);
    const aplicativo: Aplicativo = { filiais: [], versao_min_android: 42, versao_min_ios: 7 };
    expect(service.getVersaoMinimaPlataforma(aplicativo)).toBe(minimum);
    expect(service.getVersaoMinimaPlataforma({ filiais: [] })).toBeNull();
    await service.abrirLoja();
    expect(openAppStore.mock.calls).toEqual(store);
    if (platform === 'ios') expect(lookup.mock.calls[0]?.[0]).toContain('bundleId=br.loja');
  });
});
