import { Component, computed, DestroyRef, inject } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { ActivatedRoute, Router } from '@angular/router';
import { filter, take } from 'rxjs';
import { ShareService } from '@app/core/device/share.service';
import { whileInFront } from '@app/core/device/while-in-front';
import { type Lista } from '@app/core/models/lista';
import { MinhaListaDetalhesComponent } from '@app/lists-recipes/pages/minhas-listas-detalhes/minha-lista-detalhes.component';
import { CompraEmProcessoService } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.service';
import { SubstituirProdutoService } from '@app/state/cart-checkout/substituir-produtos/substituir-produto.service';
import { FilialFacade } from '@app/state/catalogue-customer/filial/filial.facade';
import { ListaItensFacade } from '@app/state/catalogue-customer/lista-itens/lista-itens.facade';
import { ListaParticipantesFacade } from '@app/state/catalogue-customer/lista-participantes/lista-participantes.facade';
import { ListaFacade } from '@app/state/catalogue-customer/lista/lista.facade';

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
      [itensFalharam]="itensFalharam()"
      [falhou]="falhou()"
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
  private readonly destroyRef = inject(DestroyRef);
  private readonly listaFacade = inject(ListaFacade);
  private readonly listaItensFacade = inject(ListaItensFacade);
  private readonly listaParticipantesFacade = inject(ListaParticipantesFacade);
  private readonly compraEmProcessoService = inject(CompraEmProcessoService);
  private readonly substituirProdutoService = inject(SubstituirProdutoService);
  private readonly shareService = inject(ShareService);
  private readonly filial = toSignal(inject(FilialFacade).filial$);

  private readonly listaId = Number(inject(ActivatedRoute).snapshot.paramMap.get('id'));
  private readonly selecionada = toSignal(this.listaFacade.listaSelecionada$, { initialValue: null });
  private readonly comErro = toSignal(this.listaFacade.hasError$, { initialValue: false });
  private readonly sumiu = toSignal(this.listaFacade.listaSumiu$, { initialValue: false });
  protected readonly falhou = computed(() => this.comErro() || this.sumiu());
  private readonly listaDosItens = toSignal(this.listaItensFacade.listaId$);
  private jaAberta = false;

  /** Another page may have selected another one. */
  protected readonly lista = computed(() => {
    const lista = this.selecionada();
    return lista?.lista_id === this.listaId ? lista : null;
  });
  /** Also while it is being deleted. */
  protected readonly aguardaLista = computed(() => this.listaId > 0 && !this.lista());
  protected readonly itens = toSignal(this.listaItensFacade.itensDaLista$, { initialValue: [] });
  private readonly respondeu = toSignal(this.listaItensFacade.loaded$);
  protected readonly aguardaItens = computed(() => this.listaId > 0 && !this.respondeu() && !this.itens().length);
  protected readonly itensFalharam = toSignal(this.listaItensFacade.itensFalharam$, { initialValue: false });
  private readonly pagina = toSignal(this.listaItensFacade.pagina$);
  protected readonly haMaisItens = computed(() => {
    const { page, total_pages } = this.pagina() ?? { page: 1, total_pages: 1 };
    return page < total_pages;
  });
  protected readonly participantes = toSignal(this.listaParticipantesFacade.participantesDaLista$, {
    initialValue: [],
  });

  constructor() {
    // The answer to a press on the page above, which the customer has left.
    this.listaItensFacade.itemAdicionado$
      .pipe(
        filter(({ listaId }) => Number(listaId) === this.listaId),
        whileInFront(),
        takeUntilDestroyed(),
      )
      .subscribe(() => {
        this.listaItensFacade.getItensMinhaLista(this.listaId);
        this.listaFacade.getListas();
      });
    // What the next page shows may have been asked for before this one ends.
    this.destroyRef.onDestroy(() => {
      const [, , , listaAberta] = this.router.url.split(/[/?]/);
      if (listaAberta === String(this.listaId)) return;
      if (this.lista()) this.listaFacade.limparListaSelecionada();
      if (this.listaDosItens() === this.listaId) this.listaItensFacade.resetItensMinhaLista();
    });
  }

  ionViewWillEnter(): void {
    if (!this.listaId) return;
    this.carregar();
    // The held list still has the counts from before its products were changed; one that is gone has none.
    if (this.jaAberta && this.lista()) this.listaFacade.getListas();
    this.jaAberta = true;
  }

  protected carregar(): void {
    this.listaFacade.getLista(this.listaId);
    this.listaItensFacade.getItensMinhaLista(this.listaId);
    this.listaParticipantesFacade.getParticipatesMinhaLista(this.listaId);
  }

  protected editarLista(lista: Lista): void {
    this.listaFacade.editarLista(lista);
  }

  protected compartilharLista(slug: string): void {
    void this.shareService.shareLink({
      title: '',
      text: 'Olá, gostaria de compartilhar minha lista com você. Acesse o link para mais detalhes',
      url: `${this.filial()?.site_url ?? ''}/compartilhar-lista/${slug}`,
      dialogTitle: 'Compartilhar com:',
    });
  }

  protected comprarListaClick(listaId: number): void {
    // Asked first: with a purchase in process the answer has opened a dialog.
    if (this.compraEmProcessoService.temCompraEmProcesso) return;
    this.listaItensFacade.addItensListaCarrinho(listaId);
    this.verificaProdutosSubstituicao();
  }

  protected verProdutos(): void {
    if (this.listaId) void this.router.navigateByUrl(`/minhas-listas/detalhes/${this.listaId}/itens`);
  }

  protected deleteListClick(lista: Lista): void {
    this.listaFacade.excluirLista(lista);
  }

  /** Nothing else follows the end of a substitution here. */
  private verificaProdutosSubstituicao(): void {
    this.substituirProdutoService.finalizouSubstituirProduto$
      .pipe(take(2), filter(Boolean), takeUntilDestroyed(this.destroyRef))
      .subscribe(() => this.substituirProdutoService.limparFinalizarSubstituirProdutos());
  }
}
