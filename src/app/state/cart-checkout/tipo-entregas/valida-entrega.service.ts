import { DOCUMENT, inject, Injectable } from '@angular/core';
import { Router } from '@angular/router';
import { Actions, ofType } from '@ngrx/effects';
import { Store } from '@ngrx/store';
import { dequal } from 'dequal/lite';
import {
  filter,
  fromEvent,
  interval,
  map,
  merge,
  type Observable,
  of,
  pairwise,
  Subscription,
  switchMap,
  take,
  takeUntil,
  withLatestFrom,
} from 'rxjs';
import { LayoutUtilsService } from '@app/core/device/layout-utils.service';
import { type CompraEmProcesso } from '@app/core/models/compra-em-processo';
import { type Horario, type TipoEntrega } from '@app/core/models/tipo-entrega';
import { DialogService } from '@app/core/overlays/dialog.service';
import { pedindo } from '@app/state/base/pedindo';
import { temCodigoAberto } from '@app/state/cart-checkout/compra-em-processo/codigo-da-carteira';
import { CompraEmProcessoProviderFacade } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo-provider.facade';
import { RelogioDaLojaService } from '@app/state/cart-checkout/compra-em-processo/relogio-da-loja.service';
import { compraEmProcessoSelectors } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.selectors';
import { TipoEntregaFacade } from '@app/state/cart-checkout/tipo-entregas/tipo-entrega.facade';
import { TipoEntregasActions } from '@app/state/cart-checkout/tipo-entregas/tipo-entregas.actions';

const INTERVALO = 300_000;
/** On a wide screen a cart's delivery and its slot are chosen on one page. */
const ENTREGA = 'entrega-retirada?isFromResumoCompra=true';
const ALTERAR_ENTREGA = 'entrega-retirada/alterar-entrega-retirada';
const ALTERAR_HORARIO = 'entrega-retirada/alterar-horario';

interface Selecao {
  tipoEntregaId: number;
  horario: Horario | null;
  compra: CompraEmProcesso | null;
}

/** Watches over the chosen time slot: others may take it while the customer is still paying. */
@Injectable({ providedIn: 'root' })
export class ValidaEntregaService {
  private readonly router = inject(Router);
  private readonly document = inject(DOCUMENT);
  private readonly dialogService = inject(DialogService);
  private readonly tipoEntregaFacade = inject(TipoEntregaFacade);
  private readonly compraProviderFacade = inject(CompraEmProcessoProviderFacade);
  private readonly relogio = inject(RelogioDaLojaService);
  private readonly layoutUtilsService = inject(LayoutUtilsService);

  /** Without a word about the slot: the next check asks again. */
  private readonly falhou$ = inject(Actions).pipe(ofType(TipoEntregasActions.getTipoEntregaPagamentoFailure));

  private readonly encerrando$ = inject(Store).select(compraEmProcessoSelectors.isEncerrando()).pipe(filter(Boolean));

  private timer?: Subscription | undefined;
  private check = Subscription.EMPTY;

  /**
   * Runs until it is stopped, or until the purchase that it found or saw begin has ended. Whoever comes back to the app
   * may have slept since: "tomorrow" is today then.
   */
  startTimer(): void {
    if (this.timer) return;
    const voltou$ = fromEvent(this.document, 'visibilitychange').pipe(filter(() => !this.document.hidden));
    this.timer = merge(interval(INTERVALO), voltou$).subscribe(() => this.validaEntrega());
    this.timer.add(
      this.compraProviderFacade.compraGuardada$
        .pipe(
          pairwise(),
          filter(([antes, agora]) => antes !== null && agora === null),
        )
        .subscribe(() => this.stopTimer()),
    );
  }

  stopTimer(): void {
    this.timer?.unsubscribe();
    this.timer = undefined;
  }

  /** Asks at once; the last question counts. */
  validaEntrega(): void {
    this.check.unsubscribe();
    this.check = this.levarAOutroHorario().subscribe();
  }

  /**
   * Asks for the type's slots anew and judges the selection as it is now, even if it changes meanwhile. True where the
   * slot is gone, and the customer is led to others; false where it isn't, or nobody can tell. After a reload the selected
   * type has to arrive first.
   */
  levarAOutroHorario(): Observable<boolean> {
    const { buscandoSelecionado$, tipoEntregaIdSelecionado$, horarioSelecionado$ } = this.tipoEntregaFacade;
    return buscandoSelecionado$.pipe(
      filter((buscando) => !buscando),
      take(1),
      withLatestFrom(tipoEntregaIdSelecionado$, horarioSelecionado$, this.compraProviderFacade.compraGuardada$),
      switchMap(([, tipoEntregaId, horario, compra]) => {
        // What an autonomous store sells is taken along.
        if (tipoEntregaId === null || compra?.loja_autonoma) return of(false);
        return merge(this.tipoEntregaFacade.tipoConferido$, this.falhou$.pipe(map(() => null))).pipe(
          pedindo(() => this.tipoEntregaFacade.getTipoEntregaPagamento()),
          take(1),
          withLatestFrom(horarioSelecionado$),
          map(([tipos, agora]) => tipos !== null && this.julgar(tipos, { tipoEntregaId, horario, compra }, agora)),
          // It was about this purchase, which has ended then. One that a wallet's code can still pay keeps its slot.
          takeUntil(
            this.compraProviderFacade.compraGuardada$.pipe(
              filter((agora) => agora?.id !== compra?.id || temCodigoAberto(agora, this.relogio.agora())),
            ),
          ),
        );
      }),
      // One that is being paid keeps the slot that it was sent with; one that is given up needs none.
      takeUntil(this.encerrando$),
    );
  }

  showAppDialog(rota = ALTERAR_ENTREGA): void {
    this.dialogService.openDialog({
      open: true,
      title: 'Você excedeu o tempo limitado para finalizar a compra',
      subTitle: 'Por favor, selecione novamente o tipo de entrega e a forma de pagamento',
      buttonConfirmText: 'Ok',
    });
    merge(this.dialogService.dialogClick, this.dialogService.closeClick)
      .pipe(take(1))
      .subscribe(() => {
        void this.router.navigateByUrl(rota);
        void this.dialogService.clearDialog();
      });
  }

  private julgar(
    tiposEntregas: TipoEntrega[],
    { tipoEntregaId, horario, compra }: Selecao,
    horarioAgora: Horario | null,
  ): boolean {
    if (!horario) return false;
    const oferecido = tiposEntregas.find(({ id }) => String(id) === String(tipoEntregaId));
    const oMesmo = oferecido?.horarios_formatados?.find(({ key }) => key === horario.key);
    if (oMesmo) {
      // Its day may have another name by now.
      if (horarioAgora === horario && !dequal(oMesmo, horario)) this.tipoEntregaFacade.selectHorarioTipoEntrega(oMesmo);
      return false;
    }

    this.stopTimer();
    if (oferecido) this.tipoEntregaFacade.selectTipoEntrega(oferecido.id);
    else this.tipoEntregaFacade.resetTiposEntregaSelecionada();
    if (this.layoutUtilsService.isDesktop() && !compra) this.showAppDialog(ENTREGA);
    else this.showAppDialog(oferecido ? ALTERAR_HORARIO : ALTERAR_ENTREGA);
    return true;
  }
}
