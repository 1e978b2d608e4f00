import { computed, DestroyRef, ElementRef, inject, Injectable, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { filter } from 'rxjs';
import { comPadrao, isOrdem, marcarSomente } from '@app/catalogue/listagem/opcoes';
import { type Filtro, type FiltroOpcao } from '@app/core/models/filtro';
import { type FiltroOrigem } from '@app/core/models/tabelas/filtro-origem';
import { FiltroTipo } from '@app/core/models/tabelas/filtro-tipo';
import { FiltroFacade } from '@app/state/catalogue-customer/filtro/filtro.facade';

/** Which page has the shared filter state: it has room for one listing of a kind. */
@Injectable({ providedIn: 'root' })
class VezDosFiltros {
  readonly de = new Map<FiltroOrigem, FiltrosDaPagina>();
}

interface Configuracao {
  origem: FiltroOrigem;
  ordenacao: Filtro;
  /** Groups that the page adds in front of the server's. */
  locais?: () => Filtro[];
  /** What the page takes of the server's groups; all if absent. */
  receber?: (filtros: Filtro[]) => Filtro[];
  /** Asks for the server's groups, so that another centre repeats this page's request and not another's. */
  pedir: () => void;
}

/** What narrows and orders one page's products. Provided by the page. */
@Injectable()
export class FiltrosDaPagina {
  private readonly facade = inject(FiltroFacade);
  private readonly vez = inject(VezDosFiltros);
  private readonly pagina = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly destroyRef = inject(DestroyRef);

  /** What the products are asked for with. Only the customer changes it, or the address. */
  readonly query = signal('');
  /** By the server. */
  readonly oferecidos = signal<Filtro[]>([]);
  private readonly configuracao = signal<Configuracao | null>(null);

  /** All groups, the order last, checked as the query has them. */
  readonly grupos = computed(() => {
    const { locais, ordenacao } = this.configuracao() ?? {};
    const proprios = locais?.() ?? [];
    const doServidor = this.oferecidos().filter((grupo) => !isOrdem(grupo) && !proprios.some(mesmoNome(grupo)));
    const todos = [...proprios, ...doServidor, ...(ordenacao ? [ordenacao] : [])];
    return this.facade.marcarOpcoes(todos.map(comPadrao), this.query());
  });
  readonly ordenacao = computed(() => this.grupos().find(isOrdem)?.options ?? []);

  /** Written there by this page itself: no choice of the customer. */
  private guardados?: Filtro[];

  /** Once, in the page's constructor. */
  iniciar(configuracao: Configuracao): void {
    const { origem, receber } = configuracao;
    this.configuracao.set(configuracao);
    const naVez = <Value>() => filter<Value>(() => this.vez.de.get(origem) === this);
    this.facade
      .recebidos$(origem)
      .pipe(naVez(), takeUntilDestroyed(this.destroyRef))
      .subscribe((filtros) => {
        this.oferecidos.set(receber?.(filtros) ?? filtros);
        this.guardar();
      });
    this.facade
      .aplicados$(origem)
      .pipe(
        naVez(),
        filter((filtros) => filtros !== this.guardados),
        takeUntilDestroyed(this.destroyRef),
      )
      .subscribe((filtros) => this.aplicar(filtros));

    const assumir = () => this.assumir(configuracao);
    this.pagina.addEventListener('ionViewWillEnter', assumir);
    assumir();
    this.destroyRef.onDestroy(() => this.vez.de.get(origem) === this && this.vez.de.delete(origem));
  }

  /** The customer's choice. A list without an order keeps the one there is. */
  aplicar(filtros: Filtro[]): void {
    const ordem = filtros.some(isOrdem) ? [] : this.grupos().filter(isOrdem);
    this.query.set(this.facade.getQueryParams([...filtros, ...ordem]));
  }

  /** An order, or an option of the quick filter; unchecked it leaves its group without a choice. */
  escolher({ value, checked }: FiltroOpcao): void {
    const isOrdenacao = this.ordenacao().some((opcao) => opcao.value === value);
    const escolhido = this.grupos().find(isOrdenacao ? isOrdem : ({ type }) => type === FiltroTipo.EXTERNAL);
    this.aplicar(
      this.grupos().map((grupo) => (grupo === escolhido ? marcarSomente(grupo, checked ? value : null) : grupo)),
    );
  }

  /** Opens the filter page on the groups as they are shown. */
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

  /** When the page opens, and whenever it is shown again. */
  private assumir({ origem, pedir }: Configuracao): void {
    if (this.vez.de.get(origem) === this) return;
    this.vez.de.set(origem, this);
    this.guardar();
    pedir();
  }
}

const mesmoNome =
  ({ name }: Filtro) =>
  (outro: Filtro) =>
    outro.name === name;
