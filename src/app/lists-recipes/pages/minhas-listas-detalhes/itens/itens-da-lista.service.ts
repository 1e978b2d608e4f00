import { computed, inject, Injectable, signal } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { ActivatedRoute } from '@angular/router';
import { mapValues, omit } from 'es-toolkit';
import { filter, skip } from 'rxjs';
import { type ProdutoAlterado } from '@app/catalogue/presentation/card-produto/produto-alterado';
import { type MercadoriaCarrinho } from '@app/core/models/item-carrinho';
import { ListaItensFacade } from '@app/state/catalogue-customer/lista-itens/lista-itens.facade';

/** What the customer wants of a product, while the server hasn't confirmed it. */
interface Desejo {
  quantidade: number;
  /** What the list held before. */
  antes: number;
  /** How many answers are still to come. */
  faltam: number;
  answered?: (() => void) | undefined;
}

/** The products of the list in the address: loaded, and changed, by one page. Provided by that page. */
@Injectable()
export class ItensDaListaService {
  private readonly facade = inject(ListaItensFacade);

  /** As the address has it: so it goes along with a quantity. */
  readonly idNoEndereco = inject(ActivatedRoute).snapshot.paramMap.get('id') ?? '';
  readonly id = Number(this.idNoEndereco);
  /** 0 for all. */
  readonly departamentoId = signal(0);

  private readonly dona = toSignal(this.facade.listaId$);
  private readonly todos = toSignal(this.facade.itensDaLista$, { initialValue: [] });
  private readonly naLista = toSignal(this.facade.itensDaListaTipoCarrinho$);
  private readonly pagina = toSignal(this.facade.pagina$);
  private readonly erro = toSignal(this.facade.error$);
  private readonly itensFalharam = toSignal(this.facade.itensFalharam$, { initialValue: false });

  /** Pages of other lists share the same state. */
  private readonly isDesta = computed(() => this.dona() === this.id);
  private readonly temMais = computed(() => {
    const pagina = this.pagina();
    return pagina !== undefined && pagina.page < pagina.total_pages;
  });
  /** What the state holds is what was asked for last, if not its newest form. */
  private readonly isValida = signal(this.isDesta() && this.pagina() !== undefined);
  private readonly isNova = signal(false);
  /** A product was taken out: the pages to come begin one later than the server's. */
  private isDeslocada = false;
  private readonly desejos = signal<Record<number, Desejo>>({});

  readonly itens = computed(() => (this.isDesta() && this.isValida() ? this.todos() : []));
  private readonly isPedida = signal(true); // as soon as the page enters
  /** The customer waits for it; what stands there already is brought up to date unseen. */
  readonly carregando = computed(() => this.isPedida() && (this.isNova() || !this.itens().length));
  readonly falhou = computed(() => !this.isPedida() && (!this.isNova() || this.itensFalharam()));
  /** With nothing to come either. */
  readonly isVazia = computed(() => this.isCompleta() && !this.todos().length);
  readonly isCompleta = computed(() => this.isDesta() && this.isNova() && !this.temMais());
  /** Changes with each page that can be followed by another. */
  readonly incompleta = computed(() =>
    this.isDesta() && this.isNova() && this.temMais() && !this.erro() ? this.pagina() : undefined,
  );
  /** Some of it is missing, and nothing more is on its way. */
  readonly parou = computed(() => !this.isPedida() && !this.isCompleta() && !this.incompleta());

  /**
   * For the cards, in the form of the cart's. While a later wish is on its way, the answer to an earlier one would take
   * it back on the card, and the next press would count from there.
   */
  readonly quantidades = computed((): Record<number, MercadoriaCarrinho> => {
    const quantidades = {
      ...mapValues(this.naLista() ?? {}, ({ quantidade }) => quantidade),
      ...mapValues(this.desejos(), ({ antes }) => antes),
    };
    return mapValues(quantidades, (quantidade, id) => ({ item_id: Number(id), quantidade, observacao: '' }));
  });

  constructor() {
    this.facade.pagina$.pipe(skip(1), takeUntilDestroyed()).subscribe(() => {
      this.isValida.set(true);
      this.isNova.set(true);
    });
    this.facade.loaded$.pipe(skip(1), filter(Boolean), takeUntilDestroyed()).subscribe(() => this.isPedida.set(false));
    this.facade.itemFalhou$
      .pipe(
        filter(({ listaId }) => Number(listaId) === this.id),
        takeUntilDestroyed(),
      )
      .subscribe(({ produto_id }) => this.confirmar(produto_id));
    this.facade.itemAdicionado$
      .pipe(
        filter(({ listaId }) => Number(listaId) === this.id),
        takeUntilDestroyed(),
      )
      .subscribe(({ produto: { produto_id, quantidade } }) => {
        this.confirmar(produto_id, quantidade);
        if (!quantidade && this.temMais()) this.isDeslocada = true;
      });
  }

  /** From the first page on. */
  carregar(departamentoId = 0): void {
    if (!this.id) return;
    this.isValida.update((isValida) => isValida && this.isDesta() && departamentoId === this.departamentoId());
    this.departamentoId.set(departamentoId);
    this.isNova.set(false);
    this.isDeslocada = false;
    this.isPedida.set(true);
    this.facade.getItensMinhaLista(this.id, departamentoId || undefined);
  }

  /** With the next page, or with what failed. */
  continuar(): void {
    if (this.isPedida()) return;
    if (this.falhou() || !this.isDesta() || this.isDeslocada) {
      this.carregar(this.departamentoId());
    } else if (this.temMais()) {
      this.isPedida.set(true);
      this.facade.nextPage(this.id, this.departamentoId() || undefined);
    }
  }

  /** The page is shown again. Others may have loaded something else meanwhile. */
  retomar(): void {
    if (!this.isNova() || !this.isDesta()) this.carregar(this.departamentoId());
  }

  quantidadeDe(produtoId: number | undefined): number {
    return this.naLista()?.[produtoId ?? 0]?.quantidade ?? 0;
  }

  /** More than `conhecida` is worth a message. */
  alterar({ quantity, produto, answered }: ProdutoAlterado, conhecida: number): void {
    const produtoId = produto?.produto_id ?? 0;
    const { antes = this.quantidadeDe(produtoId), faltam = 0 } = this.desejos()[produtoId] ?? {};
    const desejo = { quantidade: quantity, antes, faltam: faltam + 1, answered };
    this.desejos.update((desejos) => ({ ...desejos, [produtoId]: desejo }));
    this.facade.editItemLista(produtoId, quantity, this.idNoEndereco, quantity > conhecida);
  }

  /** Without a quantity after a failure: the card shows what the list holds, unless more was asked for since. */
  private confirmar(produtoId: number, quantidade?: number): void {
    const desejo = this.desejos()[produtoId];
    if (!desejo) return;
    const faltam = quantidade === desejo.quantidade ? 0 : desejo.faltam - 1;
    this.desejos.update((desejos) =>
      faltam ? { ...desejos, [produtoId]: { ...desejo, faltam } } : omit(desejos, [produtoId]),
    );
    if (!faltam) desejo.answered?.();
  }
}
