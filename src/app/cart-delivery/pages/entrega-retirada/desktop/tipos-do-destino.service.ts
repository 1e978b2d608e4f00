import { ElementRef, inject, Injectable } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { combineLatest, distinctUntilChanged, EMPTY, filter, first, merge, of, switchMap, take, timer } from 'rxjs';
import { ConfirmarEscolhaService } from '@app/cart-delivery/pages/entrega-retirada/fluxo/confirmar-escolha.service';
import { EscolhaStore } from '@app/cart-delivery/pages/entrega-retirada/fluxo/escolha.store';
import { lugar } from '@app/cart-delivery/pages/entrega-retirada/fluxo/loja-recusada.service';
import { EnderecoSemEntregaService } from '@app/cart-delivery/pages/entrega-retirada/tipos/endereco-sem-entrega.service';
import { LayoutUtilsService } from '@app/core/device/layout-utils.service';
import { whileInFront } from '@app/core/device/while-in-front';
import { FormaEntrega } from '@app/core/models/tabelas/forma-entrega';
import { DialogService } from '@app/core/overlays/dialog.service';
import { CdFacade } from '@app/state/cart-checkout/centro-distribuicao/cd.facade';
import { CompraEmProcessoFacade } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.facade';
import { DescontoFacade } from '@app/state/cart-checkout/descontos/desconto.facade';
import { EnderecoFacade } from '@app/state/cart-checkout/endereco/endereco.facade';
import { PerguntasFacade } from '@app/state/cart-checkout/perguntas/perguntas.facade';
import { TipoEntregaFacade } from '@app/state/cart-checkout/tipo-entregas/tipo-entrega.facade';
import { ClienteFacade } from '@app/state/catalogue-customer/cliente/cliente.facade';

/** Reads what a wide page needs to make the purchase: with each visit, and anew for another destination. */
@Injectable()
export class TiposDoDestinoService {
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly confirmarEscolha = inject(ConfirmarEscolhaService);
  private readonly dialogService = inject(DialogService);
  private readonly enderecoFacade = inject(EnderecoFacade);
  private readonly enderecoSemEntregaService = inject(EnderecoSemEntregaService);
  private readonly escolha = inject(EscolhaStore);
  private readonly tipoEntregaFacade = inject(TipoEntregaFacade);

  /** Only customers have one. */
  private readonly destino$ = combineLatest([
    this.tipoEntregaFacade.isEntrega$,
    this.enderecoFacade.enderecoEntrega$.pipe(distinctUntilChanged((antes, agora) => lugar(antes) === lugar(agora))),
    inject(CdFacade).cd$,
  ]);

  constructor() {
    const layoutUtilsService = inject(LayoutUtilsService);
    const compraEmProcessoFacade = inject(CompraEmProcessoFacade);
    const descontoFacade = inject(DescontoFacade);
    const perguntasFacade = inject(PerguntasFacade);

    inject(ClienteFacade)
      .isLogged$.pipe(
        switchMap((isLogged) => (isLogged ? this.destino$ : EMPTY)),
        whileInFront(),
        filter(() => layoutUtilsService.isDesktop()),
        switchMap(([isEntrega, endereco]) =>
          // What is applied together is asked about once.
          isEntrega && !endereco ? EMPTY : timer(0).pipe(switchMap(() => this.buscarTipos())),
        ),
        takeUntilDestroyed(),
      )
      .subscribe((outroEndereco) => this.semEntrega(outroEndereco));

    of(undefined)
      .pipe(
        whileInFront(),
        filter(() => layoutUtilsService.isDesktop()),
        switchMap(() => {
          perguntasFacade.getPerguntas();
          return compraEmProcessoFacade.compraConhecida$.pipe(take(1));
        }),
        // A purchase brings its own; a cart's are the branch's, which a link to this page finds unread.
        filter((compra) => !compra),
        takeUntilDestroyed(),
      )
      .subscribe(() => descontoFacade.getDescontos());

    merge(perguntasFacade.responderPerguntasDispatched$, perguntasFacade.pulouPerguntas$.pipe(filter(Boolean)))
      .pipe(
        whileInFront(),
        filter(() => layoutUtilsService.isDesktop()),
        takeUntilDestroyed(),
      )
      .subscribe(() => compraEmProcessoFacade.criarCompra());

    compraEmProcessoFacade.escolherEntrega$
      .pipe(whileInFront(), takeUntilDestroyed())
      .subscribe(() => this.mostrarEscolhaQueFalta());
  }

  /** The slot's comes with the type. Types that couldn't be read are asked for again. */
  private mostrarEscolhaQueFalta(): void {
    const escolhas = this.host.querySelectorAll('.escolha');
    if (!escolhas.length) this.tipoEntregaFacade.getTiposEntregasEndereco();
    escolhas[escolhas.length - 1]?.scrollIntoView({ behavior: 'smooth', block: 'center' });
  }

  /** Answers only if nothing is delivered there, with what the customer wants instead: another store's offer comes first. */
  private buscarTipos() {
    this.tipoEntregaFacade.getTiposEntregasEndereco();
    return this.enderecoSemEntregaService.semEntrega$.pipe(
      switchMap(() => this.confirmarEscolha.isAssentado$),
      first((isAssentado) => isAssentado && !this.faltaEscolherLoja(), null),
      filter((isAssentado) => isAssentado !== null && !this.dialogService.isOpened()),
      switchMap(() => this.enderecoSemEntregaService.perguntar('Selecionar outro Endereço', false)),
    );
  }

  /** Several stores deliver to the address in force, and the customer has yet to choose one of them. */
  private faltaEscolherLoja(): boolean {
    return !this.escolha.marcado().endereco && this.confirmarEscolha.decidir(true) === 'escolher-loja';
  }

  private semEntrega(outroEndereco: boolean): void {
    if (!outroEndereco) return this.escolha.marcar({ forma: FormaEntrega.TIPO_RETIRADA });
    this.escolha.marcar();
    this.tipoEntregaFacade.resetTiposEntrega();
    this.tipoEntregaFacade.setFormaEntrega(true);
    this.enderecoFacade.selectEnderecoEntrega(null);
  }
}
