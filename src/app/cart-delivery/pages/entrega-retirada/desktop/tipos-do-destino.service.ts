import { ElementRef, inject, Injectable } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import {
  catchError,
  combineLatest,
  distinctUntilChanged,
  EMPTY,
  filter,
  merge,
  of,
  Subject,
  switchMap,
  timer,
} from 'rxjs';
import { OutroEnderecoService } from '@app/cart-delivery/pages/entrega-retirada/fluxo/outro-endereco.service';
import { EnderecoSemEntregaService } from '@app/cart-delivery/pages/entrega-retirada/tipos/endereco-sem-entrega.service';
import { LayoutUtilsService } from '@app/core/device/layout-utils.service';
import { whileInFront } from '@app/core/navigation/in-front';
import { CdFacade } from '@app/state/cart-checkout/centro-distribuicao/cd.facade';
import { CompraEmProcessoFacade } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.facade';
import { DescontoFacade } from '@app/state/cart-checkout/descontos/desconto.facade';
import { EnderecoFacade } from '@app/state/cart-checkout/endereco/endereco.facade';
import { chaveDoEndereco } from '@app/state/cart-checkout/endereco/chave-do-endereco';
import { PerguntasFacade } from '@app/state/cart-checkout/perguntas/perguntas.facade';
import { TipoEntregaFacade } from '@app/state/cart-checkout/tipo-entregas/tipo-entrega.facade';
import { ClienteFacade } from '@app/state/catalogue-customer/cliente/cliente.facade';

/**
 * Loads the delivery types and prices that the website's delivery page shows in a wide window. Does so at each visit,
 * and loads the types again when the customer changes `forma`, address or store.
 */
@Injectable()
export class TiposDoDestinoService {
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly enderecoFacade = inject(EnderecoFacade);
  private readonly enderecoSemEntregaService = inject(EnderecoSemEntregaService);
  private readonly outroEndereco = inject(OutroEnderecoService);
  private readonly tipoEntregaFacade = inject(TipoEntregaFacade);

  /**
   * Emits when the delivery types must be read again, because the customer has to choose one and the list is missing.
   */
  private readonly deNovo$ = new Subject<void>();

  private readonly naoLidos = toSignal(this.tipoEntregaFacade.naoLidos$);
  private readonly tipo = toSignal(this.tipoEntregaFacade.tipoEntregaSelecionado$);

  private readonly destino$ = combineLatest([
    this.tipoEntregaFacade.isEntrega$,
    this.enderecoFacade.enderecoEntrega$.pipe(
      distinctUntilChanged((antes, agora) => chaveDoEndereco(antes) === chaveDoEndereco(agora)),
    ),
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
        switchMap(([isEntrega, endereco, cd]) =>
          // There are no delivery types for an autonomous store, nor for a delivery without an address. `timer(0)`: if
          // address, `forma` and store change together, only one request is sent.
          cd.loja_autonoma || (isEntrega && !endereco)
            ? EMPTY
            : merge(timer(0), this.deNovo$).pipe(switchMap(() => this.buscarTipos())),
        ),
        takeUntilDestroyed(),
      )
      .subscribe();

    of(undefined)
      .pipe(
        whileInFront(),
        filter(() => layoutUtilsService.isDesktop()),
        switchMap(() => {
          perguntasFacade.getPerguntas();
          return compraEmProcessoFacade.compraLida$.pipe(catchError(() => of(null)));
        }),
        // If there is no open purchase, load the discounts of the cart. When the app starts on this page, no other
        // page has loaded them.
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

  /**
   * Scrolls to what the customer still has to choose: the delivery type, or its time slot. Reads the types or slots
   * again if they are missing.
   */
  mostrarEscolhaQueFalta(): void {
    const escolhas = this.host.querySelectorAll('.escolha');
    const tipo = this.tipo();
    if (!escolhas.length || this.naoLidos() === 'tipos') this.deNovo$.next();
    else if (tipo?.horarios_formatados?.length === 0) this.tipoEntregaFacade.selectTipoEntrega(tipo.id);
    escolhas[escolhas.length - 1]?.scrollIntoView({ behavior: 'smooth', block: 'center' });
  }

  private buscarTipos() {
    this.tipoEntregaFacade.getTiposEntregasEndereco();
    return this.enderecoSemEntregaService.semEntrega$.pipe(switchMap(() => this.outroEndereco.pedir()));
  }
}
