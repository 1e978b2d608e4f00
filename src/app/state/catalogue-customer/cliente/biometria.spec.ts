/*
 * Runs `salvarBiometria` against a fake device and a fake dialog, once for each row of a table. A
 * row gives the login stored on the device and the customer's answer, then the expected outcome:
 * whether a question is asked (`asks`) and whether the new login is stored (`keeps`).
 */
import { TestBed } from '@angular/core/testing';
import { EMPTY, lastValueFrom, of } from 'rxjs';
import { BiometricsService } from '@app/core/native/biometrics.service';
import { DialogService } from '@app/core/overlays/dialog.service';
import { BiometriaService } from '@app/state/catalogue-customer/cliente/biometria.service';

describe('the login by finger or face', () => {
  const ana = { usuario: 'ana@loja.example', password: 'nova', captchaToken: '' };

  it.each([
    {
      name: 'takes over a new password',
      stored: { username: ana.usuario, password: 'velha' },
      asks: false,
      keeps: true,
    },
    {
      name: 'is offered to somebody else',
      stored: { username: 'bruno@loja.example', password: 'outra' },
      asks: true,
      answer: null,
      keeps: false,
    },
    { name: 'is offered where there is none: "Sim"', stored: null, asks: true, answer: true, keeps: true },
    { name: 'is offered where there is none: "Não"', stored: null, asks: true, answer: false, keeps: false },
  ])('$name', async ({ stored, asks, answer, keeps }) => {
    // Built anew for each row, so the calls counted below belong to that row alone.
    const device = {
      getCredentials: vi.fn().mockResolvedValue(stored),
      setCredentials: vi.fn().mockResolvedValue(true),
      deleteCredentials: vi.fn().mockResolvedValue(true),
      isAvailable: vi.fn().mockResolvedValue(true),
    };
    const dialog = {
      /** Returns true at the first call, as if another dialog were open. */
      isOpened: vi.fn().mockReturnValueOnce(true).mockReturnValue(false),
      /** Another dialog replaces the first question. When it is asked again, the customer answers, or closes it (null). */
      perguntar: vi.fn().mockReturnValueOnce(EMPTY).mockReturnValue(of(answer)),
    };
    TestBed.configureTestingModule({
      providers: [
        { provide: BiometricsService, useValue: device },
        { provide: DialogService, useValue: dialog },
      ],
    });
    // The default value matters: without it, `lastValueFrom` rejects when the stream completes
    // without emitting.
    await lastValueFrom(TestBed.inject(BiometriaService).salvarBiometria(ana), { defaultValue: null });
    expect(device.setCredentials.mock.calls).toEqual(keeps ? [[ana.usuario, ana.password]] : []);
    // Two calls, because the first question ends in `EMPTY` and has to be asked again.
    expect(dialog.perguntar).toHaveBeenCalledTimes(asks ? 2 : 0);
  });
});
