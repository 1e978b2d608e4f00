import { DOCUMENT, inject, Injectable } from '@angular/core';
import { Router } from '@angular/router';
import { Actions, ofType } from '@ngrx/effects';
import { Store } from '@ngrx/store';
import {
  combineLatest,
  filter,
  fromEvent,
  interval,
  map,
  merge,
  type Observable,
  of,
  Subscription,
  switchMap,
  take,
  takeUntil,
} from 'rxjs';
import { LayoutUtilsService } from '@app/core/device/layout-utils.service';
import { type CompraEmProcesso } from '@app/core/models/compra-em-processo';
import { type TipoEntrega } from '@app/core/models/tipo-entrega';
import { DialogService } from '@app/core/overlays/dialog.service';
import { attachLatestOnce } from '@app/state/base/attach-latest-once';
import { pedindo } from '@app/state/base/pedindo';
import { temCodigoAberto } from '@app/state/cart-checkout/compra-em-processo/pagar/codigo-da-carteira';
import { CompraEmProcessoProviderFacade } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo-provider.facade';
import { CompraEmProcessoFacade } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.facade';
import { compraEmProcessoSelectors } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.selectors';
import { RelogioDaLojaService } from '@app/state/cart-checkout/compra-em-processo/pagar/relogio-da-loja.service';
import { TipoEntregaFacade } from '@app/state/cart-checkout/tipo-entregas/tipo-entrega.facade';
import { TipoEntregasActions } from '@app/state/cart-checkout/tipo-entregas/tipo-entregas.actions';

const INTERVALO = 300_000;
/** The page for wide screens, on which the customer chooses both the delivery type and the time slot. */
const ENTREGA = 'entrega-retirada?isFromResumoCompra=true';
const ALTERAR_ENTREGA = 'entrega-retirada/alterar-entrega-retirada';
const ALTERAR_HORARIO = 'entrega-retirada/alterar-horario';

/**
 * True if a purchase with this delivery type can't be paid without a time slot. The store sends an empty list of slots
 * if all slots are taken, but also if the type never had any: the purchase's own slot tells which.
 */
export const precisaDeHorario = ({ horarios_formatados: horarios }: TipoEntrega, compra: CompraEmProcesso): boolean =>
  !compra.loja_autonoma && Boolean(horarios && (horarios.length || compra.tipo_entrega.horario_selecionado));

/** Checks that the chosen time slot is still free: other customers may take it before this customer has paid. */
@Injectable({ providedIn: 'root' })
export class ValidaEntregaService {
  private readonly router = inject(Router);
  private readonly document = inject(DOCUMENT);
  private readonly dialogService = inject(DialogService);
  private readonly tipoEntregaFacade = inject(TipoEntregaFacade);
  private readonly relogio = inject(RelogioDaLojaService);
  private readonly layoutUtilsService = inject(LayoutUtilsService);

  private readonly compra$ = inject(CompraEmProcessoProviderFacade).compraGuardada$;
  private readonly compraEncerrada$ = inject(CompraEmProcessoFacade).compraEncerrada$;
  private readonly semResposta$ = inject(Actions).pipe(ofType(TipoEntregasActions.getTipoEntregaPagamentoFailure));
  private readonly encerrando$ = inject(Store).select(compraEmProcessoSelectors.isEncerrando).pipe(filter(Boolean));

  private timer = Subscription.EMPTY;
  private check = Subscription.EMPTY;

  /**
   * Checks the time slot every 5 minutes, and when the customer comes back to the app, until the open purchase has
   * ended.
   */
  startTimer(): void {
    if (!this.timer.closed) return;
    const voltou$ = fromEvent(this.document, 'visibilitychange').pipe(filter(() => !this.document.hidden));
    this.timer = merge(interval(INTERVALO), voltou$)
      .pipe(takeUntil(this.compraEncerrada$))
      .subscribe(() => this.validaEntrega());
  }

  stopTimer(): void {
    this.timer.unsubscribe();
  }

  /** Checks the chosen time slot once. Cancels an earlier check that is still running. */
  validaEntrega(): void {
    this.check.unsubscribe();
    this.check = this.conferirHorario().subscribe();
  }

  /**
   * Emits true if the chosen time slot is no longer free, and lets the customer choose another slot. Emits false if
   * the slot is free, or if the store doesn't answer. Completes without a value if the check isn't needed any more, e.g.
   * because the purchase is being paid.
   */
  conferirHorario(): Observable<boolean> {
    return combineLatest([this.tipoEntregaFacade.tipoEntregaIdSelecionado$, this.compra$]).pipe(
      take(1),
      switchMap(([tipoEntregaId, compra]) => {
        // An autonomous store has no time slots: customers take their products along.
        if (tipoEntregaId === null || compra?.loja_autonoma) return of(false);
        const mudou$ = this.compra$.pipe(
          filter((agora) => agora?.id !== compra?.id || temCodigoAberto(agora, this.relogio.agora())),
        );
        return merge(this.tipoEntregaFacade.tipoConferido$, this.semResposta$.pipe(map(() => null))).pipe(
          pedindo(() => this.tipoEntregaFacade.getTipoEntregaPagamento()),
          take(1),
          attachLatestOnce(
            this.tipoEntregaFacade.tipoEntregaIdSelecionado$,
            this.tipoEntregaFacade.horarioSelecionado$,
          ),
          map(([tipos, idAtual, horario]) => {
            if (!tipos || idAtual !== tipoEntregaId) return false;
            const [tipo] = tipos;
            // If no time slot is chosen, check only an open purchase: the store may no longer offer the purchase's
            // delivery type. The payment also needs a slot, which is unknown if another device has made the purchase
            // and the store doesn't repeat the slot in its answers.
            const isPagando = this.router.url.startsWith('/pagamento');
            const isDisponivel = horario
              ? tipo?.horarios_formatados?.some(({ key }) => key === horario.key)
              : !compra || (tipo && !(isPagando && precisaDeHorario(tipo, compra)));
            if (!isDisponivel) {
              this.levarAOutro(tipo?.horarios_formatados?.length ? tipo.id : undefined, compra !== null);
            }
            return !isDisponivel;
          }),
          takeUntil(mudou$),
        );
      }),
      takeUntil(this.encerrando$),
    );
  }

  showAppDialog(rota = ALTERAR_ENTREGA): void {
    this.dialogService
      .perguntar({
        title: 'Você excedeu o tempo limitado para finalizar a compra',
        subTitle: 'Por favor, selecione novamente o tipo de entrega e a forma de pagamento',
        buttonConfirmText: 'Ok',
        answerOnClose: true,
      })
      .subscribe(() => void this.router.navigateByUrl(rota));
  }

  /**
   * Lets the customer choose another time slot. If `tipoEntregaId` is undefined, lets the customer choose another
   * delivery type: the store no longer offers the chosen type, or all its slots are taken.
   */
  private levarAOutro(tipoEntregaId: number | undefined, temCompra: boolean): void {
    this.stopTimer();
    if (tipoEntregaId) this.tipoEntregaFacade.selectTipoEntrega(tipoEntregaId);
    else this.tipoEntregaFacade.resetTiposEntregaSelecionada();
    if (this.layoutUtilsService.isDesktop() && !temCompra) this.showAppDialog(ENTREGA);
    else this.showAppDialog(tipoEntregaId ? ALTERAR_HORARIO : ALTERAR_ENTREGA);
  }
}
