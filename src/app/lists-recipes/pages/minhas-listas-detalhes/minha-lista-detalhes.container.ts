/*
 * Connects the detail page of one shopping list to the state and carries out what the customer
 * chooses there. The id is read once from the route, and the requests made here use it. Each time
 * the page is shown, the list, its items and its participants are requested, and signals pass the
 * answers to the view as they arrive. Because other pages use the same state, the selected list is
 * checked against the id before it is shown. Changes go back through the facades, while sharing
 * goes through `ShareService`.
 */
import { Component, computed, inject } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { ActivatedRoute, Router } from '@angular/router';
import { filter, map } from 'rxjs';
import { ShareService } from '@app/core/device/share.service';
import { type Lista } from '@app/core/models/lista';
import { whileInFront } from '@app/core/navigation/in-front';
import { NomeDaListaPipe } from '@app/lists-recipes/nome-da-lista.pipe';
import { MinhaListaDetalhesComponent } from '@app/lists-recipes/pages/minhas-listas-detalhes/minha-lista-detalhes.component';
import { CompraEmProcessoService } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.service';
import { FilialFacade } from '@app/state/catalogue-customer/filial/filial.facade';
import { ListaItensFacade } from '@app/state/catalogue-customer/lista-itens/lista-itens.facade';
import { ListaParticipantesFacade } from '@app/state/catalogue-customer/lista-participantes/lista-participantes.facade';
import { ListaFacade } from '@app/state/catalogue-customer/lista/lista.facade';
import { temMais } from '@app/state/catalogue-customer/produtos/tem-mais';

@Component({
  selector: 'qor-minha-lista-detalhes-container',
  imports: [MinhaListaDetalhesComponent],
  template: `
    <qor-minha-lista-detalhes
      class="qor-page-content"
      [lista]="lista()"
      [participantes]="participantes()"
      [itens]="itens()"
      [aguardaLista]="aguardaLista()"
      [aguardaItens]="aguardaItens()"
      [haMaisItens]="haMaisItens()"
      [itensNaoLidos]="itensNaoLidos()"
      [naoLida]="naoLida()"
      (editarListaClick)="editarLista($event)"
      (compartilharClick)="compartilharLista($event)"
      (comprarListaClick)="comprarListaClick($event)"
      (verProdutos)="verProdutos()"
      (deleteListClick)="deleteListClick($event)"
      (tentarDeNovo)="carregar()"
    />
  `,
})
export class MinhaListaDetalhesContainerComponent {
  private readonly router = inject(Router);
  private readonly listaFacade = inject(ListaFacade);
  private readonly listaItensFacade = inject(ListaItensFacade);
  private readonly listaParticipantesFacade = inject(ListaParticipantesFacade);
  private readonly compraEmProcessoService = inject(CompraEmProcessoService);
  private readonly shareService = inject(ShareService);
  private readonly filial = toSignal(inject(FilialFacade).filial$);

  /**
   * A missing id becomes 0 and one that isn't a number becomes NaN. The checks on `listaId` below
   * treat both as "no list", so nothing is requested on entering the page.
   */
  private readonly listaId = Number(inject(ActivatedRoute).snapshot.paramMap.get('id'));
  private readonly selecionada = toSignal(this.listaFacade.listaSelecionada$, { initialValue: null });
  /** Null until the list has loaded, and while another list is selected in the state. */
  protected readonly lista = computed(() => {
    const lista = this.selecionada();
    // With the id 7 in the route and list 5 still selected, this gives null, so the details of
    // list 5 don't appear on this page.
    return lista?.lista_id === this.listaId ? lista : null;
  });
  /**
   * Without a valid id no list will come, so there is nothing to wait for. A failed load doesn't
   * end the waiting here; `naoLida` reports it separately.
   */
  protected readonly aguardaLista = computed(() => this.listaId > 0 && !this.lista());
  protected readonly naoLida = toSignal(this.listaFacade.hasError$, { initialValue: false });
  protected readonly itens = toSignal(this.listaItensFacade.itensDaLista$, { initialValue: [] });
  private readonly itensLidos = toSignal(this.listaItensFacade.loaded$);
  /**
   * Stays false while items that are already present are loaded again, so they needn't give way to
   * placeholders. `itensLidos` is undefined before the first value, which counts as not loaded.
   */
  protected readonly aguardaItens = computed(() => this.listaId > 0 && !this.itensLidos() && !this.itens().length);
  protected readonly itensNaoLidos = toSignal(this.listaItensFacade.hasError$, { initialValue: false });
  /**
   * This page doesn't request further pages of items itself; it only tells the view that there are
   * more.
   */
  protected readonly haMaisItens = toSignal(this.listaItensFacade.pagina$.pipe(map(temMais)), { initialValue: false });
  protected readonly participantes = toSignal(this.listaParticipantesFacade.participantesDaLista$, {
    initialValue: [],
  });

  /**
   * The subscription belongs in the constructor: `takeUntilDestroyed` without an argument works
   * only in an injection context.
   */
  constructor() {
    // A product was added to this list, maybe on another page: load the list again.
    this.listaItensFacade.itemAdicionado$
      .pipe(
        filter(({ mudanca }) => mudanca.listaId === this.listaId),
        whileInFront(),
        takeUntilDestroyed(),
      )
      .subscribe(() => this.carregar());
  }

  /**
   * Called by Ionic each time the page is about to be shown, so changes made on the page with the
   * products are picked up on the way back.
   */
  ionViewWillEnter(): void {
    if (this.listaId) this.carregar();
  }

  /**
   * Also serves as the retry: all three requests are repeated, whichever of them failed.
   */
  protected carregar(): void {
    this.listaFacade.getLista(this.listaId);
    // Without a department this asks for the items of all departments, even if the page with the
    // products last showed a single one.
    this.listaItensFacade.getItensMinhaLista(this.listaId);
    this.listaParticipantesFacade.getParticipatesMinhaLista(this.listaId);
  }

  protected editarLista(lista: Lista): void {
    this.listaFacade.editarLista(lista);
  }

  protected compartilharLista(slug: string): void {
    // The link consists of the `site_url` of the current `filial`, a fixed path and the list's
    // `slug`. Nothing here depends on the outcome, so the promise isn't awaited.
    void this.shareService.shareLink({
      title: '',
      text: 'Olá, gostaria de compartilhar minha lista com você. Acesse o link para mais detalhes',
      url: `${this.filial()?.site_url ?? ''}/compartilhar-lista/${slug}`,
      dialogTitle: 'Compartilhar com:',
    });
  }

  protected comprarListaClick(listaId: number): void {
    // If there is an unpaid purchase, `temCompraEmProcesso` also opens a dialog about it.
    if (this.compraEmProcessoService.temCompraEmProcesso) return;
    // Reached only if no purchase is in process, so the cart stays untouched while one is.
    this.listaItensFacade.addItensListaCarrinho(listaId);
  }

  /**
   * The check keeps a route without a valid id from leading to an address with 0 or NaN in it.
   */
  protected verProdutos(): void {
    if (this.listaId) void this.router.navigateByUrl(`/minhas-listas/detalhes/${this.listaId}/itens`);
  }

  protected deleteListClick(lista: Lista): void {
    // Passes on a copy whose name comes from the pipe, leaving the selected list unchanged. The
    // pipe is created by hand in an event handler, outside any injection context, so its
    // constructor and fields can't use `inject`.
    this.listaFacade.excluirLista({ ...lista, nome: new NomeDaListaPipe().transform(lista) });
  }
}
