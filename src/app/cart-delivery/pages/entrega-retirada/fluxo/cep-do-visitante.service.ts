import { DestroyRef, inject, Injectable } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { Router } from '@angular/router';
import { BehaviorSubject, defaultIfEmpty, EMPTY, filter, switchMap, take } from 'rxjs';
import { cepAsEndereco } from '@app/cart-delivery/pages/entrega-retirada/fluxo/cep-as-endereco';
import { EscolhaStore } from '@app/cart-delivery/pages/entrega-retirada/fluxo/escolha.store';
import { ValidarCepContainerService } from '@app/cart-delivery/validar-cep/validar-cep.container.service';
import { LayoutUtilsService } from '@app/core/device/layout-utils.service';
import { FormaEntrega } from '@app/core/models/tabelas/forma-entrega';
import { whileInFront } from '@app/core/navigation/in-front';
import { ModalService } from '@app/core/overlays/modal.service';
import { WindowCodeService } from '@app/core/overlays/window-code.service';
import { CdFacade } from '@app/state/cart-checkout/centro-distribuicao/cd.facade';
import { type CepData, CepFacade } from '@app/state/cart-checkout/cep/cep.facade';
import { TipoEntregaFacade } from '@app/state/cart-checkout/tipo-entregas/tipo-entrega.facade';
import { ClienteFacade } from '@app/state/catalogue-customer/cliente/cliente.facade';

/** Asks a visitor for a CEP, and marks the address of that CEP on the delivery page. */
@Injectable()
export class CepDoVisitanteService {
  private readonly destroyRef = inject(DestroyRef);
  private readonly router = inject(Router);
  private readonly cdFacade = inject(CdFacade);
  private readonly cepFacade = inject(CepFacade);
  private readonly escolha = inject(EscolhaStore);
  private readonly modalService = inject(ModalService);
  private readonly tipoEntregaFacade = inject(TipoEntregaFacade);
  private readonly validarCepService = inject(ValidarCepContainerService);
  private readonly windowCodeService = inject(WindowCodeService);
  private readonly isSite = inject(LayoutUtilsService).isSite();
  private readonly consulta = toSignal(this.cepFacade.getData$);

  /** True while the website asks a visitor for a CEP, and then for delivery or pick-up. */
  readonly informando$ = new BehaviorSubject(false);
  /** The window that asks for delivery or pick-up. Null while the visitor is asked for a CEP. */
  private janela: object | null = null;

  constructor() {
    // Mark the address of a CEP only for visitors. For a logged-in customer the app also looks up the CEPs of saved
    // addresses, which must not be marked here.
    inject(ClienteFacade)
      .isLogged$.pipe(
        switchMap((isLogged) => (isLogged ? EMPTY : this.cepFacade.getData$)),
        whileInFront(),
        filter(({ cepAtendido }) => cepAtendido !== null),
        takeUntilDestroyed(),
      )
      .subscribe((consulta) => this.receber(consulta));
  }

  solicitar(): void {
    this.janela = null;
    this.informando$.next(this.isSite);
    const cepAnterior = this.escolha.forma() === FormaEntrega.TIPO_ENTREGA && this.consulta()?.cep;
    this.validarCepService
      .validarCep(this.router.url)
      .pipe(defaultIfEmpty(null), take(1), takeUntilDestroyed(this.destroyRef))
      .subscribe((atendido) => {
        // If the visitor has closed the dialog without giving a CEP, look up the previous CEP again, so that its
        // address is marked.
        if (atendido === null && cepAnterior) this.cepFacade.validarCepAtendidoPelaFilial(cepAnterior);
        else if (!atendido) this.escolha.marcar({ forma: FormaEntrega.TIPO_RETIRADA });
        else if (this.escolha.forma() !== FormaEntrega.TIPO_ENTREGA) this.entregar(this.consulta());
        if (atendido !== null && this.isSite) void this.abrirEscolha();
        else this.informando$.next(false);
      });
  }

  /**
   * Closes the dialog that asks the visitor for a CEP, or for delivery or pick-up. Called when the visitor leaves the
   * page.
   */
  encerrar(): void {
    if (this.informando$.value) void this.modalService.clearModal();
    this.informando$.next(false);
  }

  private receber(consulta: CepData): void {
    const { cep, cepAtendido, apenasRetirada } = consulta;
    if (apenasRetirada) {
      this.tipoEntregaFacade.setFormaEntrega(false);
      this.escolha.marcar();
    } else if (cepAtendido && this.escolha.forma() === FormaEntrega.TIPO_ENTREGA) {
      // Mark the address of the CEP only if delivery is chosen: marking an address changes a pick-up to a delivery.
      this.entregar(consulta);
    }
    this.cdFacade.getCentroDistribuicaoRetirada(cep);
  }

  private entregar(consulta: CepData | undefined): void {
    if (!consulta) return;
    const { marcado, forma, enderecoEmVigor } = this.escolha;
    const isEmVigor = enderecoEmVigor()?.cep === consulta.cep;
    if (isEmVigor && !marcado().endereco && forma() === FormaEntrega.TIPO_ENTREGA) return;
    this.escolha.marcarDestino(cepAsEndereco(consulta), isEmVigor);
  }

  private async abrirEscolha(): Promise<void> {
    const codigo = await this.windowCodeService.load(
      () => import('@app/cart-delivery/pages/entrega-retirada/opcoes/endereco-entrega-retirada.container'),
    );
    // The visitor may have left the page while the window's code was loading.
    if (!codigo || !this.informando$.value) return this.informando$.next(false);
    const options = { bottom: false, disabled: false, fullscreen: false, showCloseButton: true };
    const janela = this.modalService.openModal(codigo.EnderecoEntregaRetiradaContainerComponent, options);
    if (!janela) return this.informando$.next(false);
    janela.setInput('escolha', this.escolha);
    this.janela = janela;
    janela.onDestroy(() => {
      // Keep `informando$` true if the window has closed because the visitor wants to type another CEP.
      if (this.janela === janela) this.informando$.next(false);
    });
    janela.instance.cdEscolhido.subscribe(() => void this.modalService.clearModal());
    janela.instance.informarCepClicked.subscribe(async () => {
      this.janela = null;
      await this.modalService.clearModal();
      this.solicitar();
    });
  }
}
