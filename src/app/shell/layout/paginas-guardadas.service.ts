import { PlatformNavigation } from '@angular/common';
import { type ChangeDetectorRef, inject, Injectable } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { type ActivatedRoute, NavigationEnd, NavigationSkipped, NavigationStart, Router } from '@angular/router';
import { type IonRouterOutlet } from '@ionic/angular';
import { rolagemDe, voltarARolagem } from '@app/shell/layout/voltar-a-rolagem';

interface Pagina {
  url: string;
  element: HTMLElement;
  ref: { changeDetectorRef: ChangeDetectorRef };
}

/** The part of the outlet that keeps the pages; it isn't public. */
interface Pilha {
  views: Pagina[];
  activeView?: Pagina;
  getExistingView(route: ActivatedRoute): Pagina | undefined;
  insertView(pagina: Pagina, direction: string): Pagina[];
}

const isPilha = (pilha?: Partial<Pilha>): pilha is Pilha =>
  Array.isArray(pilha?.views) && Boolean(pilha.getExistingView && pilha.insertView);

/** Each link to the search opens a new page: the former one lies beneath pages that the customer comes back to. */
const SEMPRE_NOVA = '/busca';

/** Pages to look around in: they stay as they were left, as long as the history leads there. Steps of a task don't. */
const VITRINES =
  /^\/(minhas-listas$|(busca|colecoes|departamentos|destaques|mais-vendidos|oferta|ofertas|ofertas-detalhes|produto|receitas|tag|vitrines)(\/|$))/;
const MAXIMO = 10;

/**
 * "Back" and "forward" lead to the pages as they were left. The outlet alone keeps only those beneath the open page, and
 * none when a tab is pressed.
 */
@Injectable({ providedIn: 'root' })
export class PaginasGuardadasService {
  private readonly router = inject(Router);
  /** Undefined in some browsers: there the outlet alone decides which pages it keeps. */
  private readonly navigation = inject<PlatformNavigation | undefined>(PlatformNavigation);
  /**
   * The key of the history's entry to which each navigation led, by the navigation's id and address. Not the entry's index:
   * the browser keeps 50 entries, and from then on each step moves them all.
   */
  private readonly lugares = new Map<string, string>();
  /** The entry of the page that is open, or about to open. */
  private lugar = '';
  /** The page at each entry, by the entry's key. */
  private readonly paginas = new Map<string, Pagina>();
  /** The scroll position of the page at each entry, by the entry's key. */
  private readonly rolagens = new Map<string, number>();
  private pilha?: Pilha;

  constructor() {
    this.router.events.pipe(takeUntilDestroyed()).subscribe((event) => {
      if (event instanceof NavigationStart && this.pilha?.activeView) {
        this.rolagens.set(this.lugar, rolagemDe(this.pilha.activeView.element)?.scrollTop ?? 0);
      }
      // Don't ask the browser for its present entry: after two quick steps back it is one step ahead of the router.
      if (event instanceof NavigationStart && event.navigationTrigger === 'popstate') {
        this.lugar = this.lugares.get(`${event.restoredState?.navigationId} ${event.url}`) ?? this.lugarDoNavegador();
      }
      // A guard has kept the customer on the page, and the router has led the browser back to it.
      if (event instanceof NavigationSkipped) this.lugar = this.lugarDoNavegador();
      if (event instanceof NavigationEnd) {
        if (!this.isHistorico()) this.avancar();
        this.lugares.set(`${event.id} ${event.urlAfterRedirects}`, this.lugar);
        // The same page may have got another address, as with the next page of a listing.
        const aberta = this.pilha?.activeView;
        if (aberta) this.paginas.set(this.lugar, aberta);
      }
    });
  }

  guardar(outlet: IonRouterOutlet): void {
    const pilha = (outlet as unknown as { stackCtrl?: Partial<Pilha> }).stackCtrl;
    if (!this.navigation || !isPilha(pilha)) return;
    const insertView = pilha.insertView.bind(pilha);
    this.pilha = pilha;
    this.paginas.clear();
    // The first page may be there already.
    if (pilha.activeView) this.paginas.set(this.lugarDoNavegador(), pilha.activeView);
    /** Pages kept only for "back" and "forward": a link to the same address opens a new page. */
    let lembradas: Pagina[] = [];
    /** The pages before the outlet takes the open one away. */
    let antes: Pagina[] = [];

    pilha.getExistingView = (route) => {
      antes = [...pilha.views];
      const url = this.router.serializeUrl(this.router.createUrlTree(['.'], { relativeTo: route }));
      const mesmas = antes.filter((guardada) => guardada.url === url);
      const atual = mesmas.find((guardada) => guardada === pilha.activeView);
      const doLugar = mesmas.find((guardada) => guardada === this.paginas.get(this.lugar));
      const outra = url === SEMPRE_NOVA ? undefined : mesmas.findLast((guardada) => !lembradas.includes(guardada));
      const pagina = this.isHistorico() ? (doLugar ?? atual ?? outra) : (atual ?? outra);
      pagina?.ref.changeDetectorRef.reattach();
      return pagina;
    };
    pilha.insertView = (pagina, direction) => {
      const isHistorico = this.isHistorico();
      if (!isHistorico) this.avancar();
      const lugares = this.lugaresDoNavegador();
      const abaixo = new Set(
        lugares.slice(0, Math.max(lugares.indexOf(this.lugar), 0)).map((lugar) => this.paginas.get(lugar)),
      );
      this.paginas.set(this.lugar, pagina);

      const doOutlet = insertView(pagina, direction).filter((guardada) => !lembradas.includes(guardada));
      const ficam = isHistorico && direction !== 'root' ? antes.filter((guardada) => abaixo.has(guardada)) : doOutlet;
      const vivas = [...ficam.filter((guardada) => guardada !== pagina), pagina];
      const noHistorico = new Set(this.paginas.values());
      lembradas = antes
        .filter((guardada) => !vivas.includes(guardada) && noHistorico.has(guardada) && VITRINES.test(guardada.url))
        .filter(({ url }) => url === SEMPRE_NOVA || url !== pagina.url)
        .slice(-MAXIMO);
      pilha.views = [...lembradas, ...vivas];
      const rolagem = this.rolagens.get(this.lugar);
      if (isHistorico && rolagem && !antes.includes(pagina)) voltarARolagem(pagina.element, rolagem);
      for (const [lugar, guardada] of this.paginas) if (!pilha.views.includes(guardada)) this.paginas.delete(lugar);
      return [...pilha.views];
    };
  }

  /** After a step forward: the browser has dropped the entries that were ahead. */
  private avancar(): void {
    this.lugar = this.lugarDoNavegador();
    this.paginas.delete(this.lugar);
    const lugares = this.lugaresDoNavegador();
    for (const lugar of this.paginas.keys()) if (!lugares.includes(lugar)) this.paginas.delete(lugar);
  }

  private isHistorico(): boolean {
    return this.router.currentNavigation()?.trigger === 'popstate';
  }

  private lugarDoNavegador(): string {
    return this.navigation?.currentEntry?.key ?? '';
  }

  private lugaresDoNavegador(): string[] {
    return this.navigation?.entries().map(({ key }) => key) ?? [];
  }
}
