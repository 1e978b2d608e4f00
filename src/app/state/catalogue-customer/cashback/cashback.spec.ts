/*
 * Tests the cashback state through its facade, with the real store, effects and reducer, while the
 * tests supply the HTTP replies by hand. A test calls `setup`, then the facade, answers the open
 * request with `flush`, and reads the facade's streams, which then hold the new state. The
 * `filial` is fixed and the messages are mocks, so no dialog opens.
 */
import { HttpTestingController } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { Router } from '@angular/router';
import { EffectsModule } from '@ngrx/effects';
import { Store, StoreModule } from '@ngrx/store';
import { firstValueFrom, of } from 'rxjs';
import { type Filial } from '@app/core/models/filial';
import { type ConfiguracoesFidelidade } from '@app/core/models/filial-omnichannel';
import { GoBackService } from '@app/core/navigation/go-back.service';
import { MessageService } from '@app/core/overlays/message.service';
import { CashbackFacade } from '@app/state/catalogue-customer/cashback/cashback.facade';
import { CashbackStateModule } from '@app/state/catalogue-customer/cashback/cashback.module';
import { FilialActions } from '@app/state/catalogue-customer/filial/filial.actions';
import { FilialFacade } from '@app/state/catalogue-customer/filial/filial.facade';
import { provideBackEnds, wsUrl } from '@app/testing/back-ends';

const saldoUrl = wsUrl('/loja/cashback/saldo');
const senhaUrl = wsUrl('/loja/cashback/alterar-senha');

describe('cashback', () => {
  const setup = () => {
    const openSuccessMessage = vi.fn();
    const openErrorMessage = vi.fn();
    TestBed.configureTestingModule({
      imports: [StoreModule.forRoot({}), EffectsModule.forRoot(), CashbackStateModule],
      providers: [
        provideBackEnds(),
        { provide: FilialFacade, useValue: { filial$: of({ id: 1 }) } },
        { provide: MessageService, useValue: { openSuccessMessage, openErrorMessage } },
      ],
    });
    const http = TestBed.inject(HttpTestingController);
    return {
      facade: TestBed.inject(CashbackFacade),
      store: TestBed.inject(Store),
      http,
      // `expectOne` throws unless exactly one open request has this URL, so each call also proves
      // that the period was requested once.
      extrato: (inicio: string, fim: string) => http.expectOne(wsUrl(`/loja/cashback/extrato/${inicio}/${fim}`)),
      // Replaces the router's `url` getter, so a test can change the current page without routes
      // or navigation. Calling it again in the same test changes the page.
      naPagina: (url: string) => vi.spyOn(TestBed.inject(Router), 'url', 'get').mockReturnValue(url),
      goBack: vi.spyOn(TestBed.inject(GoBackService), 'goBack').mockReturnValue(),
      openSuccessMessage,
      openErrorMessage,
    };
  };

  // The columns are the reply, the expected balance and whether cashback is shown. An empty
  // `saldo` object counts as a balance of 0 and is shown. The third reply has no `success` and is
  // still shown. The empty reply hides cashback, yet it also sets the time of the update.
  it.each([
    [{ success: true, saldo: { saldo: 12.5 } }, 12.5, true],
    [{ success: true, saldo: {} }, 0, true],
    [{ saldo: { saldo: 5 } }, 5, true],
    [{}, 0, false],
  ])('balance of %j', async (reply, saldo, exibe) => {
    const { facade, http } = setup();
    facade.getSaldoCashback();
    http.expectOne(saldoUrl).flush(reply);
    expect(await firstValueFrom(facade.saldoCashback$)).toBe(saldo);
    expect(await firstValueFrom(facade.exibeCashback$)).toBe(exibe);
    expect(await firstValueFrom(facade.ultimaAtualizacaoSaldo$)).toBeInstanceOf(Date);
  });

  // All three periods are requested before the first reply arrives, so this also proves that a
  // later request doesn't cancel an earlier one: flushing a cancelled request would throw.
  it('statement grows period by period, whatever the provider calls its fields', async () => {
    const { facade, http, extrato } = setup();
    const ids = async () => (await firstValueFrom(facade.extratoCashback$)).map(({ id }) => id);
    facade.getExtratoCashback('c', 'd');
    facade.carregarMaisExtratoCashback('b', 'c');
    facade.carregarMaisExtratoCashback('a', 'b');

    // In the first line `value` is 0, so `||` goes on to `vlr_extrato` and the amount is 5. The
    // second line uses the other set of names, and its negative amount stays -3.
    extrato('c', 'd').flush({
      extrato: [
        { des_nsu: 7, des_obs: 'Compra', tipo_transacao: 1, dat_transacao: '2026-05-02', vlr_extrato: 5, value: 0 },
        { des_nsu: '', transactionId: 'x', description: 'Resgate', operation: 'R', eventDate: '2026-05-01', value: -3 },
      ],
    });
    expect(await firstValueFrom(facade.extratoCashback$)).toEqual([
      { id: 7, descricao: 'Compra', tipo_transacao: 1, data: '2026-05-02', valor: 5 },
      { id: 'x', descricao: 'Resgate', tipo_transacao: 'R', data: '2026-05-01', valor: -3 },
    ]);
    // One line is enough to keep the statement open. Only a reply without lines, as for the next
    // period, marks it as complete, and the lines loaded before stay.
    extrato('b', 'c').flush({ extrato: [{ des_nsu: 8 }] });
    expect(await firstValueFrom(facade.extratoCompleto$)).toBe(false);
    extrato('a', 'b').flush({ extrato: [] });
    expect(await firstValueFrom(facade.extratoCompleto$)).toBe(true);
    expect(await ids()).toEqual([7, 'x', 8]);
    http.verify();
  });

  it('password leaves its page, and no other, only when it has changed', async () => {
    const { facade, http, naPagina, goBack, openSuccessMessage, openErrorMessage } = setup();
    naPagina('/cashback/alterar-senha');
    facade.alterarSenhaCashback('123456');
    // This refusal comes with a successful HTTP status, so the effect has to look at `error` in
    // the body. Saving must end here too, or `loading$` would stay true.
    http.expectOne(senhaUrl).flush({ error: true, message: 'Senha muito simples' });
    expect(openErrorMessage).toHaveBeenCalledWith('Senha muito simples', 2);
    expect(await firstValueFrom(facade.loading$)).toBe(false);
    expect(goBack).not.toHaveBeenCalled();

    facade.alterarSenhaCashback('918273');
    const request = http.expectOne(senhaUrl);
    expect(request.request.body).toEqual({ nova_senha: '918273' });
    request.flush({ message: 'Senha alterada' });
    expect(openSuccessMessage).toHaveBeenCalledWith('Senha alterada', 1.5);
    expect(goBack).toHaveBeenCalledOnce();

    // The customer leaves the password page while the request is open. The success message still
    // appears, but `goBack` keeps its single call from before, so the page must be checked when
    // the reply arrives, not when the request starts.
    facade.alterarSenhaCashback('564738');
    naPagina('/cashback');
    http.expectOne(senhaUrl).flush({ message: 'Senha alterada' });
    expect(openSuccessMessage).toHaveBeenCalledTimes(2);
    expect(goBack).toHaveBeenCalledOnce();
  });

  // Only `ativo: true` together with `cashback: '1'` switches on the provider's rules: a minimum
  // of 1 and no password change. The flag is text, and '0' is truthy in JavaScript, so it has to
  // be compared with '1'.
  it.each<[ConfiguracoesFidelidade, number, boolean]>([
    [{ vortice: { ativo: true, cashback: '1' } }, 1, false],
    [{ vortice: { ativo: true, cashback: '0' } }, 0.01, true],
    [{ vortice: { ativo: false, cashback: '1' } }, 0.01, true],
    [{}, 0.01, true],
  ])('rules of the provider in %j', async (configuracoes, valorMinimo, alterarSenha) => {
    const { facade, store } = setup();
    const filial = { id: 1 } as Filial;
    // No facade method is called here: the settings must follow from the action that delivers the
    // `filial`.
    store.dispatch(
      FilialActions.getFilialPorLumetraFilialIdSuccess({
        filial,
        fidelidade: { configuracoes },
        possui_loja_autonoma: false,
      }),
    );
    expect(await firstValueFrom(facade.valorMinimo$)).toBe(valorMinimo);
    expect(await firstValueFrom(facade.isAlterarSenhaAtivo$)).toBe(alterarSenha);
  });
});
