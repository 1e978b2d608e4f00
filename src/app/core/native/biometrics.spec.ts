/*
 * Tests `BiometricsService` against a simulated device whose plugin methods are spies. `setup`
 * builds a device on which everything succeeds, and each test then makes single methods fail or
 * answer differently. The service turns such failures into null or false, so the tests check both
 * the result and whether the device was asked at all.
 */
import { TestBed } from '@angular/core/testing';
import { type AvailableResult, BiometryType, NativeBiometric } from '@capgo/capacitor-native-biometric';
import { BiometricsService } from '@app/core/native/biometrics.service';
import { provideBackEnds } from '@app/testing/back-ends';
import { browserPlugin } from '@app/testing/browser-plugin';

describe('biometrics', () => {
  const ana = { username: 'ana@loja.example', password: 'segredo' };
  // Builds an error like the plugin's. The service reads only `code`: "10" leads to another try,
  // any other code ends the login.
  const refusal = (code: string) => Object.assign(new Error('refused'), { code });
  // The cast allows a partial answer, since the service reads just these two fields.
  const state = (isAvailable: boolean, biometryType: BiometryType) =>
    ({ isAvailable, biometryType }) as AvailableResult;

  /** Simulates a device on which a finger is registered and Ana's login is stored. */
  const setup = async (isApp = true) => {
    // The spies must sit on the object that does the plugin's work, which `browserPlugin` returns.
    const plugin = await browserPlugin(NativeBiometric);
    const device = {
      isAvailable: vi.spyOn(plugin, 'isAvailable').mockResolvedValue(state(true, BiometryType.FINGERPRINT)),
      verifyIdentity: vi.spyOn(plugin, 'verifyIdentity').mockResolvedValue(),
      getCredentials: vi.spyOn(plugin, 'getCredentials').mockResolvedValue(ana),
      setCredentials: vi.spyOn(plugin, 'setCredentials').mockResolvedValue(),
      deleteCredentials: vi.spyOn(plugin, 'deleteCredentials').mockResolvedValue(),
    };
    // With `isApp` false, the service never reaches the device.
    TestBed.configureTestingModule({ providers: [provideBackEnds({ isApp })] });
    return { service: TestBed.inject(BiometricsService), device };
  };
  afterEach(() => vi.restoreAllMocks());

  it('gives the stored login to its owner, who may try until recognised', async () => {
    const { service, device } = await setup();
    // The two refusals are used up first. The third call falls back to the success from `setup`,
    // hence three calls below.
    device.verifyIdentity.mockRejectedValueOnce(refusal('10')).mockRejectedValueOnce(refusal('10'));
    await expect(service.login()).resolves.toEqual(ana);
    expect(device.verifyIdentity).toHaveBeenCalledTimes(3);
    // The store's domain is the key of the login, so each supermarket's app finds only its own.
    expect(device.getCredentials).toHaveBeenCalledWith({ server: 'loja.example' });
  });

  it('lets an Android customer try again within one question', async () => {
    const { service, device } = await setup();
    // Android counts misread fingers itself, and gives up at the given number.
    device.verifyIdentity.mockImplementation(async ({ maxAttempts = 1 } = {}) => {
      // The service passes 5 and gets through. Without that option the default of 1 applies, the
      // device refuses with "4", and the login gives null.
      if (maxAttempts < 5) throw refusal('4');
    });
    await expect(service.login()).resolves.toEqual(ana);
  });

  it.each([
    { end: 'the customer cancels', code: '16' },
    { end: 'the device locks its reader', code: '4' },
  ])('gives nothing, and asks no more, if $end', async ({ code }) => {
    const { service, device } = await setup();
    // Refuses every time, so a service that tried again after this code would loop without end.
    // One call proves that it gave up.
    device.verifyIdentity.mockRejectedValue(refusal(code));
    await expect(service.login()).resolves.toBeNull();
    expect(device.verifyIdentity).toHaveBeenCalledTimes(1);
  });

  it('does not ask for a finger while no login is stored', async () => {
    const { service, device } = await setup();
    // The login is read before the finger is asked for. A failed read becomes null, and the
    // customer isn't bothered for nothing.
    device.getCredentials.mockRejectedValue(new Error('none'));
    await expect(service.verifyIdentify()).resolves.toBeNull();
    expect(device.verifyIdentity).not.toHaveBeenCalled();
  });

  it('keeps and forgets the login of this store, and says when that fails', async () => {
    const { service, device } = await setup();
    await expect(service.setCredentials(ana.username, ana.password)).resolves.toBe(true);
    expect(device.setCredentials).toHaveBeenCalledWith({ ...ana, server: 'loja.example' });
    await expect(service.deleteCredentials()).resolves.toBe(true);
    expect(device.deleteCredentials).toHaveBeenCalledWith({ server: 'loja.example' });

    // From here on the device is available but fails to store or delete, which has to come back as
    // false and not as an error.
    device.setCredentials.mockRejectedValue(new Error('full'));
    device.deleteCredentials.mockRejectedValue(new Error('none'));
    await expect(service.setCredentials('a', 'b')).resolves.toBe(false);
    await expect(service.deleteCredentials()).resolves.toBe(false);
  });

  // `notSet` is true only if the device is unavailable although it has a reader. A screen lock
  // alone doesn't count as a reader, so that row gives false, like the row without any reader.
  it.each([
    { name: 'an enrolled finger', isAvailable: true, type: BiometryType.FINGERPRINT, notSet: false },
    { name: 'a reader without a finger', isAvailable: false, type: BiometryType.FINGERPRINT, notSet: true },
    { name: 'no reader', isAvailable: false, type: BiometryType.NONE, notSet: false },
    { name: 'only a screen lock', isAvailable: false, type: BiometryType.DEVICE_CREDENTIAL, notSet: false },
  ])('tells $name', async ({ isAvailable, type, notSet }) => {
    const { service, device } = await setup();
    device.isAvailable.mockResolvedValue(state(isAvailable, type));
    await expect(service.isAvailable()).resolves.toBe(isAvailable);
    await expect(service.isAvailableButNotSet()).resolves.toBe(notSet);
    // Without an available reader the service returns null, even though the simulated device still
    // holds a login.
    await expect(service.getCredentials()).resolves.toEqual(isAvailable ? ana : null);
  });

  // The two places take different ways to the same answers: outside the app the state is null
  // without a question to the device, and in the app the rejected `isAvailable` is caught and
  // becomes null.
  it.each(['outside the phone app', 'when the device fails'])('answers no to everything %s', async (place) => {
    const { service, device } = await setup(place === 'when the device fails');
    device.isAvailable.mockRejectedValue(new Error('failed'));
    const answers = await Promise.all([
      service.isAvailable(),
      service.isAvailableButNotSet(),
      service.login(),
      service.getCredentials(),
      service.setCredentials('a', 'b'),
      service.deleteCredentials(),
    ]);
    // The answers keep the order of the calls above: false for the yes-or-no questions, null where
    // a login was wanted.
    expect(answers).toEqual([false, false, null, null, false, false]);
    // Storing stops at the failed availability check, so no password reaches the device.
    expect(device.setCredentials).not.toHaveBeenCalled();
  });
});
