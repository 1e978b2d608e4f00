import { inject, Injectable } from '@angular/core';
import { Router } from '@angular/router';
import { Actions, ofType } from '@ngrx/effects';
import { filter, interval, merge, pairwise, Subscription, take, takeUntil, withLatestFrom } from 'rxjs';
import { LayoutUtilsService } from '@app/core/device/layout-utils.service';
import { type CompraEmProcesso } from '@app/core/models/compra-em-processo';
import { type Horario, type TipoEntrega } from '@app/core/models/tipo-entrega';
import { DialogService } from '@app/core/overlays/dialog.service';
import { CompraEmProcessoProviderFacade } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo-provider.facade';
import { TipoEntregaFacade } from '@app/state/cart-checkout/tipo-entregas/tipo-entrega.facade';
import { TipoEntregasActions } from '@app/state/cart-checkout/tipo-entregas/tipo-entregas.actions';

const INTERVALO = 300_000;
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
  private readonly dialogService = inject(DialogService);
  private readonly tipoEntregaFacade = inject(TipoEntregaFacade);
  private readonly compraEmProcessoFacade = inject(CompraEmProcessoProviderFacade);
  private readonly isDesktop = inject(LayoutUtilsService).isDesktop();

  /** Without a word about the slot: the next check asks again. */
  private readonly falhou$ = inject(Actions).pipe(ofType(TipoEntregasActions.getTiposEntregasEnderecoFailure));

  private timer?: Subscription | undefined;
  private check = Subscription.EMPTY;

  /** Runs until it is stopped, or until the purchase that it found or saw begin has ended. */
  startTimer(): void {
    if (this.timer) return;
    this.timer = interval(INTERVALO).subscribe(() => this.validaEntrega());
    this.timer.add(
      this.compraEmProcessoFacade.compraEmProcesso$
        .pipe(
          pairwise(),
          filter(([antes, agora]) => antes !== null && agora === null),
        )
        .subscribe(() => {
          this.stopTimer();
          this.check.unsubscribe();
        }),
    );
  }

  stopTimer(): void {
    this.timer?.unsubscribe();
    this.timer = undefined;
  }

  /**
   * Asks for the type's slots anew and judges the selection as it is now, even if it changes meanwhile. After a reload
   * the selected type has to arrive first.
   */
  validaEntrega(): void {
    this.check.unsubscribe();
    const check = new Subscription();
    this.check = check;
    check.add(
      this.tipoEntregaFacade.buscandoSelecionado$
        .pipe(
          filter((buscando) => !buscando),
          take(1),
          withLatestFrom(
            this.tipoEntregaFacade.tipoEntregaIdSelecionado$,
            this.tipoEntregaFacade.horarioSelecionado$,
            this.compraEmProcessoFacade.compraEmProcesso$,
          ),
        )
        .subscribe(([, tipoEntregaId, horario, compra]) => {
          if (tipoEntregaId === null) return;
          check.add(
            this.tipoEntregaFacade.tipoConferido$
              .pipe(take(1), takeUntil(this.falhou$))
              .subscribe((tiposEntregas) => this.julgar(tiposEntregas, { tipoEntregaId, horario, compra })),
          );
          this.tipoEntregaFacade.getTipoEntregaPagamento();
        }),
    );
  }

  validarHorarioSelecionadoDisponivel(horarios: Horario[] | undefined, horario: Horario | null): boolean {
    return Boolean(horario && horarios?.some(({ key }) => key === horario.key));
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

  private julgar(tiposEntregas: TipoEntrega[], { tipoEntregaId, horario, compra }: Selecao): void {
    if (compra?.loja_autonoma || !horario) return;
    const oferecido = tiposEntregas.find(({ id }) => String(id) === String(tipoEntregaId));
    if (this.validarHorarioSelecionadoDisponivel(oferecido?.horarios_formatados, horario)) return;

    this.stopTimer();
    if (this.isDesktop) console.warn('Entrega expirada');
    else this.showAppDialog(oferecido ? ALTERAR_HORARIO : ALTERAR_ENTREGA);
  }
}
