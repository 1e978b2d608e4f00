import { TestBed } from '@angular/core/testing';
import { EMPTY, lastValueFrom } from 'rxjs';
import { BiometricsService } from '@app/core/native/biometrics.service';
import { DialogService } from '@app/core/overlays/dialog.service';
import { BiometriaService } from '@app/state/catalogue-customer/cliente/biometria.service';

describe('the login by finger or face', () => {
  const ana = { usuario: 'ana@loja.example', password: 'nova', captchaToken: '' };

  it.each([
    { name: 'takes over a new password', stored: { username: ana.usuario, password: 'velha' }, keeps: true },
    {
      name: 'is offered to somebody else',
      stored: { username: 'bruno@loja.example', password: 'outra' },
      keeps: false,
    },
    { name: 'is offered where there is none', stored: null, keeps: false },
  ])('$name', async ({ stored, keeps }) => {
    const device = {
      getCredentials: vi.fn().mockResolvedValue(stored),
      setCredentials: vi.fn().mockResolvedValue(true),
      isAvailable: vi.fn().mockResolvedValue(true),
    };
    const perguntar = vi.fn(() => EMPTY);
    // Something else is being asked until then.
    const isOpened = vi.fn().mockReturnValueOnce(true).mockReturnValue(false);
    TestBed.configureTestingModule({
      providers: [
        { provide: BiometricsService, useValue: device },
        { provide: DialogService, useValue: { perguntar, isOpened } },
      ],
    });
    await lastValueFrom(TestBed.inject(BiometriaService).salvarBiometria(ana), { defaultValue: null });
    expect(device.setCredentials.mock.calls).toEqual(keeps ? [[ana.usuario, ana.password]] : []);
    expect(perguntar).toHaveBeenCalledTimes(keeps ? 0 : 1);
    expect(isOpened).toHaveBeenCalledTimes(keeps ? 0 : 2);
  });
});
