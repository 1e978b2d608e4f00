import { computed, DestroyRef, ElementRef, inject, Injectable, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { filter } from 'rxjs';
import { comPadrao, isOrdem, marcarSomente } from '@app/catalogue/listagem/opcoes';
import { type Filtro, type FiltroOpcao } from '@app/core/models/filtro';
import { type FiltroOrigem } from '@app/core/models/tabelas/filtro-origem';
import { FiltroTipo } from '@app/core/models/tabelas/filtro-tipo';
import { FiltroFacade } from '@app/state/catalogue-customer/filtro/filtro.facade';

/**
 * Tells for each kind of listing (`FiltroOrigem`) which page's filters are in the state. Several pages of a kind may be
 * open, but the state holds the filters of only one.
 */
@Injectable({ providedIn: 'root' })
class PaginasNoEstado {
  readonly porOrigem = new Map<FiltroOrigem, FiltrosDaPagina>();
}

interface Configuracao {
  origem: FiltroOrigem;
  ordenacao: Filtro;
  /** Returns the page's own filter groups, which come before the groups from the server. */
  locais?: () => Filtro[];
  /** Chooses and adapts the server's filter groups for the page. */
  receber?: (filtros: Filtro[]) => Filtro[];
  /**
   * Requests the filter groups from the server. Called when the page opens, and when the customer returns from another
   * listing of the same kind, where the store (`cd`) may have been changed.
   */
  pedir: () => void;
}

/** Holds the filters and the sort order of one listing page. The page lists this service in its `providers`. */
@Injectable()
export class FiltrosDaPagina {
  private readonly facade = inject(FiltroFacade);
  private readonly paginasNoEstado = inject(PaginasNoEstado).porOrigem;
  private readonly pagina = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly destroyRef = inject(DestroyRef);

  /** The chosen filters and the sort order, as the query string of the request for the products. */
  readonly query = signal('');
  /** The filter groups from the server, after `receber` has adapted them. */
  readonly oferecidos = signal<Filtro[]>([]);
  private readonly configuracao = signal<Configuracao | null>(null);

  /** All filter groups, with the sort order as the last group. The options that `query` contains are checked. */
  readonly grupos = computed(() => {
    const { locais, ordenacao } = this.configuracao() ?? {};
    const proprios = locais?.() ?? [];
    const doServidor = this.oferecidos().filter((grupo) => !isOrdem(grupo) && !proprios.some(mesmoNome(grupo)));
    const todos = [...proprios, ...doServidor, ...(ordenacao ? [ordenacao] : [])];
    return this.facade.marcarOpcoes(todos.map(comPadrao), this.query());
  });
  readonly ordenacao = computed(() => this.grupos().find(isOrdem)?.options ?? []);

  /**
   * The filter groups that this page itself last put into the state. They aren't a new choice of the customer, so the
   * page must not apply them again.
   */
  private guardados?: Filtro[];

  /** Must be called once, in the page's constructor. */
  iniciar(configuracao: Configuracao): void {
    const { origem, receber } = configuracao;
    this.configuracao.set(configuracao);
    const seForDestaPagina = <Value>() => filter<Value>(() => this.paginasNoEstado.get(origem) === this);
    this.facade
      .recebidos$(origem)
      .pipe(seForDestaPagina(), takeUntilDestroyed(this.destroyRef))
      .subscribe((filtros) => {
        this.oferecidos.set(receber?.(filtros) ?? filtros);
        this.guardar();
      });
    this.facade
      .aplicados$(origem)
      .pipe(
        seForDestaPagina(),
        filter((filtros) => filtros !== this.guardados),
        takeUntilDestroyed(this.destroyRef),
      )
      .subscribe((filtros) => this.aplicar(filtros));

    const assumir = () => this.assumir(configuracao);
    this.pagina.addEventListener('ionViewWillEnter', assumir);
    assumir();
    this.destroyRef.onDestroy(() => this.paginasNoEstado.get(origem) === this && this.paginasNoEstado.delete(origem));
  }

  /** Applies these filters to the listing. Keeps the current sort order if `filtros` contains none. */
  aplicar(filtros: Filtro[]): void {
    const ordem = filtros.some(isOrdem) ? [] : this.grupos().filter(isOrdem);
    this.query.set(this.facade.getQueryParams([...filtros, ...ordem]));
  }

  /** Checks or unchecks this option, and unchecks all others of its group. */
  escolher({ value, checked }: FiltroOpcao): void {
    const isOrdenacao = this.ordenacao().some((opcao) => opcao.value === value);
    const escolhido = this.grupos().find(isOrdenacao ? isOrdem : ({ type }) => type === FiltroTipo.EXTERNAL);
    this.aplicar(
      this.grupos().map((grupo) => (grupo === escolhido ? marcarSomente(grupo, checked ? value : null) : grupo)),
    );
  }

  /** Checks the pressed quick filter. A second press doesn't uncheck it. */
  marcar(opcao: FiltroOpcao): void {
    this.escolher({ ...opcao, checked: true });
  }

  abrir(): void {
    const origem = this.configuracao()?.origem;
    if (!origem) return;
    this.guardar();
    this.facade.abrirFiltro(origem);
  }

  guardar(): void {
    const origem = this.configuracao()?.origem;
    if (!origem) return;
    this.guardados = this.grupos();
    this.facade.aplicarFiltro(this.guardados, origem);
  }

  /**
   * Puts this page's filters into the state and requests new filter groups, unless the state already has this page's
   * filters.
   */
  private assumir({ origem, pedir }: Configuracao): void {
    if (this.paginasNoEstado.get(origem) === this) return;
    this.paginasNoEstado.set(origem, this);
    this.guardar();
    pedir();
  }
}

const mesmoNome =
  ({ name }: Filtro) =>
  (outro: Filtro) =>
    outro.name === name;
