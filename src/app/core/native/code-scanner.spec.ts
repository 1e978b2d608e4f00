/*
 * Runs the scanner service against a mocked camera and checks what a scan answers and what it
 * leaves behind in the page. `setup` spies on the plugin's browser half and replaces the dialog by
 * a stub, so a test decides how the camera and the customer respond. To test a running scan, a
 * case starts it without awaiting it, waits for the call of `startScan`, then raises an event or
 * leaves the scan, and awaits the answer last. Without that wait, the event could come before the
 * service listens.
 */
import { TestBed } from '@angular/core/testing';
import { BarcodeScanner } from '@capacitor-mlkit/barcode-scanning';
import { firstValueFrom, Subject } from 'rxjs';
import { CodeScannerService } from '@app/core/native/code-scanner.service';
import { DialogService } from '@app/core/overlays/dialog.service';
import { browserPlugin, raise } from '@app/testing/browser-plugin';
import { espero } from '@app/testing/espero';

describe('code scanner', () => {
  // Stands for the customer's press on the dialog's button. The tests share it and it never
  // completes, so a subscription made in one test lives on in the next.
  const answers = new Subject<boolean>();
  const dialog = { perguntar: vi.fn(() => answers) };

  const setup = async (camera: 'granted' | 'denied' = 'granted') => {
    const plugin = await browserPlugin(BarcodeScanner);
    const device = {
      requestPermissions: vi.spyOn(plugin, 'requestPermissions').mockResolvedValue({ camera }),
      startScan: vi.spyOn(plugin, 'startScan').mockResolvedValue(),
      stopScan: vi.spyOn(plugin, 'stopScan').mockResolvedValue(),
      openSettings: vi.spyOn(plugin, 'openSettings').mockResolvedValue(),
    };
    TestBed.configureTestingModule({ providers: [{ provide: DialogService, useValue: dialog }] });
    return { service: TestBed.inject(CodeScannerService), device };
  };
  afterEach(() => {
    vi.restoreAllMocks();
    // Every test must end with visible pages, and without the camera's picture.
    const { className, style } = document.body;
    // This holds after a failed scan too, because the service cleans up in `finally`. A refused
    // permission returns before the page is changed.
    expect([className, style.background, document.querySelector('video')]).toEqual(['', '', null]);
  });

  it.each([
    { scan: 'scanBarcode', formats: ['EAN_8', 'EAN_13', 'CODE_39', 'CODE_93', 'CODE_128'] },
    { scan: 'scanQRCode', formats: ['QR_CODE'] },
  ] as const)('answers $scan with the first code that it can read', async ({ scan, formats }) => {
    const { service, device } = await setup();
    const answer = service[scan]();
    await espero(() => expect(device.startScan).toHaveBeenCalledWith(expect.objectContaining({ formats })));
    const { className, style } = document.body;
    expect([service.isScanning(), className, style.background]).toEqual([true, 'scanner-active', 'transparent']);

    // Without a barcode, `rawValue` is undefined and the listener returns early, so the scan goes
    // on.
    await raise(BarcodeScanner, 'barcodesScanned', { barcodes: [] });
    expect(service.isScanning()).toBe(true);
    await raise(BarcodeScanner, 'barcodesScanned', { barcodes: [{ rawValue: '7891000100103' }] });
    await expect(answer).resolves.toBe('7891000100103');
    expect([service.isScanning(), device.stopScan.mock.calls.length]).toEqual([false, 1]);
  });

  it('answers nothing when the customer leaves the scan', async () => {
    const { service, device } = await setup();
    const answer = service.scanBarcode();
    await espero(() => expect(device.startScan).toHaveBeenCalled());
    // Completes the answer without a code, which `lastValueFrom` turns into its default, the empty
    // text.
    await service.exitScan();
    await expect(answer).resolves.toBe('');
  });

  it('stops a camera that starts only after the customer has left', async () => {
    const { service, device } = await setup();
    const started = new Subject<void>();
    device.startScan.mockReturnValue(firstValueFrom(started));
    const answer = service.scanBarcode();
    await espero(() => expect(device.startScan).toHaveBeenCalled());
    await service.exitScan();
    // Forget the stop by the `exitScan` above, so that the last check sees only the one in
    // `finally`.
    device.stopScan.mockClear();
    started.next();
    await expect(answer).resolves.toBe('');
    expect(device.stopScan).toHaveBeenCalled();
  });

  it('fails with the scanner, at its start and later', async () => {
    const { service, device } = await setup();
    device.startScan.mockRejectedValueOnce(new Error('no camera'));
    // `exitScan` must swallow this failure: thrown in `finally`, it would replace "no camera".
    device.stopScan.mockRejectedValueOnce(new Error('not running'));
    await expect(service.scanBarcode()).rejects.toThrow('no camera');

    const answer = service.scanBarcode();
    await espero(() => expect(device.startScan).toHaveBeenCalledTimes(2));
    // Don't await this: `answer` may reject meanwhile, before the next line handles the rejection.
    void raise(BarcodeScanner, 'scanError', { message: 'camera lost' });
    await expect(answer).rejects.toThrow('camera lost');
  });

  it('leads to the settings instead of scanning when the camera is refused', async () => {
    const { service, device } = await setup('denied');
    await expect(service.scanQRCode()).resolves.toBe('');
    expect(device.startScan).not.toHaveBeenCalled();
    expect(dialog.perguntar).toHaveBeenCalledWith(
      expect.objectContaining({
        title: 'Permissão necessária',
        buttonConfirmText: 'Configurações',
      }),
    );
    expect(device.openSettings).not.toHaveBeenCalled();

    answers.next(true);
    await espero(() => expect(device.openSettings).toHaveBeenCalledOnce());
  });
});
