import { type ChangeDetectorRef, inject, Injectable } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { type ActivatedRoute, NavigationEnd, NavigationSkipped, NavigationStart, Router } from '@angular/router';
import { type IonRouterOutlet } from '@ionic/angular';
import { BrowserHistory } from '@app/core/navigation/browser-history';
import { GoBackService } from '@app/core/navigation/go-back.service';
import { paginasQueFicam, SEMPRE_NOVA } from '@app/shell/layout/paginas-que-ficam';
import { rolagemDe, voltarARolagem } from '@app/shell/layout/voltar-a-rolagem';

interface Pagina {
  url: string;
  element: HTMLElement;
  ref: { changeDetectorRef: ChangeDetectorRef };
}

/**
 * The part of Ionic's outlet that keeps the pages. It is private: an update of Ionic may change it. This service would
 * then do nothing, and the tests in `e2e/back-and-forward.spec.ts` would fail.
 */
interface Pilha {
  views: Pagina[];
  activeView?: Pagina;
  getExistingView(route: ActivatedRoute): Pagina | undefined;
  insertView(pagina: Pagina, direction: string): Pagina[];
}

const isPilha = (pilha?: Partial<Pilha>): pilha is Pilha =>
  Array.isArray(pilha?.views) && Boolean(pilha.getExistingView && pilha.insertView);

/**
 * Makes "back" and "forward" show pages as the customer left them. Without this service, Ionic's outlet would keep only
 * the pages beneath the open page, and no page at all when the customer presses a tab.
 */
@Injectable({ providedIn: 'root' })
export class PaginasGuardadasService {
  private readonly router = inject(Router);
  private readonly browserHistory = inject(BrowserHistory);
  private readonly goBackService = inject(GoBackService);
  /**
   * Tells which entry of the browser's history each navigation has opened. Maps the navigation's id and URL to the
   * entry's key. Don't use the entry's index instead: the browser keeps only 50 entries, and all indexes change when it
   * drops the oldest entry.
   */
  private readonly lugares = new Map<string, string>();
  /** The key of the history entry of the page that is open, or about to open. */
  private lugar = '';
  /** The page at each history entry, by the entry's key. */
  private readonly paginas = new Map<string, Pagina>();
  private readonly rolagens = new Map<string, number>();
  private pilha?: Pilha;

  constructor() {
    this.router.events.pipe(takeUntilDestroyed()).subscribe((event) => {
      if (event instanceof NavigationStart && this.pilha?.activeView) {
        this.rolagens.set(this.lugar, rolagemDe(this.pilha.activeView.element)?.scrollTop ?? 0);
      }
      // Find the history entry by the event, not by the browser's current entry: after two quick steps back, the
      // browser is one step ahead of the router.
      if (event instanceof NavigationStart && this.goBackService.isHistoryStep) {
        this.lugar = this.lugares.get(`${event.restoredState?.navigationId} ${event.url}`) ?? this.lugarDoNavegador();
      }
      // A guard has refused a step back, and the router has returned to the history entry of the open page.
      if (event instanceof NavigationSkipped) this.lugar = this.lugarDoNavegador();
      if (event instanceof NavigationEnd) {
        if (!this.goBackService.isHistoryStep) this.avancar();
        this.lugares.set(`${event.id} ${event.urlAfterRedirects}`, this.lugar);
        // Remember the open page here, too: the outlet doesn't call `insertView` if only the page's URL changes, as
        // when a list shows its next page.
        const aberta = this.pilha?.activeView;
        if (aberta) this.paginas.set(this.lugar, aberta);
      }
    });
  }

  guardar(outlet: IonRouterOutlet): void {
    const pilha = (outlet as unknown as { stackCtrl?: Partial<Pilha> }).stackCtrl;
    if (!isPilha(pilha)) return;
    const insertView = pilha.insertView.bind(pilha);
    this.pilha = pilha;
    this.paginas.clear();
    // The first page may have opened before this method was called.
    if (pilha.activeView) this.paginas.set(this.lugarDoNavegador(), pilha.activeView);
    /** Pages that are kept only for "back" and "forward". A link to the URL of such a page opens a new page. */
    let lembradas: Pagina[] = [];
    /**
     * The outlet's pages before the navigation. `insertView` can't read them from `pilha.views`: with `replaceUrl`, the
     * outlet has already removed a page there.
     */
    let antes: Pagina[] = [];

    pilha.getExistingView = (route) => {
      antes = [...pilha.views];
      const url = this.router.serializeUrl(this.router.createUrlTree(['.'], { relativeTo: route }));
      const mesmas = antes.filter((guardada) => guardada.url === url);
      const atual = mesmas.find((guardada) => guardada === pilha.activeView);
      const doLugar = mesmas.find((guardada) => guardada === this.paginas.get(this.lugar));
      const outra = url === SEMPRE_NOVA ? undefined : mesmas.filter((guardada) => !lembradas.includes(guardada)).at(-1);
      const pagina = this.goBackService.isHistoryStep ? (doLugar ?? atual ?? outra) : (atual ?? outra);
      pagina?.ref.changeDetectorRef.reattach();
      return pagina;
    };
    pilha.insertView = (pagina, direction) => {
      const isHistorico = this.goBackService.isHistoryStep;
      if (!isHistorico) this.avancar();
      const lugares = this.lugaresDoNavegador();
      const anteriores = new Set(
        lugares.slice(0, Math.max(lugares.indexOf(this.lugar), 0)).map((lugar) => this.paginas.get(lugar)),
      );
      this.paginas.set(this.lugar, pagina);

      const doOutlet = insertView(pagina, direction).filter((guardada) => !lembradas.includes(guardada));
      const ficam = paginasQueFicam({
        aberta: pagina,
        abaixo: isHistorico && direction !== 'root' ? antes.filter((guardada) => anteriores.has(guardada)) : doOutlet,
        antes,
        noHistorico: new Set(this.paginas.values()),
      });
      lembradas = ficam.lembradas;
      pilha.views = [...lembradas, ...ficam.vivas];
      const rolagem = this.rolagens.get(this.lugar);
      if (isHistorico && rolagem && !antes.includes(pagina)) voltarARolagem(pagina.element, rolagem);
      for (const [lugar, guardada] of this.paginas) if (!pilha.views.includes(guardada)) this.paginas.delete(lugar);
      return [...pilha.views];
    };
  }

  /** After a navigation to a new page: forgets the pages whose history entries the browser has deleted. */
  private avancar(): void {
    this.lugar = this.lugarDoNavegador();
    this.paginas.delete(this.lugar);
    const lugares = this.lugaresDoNavegador();
    for (const lugar of this.paginas.keys()) if (!lugares.includes(lugar)) this.paginas.delete(lugar);
  }

  private lugarDoNavegador(): string {
    return this.browserHistory.currentEntry?.key ?? '';
  }

  private lugaresDoNavegador(): string[] {
    return this.browserHistory.entries().map(({ key }) => key);
  }
}
