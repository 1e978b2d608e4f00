/*
 * Runs the real facade, effects, reducer and selectors together, with only the HTTP back end, the
 * `filial` and the push service replaced. One test follows the unread count from loading through a
 * failed and a successful read mark.
 */
import { HttpTestingController } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { EffectsModule } from '@ngrx/effects';
import { StoreModule } from '@ngrx/store';
import { BehaviorSubject, firstValueFrom, of, throwError } from 'rxjs';
import { FilialFacade } from '@app/state/catalogue-customer/filial/filial.facade';
import { NotificacaoFacade } from '@app/state/catalogue-customer/notificacao/notificacao.facade';
import { NotificacaoStateModule } from '@app/state/catalogue-customer/notificacao/notificacao.module';
import { PushNotificationService } from '@app/state/catalogue-customer/notificacao/push-notification.service';
import { provideBackEnds, wsUrl } from '@app/testing/back-ends';

const notificacoesUrl = wsUrl('/loja/notificacoes');

describe('notifications', () => {
  const setup = () => {
    // A `BehaviorSubject` has a value at once, so the load request is already waiting when
    // `expectOne` looks for it.
    const filial$ = new BehaviorSubject({ id: 1 });
    const setNotificationRead = vi.fn(() => of({}));
    TestBed.configureTestingModule({
      imports: [StoreModule.forRoot({}), EffectsModule.forRoot(), NotificacaoStateModule],
      providers: [
        provideBackEnds(),
        { provide: FilialFacade, useValue: { filial$ } },
        { provide: PushNotificationService, useValue: { setNotificationRead } },
      ],
    });
    const facade = TestBed.inject(NotificacaoFacade);
    const http = TestBed.inject(HttpTestingController);
    return { facade, http, filial$, setNotificationRead };
  };

  it('count as unread until their read mark is set', async () => {
    const { facade, http, setNotificationRead } = setup();
    const unread = () => firstValueFrom(facade.quantidadeNaoLidas$);
    facade.getNotificacoes();
    http.expectOne(notificacoesUrl).flush({
      notificacoes: [
        { id: 9, cliente_notificacoes: [{ visualizada: false }] },
        { id: 4, cliente_notificacoes: [{ visualizada: false }] },
        { id: 6, cliente_notificacoes: [{ visualizada: true }] },
        { id: 2 },
      ],
    });
    // The ids are out of numeric order on purpose: the list must stay as it was sent, not sorted
    // by `id`.
    expect((await firstValueFrom(facade.notificacoes$)).map(({ id }) => id)).toEqual([9, 4, 6, 2]);
    // 9 and 4 are unread, 6 is already read, and 2 came without `cliente_notificacoes`.
    expect(await unread()).toBe(2);

    // Only the next call fails; later calls fall back to the successful `of({})`.
    setNotificationRead.mockReturnValueOnce(throwError(() => ({ status: 500, error: null })));
    facade.registrarNotificacaoVisualizada(9);
    expect(await unread()).toBe(2);
    // The second attempt for 9 works only if the effect survived the error. Marking 2 changes
    // nothing because it has no read entry, so 4 is the one left.
    facade.registrarNotificacaoVisualizada(9);
    facade.registrarNotificacaoVisualizada(2);
    expect(await unread()).toBe(1);
  });
});
