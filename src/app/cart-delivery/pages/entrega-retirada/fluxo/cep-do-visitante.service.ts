import { DestroyRef, inject, Injectable } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { Router } from '@angular/router';
import { BehaviorSubject, defaultIfEmpty, EMPTY, filter, switchMap, take } from 'rxjs';
import { cepAsEndereco } from '@app/cart-delivery/pages/entrega-retirada/fluxo/cep-as-endereco';
import { EscolhaStore } from '@app/cart-delivery/pages/entrega-retirada/fluxo/escolha.store';
import { ValidarCepContainerService } from '@app/cart-delivery/validar-cep/validar-cep.container.service';
import { LayoutUtilsService } from '@app/core/device/layout-utils.service';
import { whileInFront } from '@app/core/device/while-in-front';
import { FormaEntrega } from '@app/core/models/tabelas/forma-entrega';
import { ModalService } from '@app/core/overlays/modal.service';
import { WindowCodeService } from '@app/core/overlays/window-code.service';
import { CdFacade } from '@app/state/cart-checkout/centro-distribuicao/cd.facade';
import { type CepData, CepFacade } from '@app/state/cart-checkout/cep/cep.facade';
import { TipoEntregaFacade } from '@app/state/cart-checkout/tipo-entregas/tipo-entrega.facade';
import { ClienteFacade } from '@app/state/catalogue-customer/cliente/cliente.facade';

/** A visitor has no addresses. In their place stands the last CEP that was looked up, wherever that was. */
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

  /** On a wide screen a visitor is asked for a CEP, and then what to do with it. */
  readonly informando$ = new BehaviorSubject(false);
  /** Where the second is asked. It goes slowly: by then the next CEP may be asked for. */
  private janela: object | null = null;

  constructor() {
    // Whoever is just logging in is no visitor any more.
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
        // Closed without an answer: the one from before holds.
        if (atendido === null && cepAnterior) this.cepFacade.validarCepAtendidoPelaFilial(cepAnterior);
        else if (!atendido) this.escolha.marcar({ forma: FormaEntrega.TIPO_RETIRADA });
        else if (this.escolha.forma() !== FormaEntrega.TIPO_ENTREGA) this.entregar(this.consulta());
        if (atendido !== null && this.isSite) void this.abrirEscolha();
        else this.informando$.next(false);
      });
  }

  /** The page is left. */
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
      // It is a destination only for whoever wants a delivery.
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
    // Whoever has left the page is asked nothing any more.
    if (!codigo || !this.informando$.value) return this.informando$.next(false);
    const options = { bottom: false, disabled: false, fullscreen: false, showCloseButton: true };
    const janela = this.modalService.openModal(codigo.EnderecoEntregaRetiradaContainerComponent, options);
    if (!janela) return this.informando$.next(false);
    this.janela = janela;
    janela.setInput('escolha', this.escolha);
    janela.onDestroy(() => {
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
