import { computed, inject, Injectable, signal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { ActivatedRoute } from '@angular/router';
import { filter, take } from 'rxjs';
import { type ProdutoAlterado } from '@app/catalogue/presentation/card-produto/produto-alterado';
import { ListaItensFacade } from '@app/state/catalogue-customer/lista-itens/lista-itens.facade';
import { temMais } from '@app/state/catalogue-customer/produtos/tem-mais';

/** Loads and changes the products of one shopping list. Each page provides its own instance of this service. */
@Injectable()
export class ItensDaListaService {
  private readonly facade = inject(ListaItensFacade);

  readonly id = Number(inject(ActivatedRoute).snapshot.paramMap.get('id'));
  /** The department whose products are shown; 0 for all departments. */
  readonly departamentoId = signal(0);

  readonly itens = toSignal(this.facade.itensDaLista$, { initialValue: [] });
  /** The quantities on the list by `produto_id`, for the product cards. */
  readonly quantidades = toSignal(this.facade.itensDaListaTipoCarrinho$, { initialValue: {} });
  readonly pagina = toSignal(this.facade.pagina$);
  readonly naoLidos = toSignal(this.facade.hasError$, { initialValue: false });
  private readonly loaded = toSignal(this.facade.loaded$, { initialValue: false });
  private readonly pedido = toSignal(this.facade.pedido$, { initialValue: null });

  private readonly temMais = computed(() => temMais(this.pagina()));
  readonly isCompleta = computed(() => this.loaded() && !this.naoLidos() && !this.temMais());
  /** Whether to show placeholders. False while products that are already on the screen are loaded again. */
  readonly carregando = computed(() => !this.loaded() && (this.temMais() || !this.itens().length));

  /**
   * Loads the products, unless the state already has them. Must be called whenever the page is shown: another page may
   * have loaded another list or department.
   */
  abrir(): void {
    const { listaId, departamentoId = 0 } = this.pedido() ?? {};
    const isAberta = listaId === this.id && departamentoId === this.departamentoId();
    if (this.id && (!isAberta || this.naoLidos())) this.carregar(this.departamentoId());
  }

  carregar(departamentoId: number): void {
    this.departamentoId.set(departamentoId);
    this.facade.getItensMinhaLista(this.id, departamentoId || undefined);
  }

  /** Loads the next page of products. If the last request has failed, repeats that request. */
  continuar(): void {
    if (this.pagina()) this.facade.nextPage(this.id, this.departamentoId() || undefined);
    else if (this.naoLidos()) this.carregar(this.departamentoId());
  }

  alterar({ quantity, produto, event, answered }: ProdutoAlterado): void {
    this.facade.editItemLista(produto?.produto_id ?? 0, quantity, this.id, event.type !== 'decrementClick');
    this.facade.tudoRespondido$.pipe(filter(Boolean), take(1)).subscribe(() => answered?.());
  }
}
