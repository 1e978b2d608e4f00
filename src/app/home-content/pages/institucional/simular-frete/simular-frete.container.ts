import { Component, computed, inject, signal } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { catchError, defer, EMPTY, finalize, map, merge, Observable, of, Subject, switchMap } from 'rxjs';
import { isIncerta } from '@app/core/api/resposta-incerta';
import { type ApiError } from '@app/core/models/api';
import { type FretePorCep } from '@app/core/models/tipo-entrega';
import { whileInFront } from '@app/core/navigation/in-front';
import { DialogService } from '@app/core/overlays/dialog.service';
import {
  type FiltroEntrega,
  SEM_FILTRO,
  SimularFreteComponent,
} from '@app/home-content/pages/institucional/simular-frete/simular-frete.component';
import { TipoEntregaFacade } from '@app/state/cart-checkout/tipo-entregas/tipo-entrega.facade';
import { BannerFacade } from '@app/state/catalogue-customer/banner/banner.facade';
import { InstitucionalFacade } from '@app/state/catalogue-customer/institucional/institucional.facade';

/**
 * Fixed here because this screen's route has no `slug` parameter. It finds the page in the list
 * and also selects the banners.
 */
const SLUG = 'simulador-de-frete';

@Component({
  selector: 'qor-simular-frete-container',
  imports: [SimularFreteComponent],
  template: `
    <qor-simular-frete
      class="qor-page-content"
      [pagina]="pagina()"
      [carousel]="banners()"
      [naoLida]="naoLida()"
      [tiposEntregas]="tiposEntregas()"
      [hasFilters]="hasFilters()"
      [loading]="loading()"
      (tentarDeNovo)="institucionalFacade.getPaginasInstitucionais()"
      (confirm)="getFretesPorCep($event)"
      (btnLimpar)="limparTiposEntrega()"
      (btnFiltrarTiposEntrega)="filtrarTiposEntrega($event)"
    />
  `,
})
export class SimularFreteContainerComponent {
  protected readonly institucionalFacade = inject(InstitucionalFacade);
  private readonly tipoEntregaFacade = inject(TipoEntregaFacade);
  private readonly bannerFacade = inject(BannerFacade);
  private readonly dialogService = inject(DialogService);

  private readonly paginas = toSignal(this.institucionalFacade.paginas$, { initialValue: [] });
  protected readonly pagina = computed(() => this.paginas().find(({ slug }) => slug === SLUG));
  protected readonly naoLida = toSignal(this.institucionalFacade.hasError$, { initialValue: false });
  protected readonly banners = toSignal(this.bannerFacade.bannersInstitucionais$, { initialValue: null });
  protected readonly loading = signal(false);

  /**
   * The full answer for the last CEP. It stays unfiltered, so that taking a filter away brings
   * every price back.
   */
  private readonly todos = signal<FretePorCep[]>([]);
  private readonly filtro = signal(SEM_FILTRO);
  protected readonly hasFilters = computed(() => new Set(this.todos().map(isRetirada)).size > 1);
  protected readonly tiposEntregas = computed(() => {
    const { entrega, retirada } = this.filtro();
    // If the flags differ, `retirada` alone tells which kind is wanted: with `entrega` true and
    // `retirada` false, the entries for which `isRetirada` is false remain.
    return entrega === retirada ? this.todos() : this.todos().filter((tipo) => isRetirada(tipo) === retirada);
  });

  /** Emits the CEP for which delivery prices are requested next. Null cancels the current request. */
  private readonly ceps$ = new Subject<string | null>();

  constructor() {
    // Neither emits nor completes. It is an Observable only so that its body runs at each
    // subscription to the merged stream, not just once in the constructor.
    const abrir$ = new Observable<never>(() => {
      this.limparTiposEntrega();
      this.institucionalFacade.getPaginasInstitucionais();
      this.bannerFacade.getBannersInstitucionais(SLUG);
    });
    // `switchMap` drops the request in progress when another CEP or null arrives, so a slow answer
    // for the first CEP can't overwrite the prices of the second.
    const fretes$ = this.ceps$.pipe(switchMap((cep) => (cep === null ? EMPTY : this.calcular(cep))));
    // `merge` subscribes in order, so `fretes$` already listens when `abrir$` sends its null
    // through `limparTiposEntrega`. A `Subject` doesn't replay, so in the other order that null
    // would reach nobody.
    merge(fretes$, abrir$)
      .pipe(whileInFront(), takeUntilDestroyed())
      .subscribe((fretes) => {
        this.todos.set(fretes);
        // The list is also empty if every price in it was `exclusivo_televendas`. A cancelled
        // request or an uncertain failure emits nothing, so neither brings up this message.
        if (!fretes.length) this.exibeMensagemCepNaoAtendido();
      });
  }

  protected getFretesPorCep(cep: string): void {
    this.filtro.set(SEM_FILTRO);
    this.ceps$.next(cep);
  }

  protected filtrarTiposEntrega(filtro: FiltroEntrega): void {
    this.filtro.set(filtro);
  }

  protected limparTiposEntrega(): void {
    this.filtro.set(SEM_FILTRO);
    this.todos.set([]);
    // Switching to `EMPTY` unsubscribes from the running request, whose `finalize` also sets
    // `loading` back to false.
    this.ceps$.next(null);
  }

  /**
   * Emits the prices of a delivery to this CEP. The list is empty if the store refuses the CEP, because it doesn't
   * deliver there. Emits nothing if the store doesn't answer (`isIncerta`).
   */
  private calcular(cep: string): Observable<FretePorCep[]> {
    // `defer` sets `loading` only on subscription, after `switchMap` has let go of the earlier
    // request. The old `finalize` therefore sets false before this sets true, not after. Errors
    // are caught in here because one that reached the outer stream would end it, and later CEPs
    // would get no answer.
    return defer(() => {
      this.loading.set(true);
      return this.tipoEntregaFacade.getFretesPorCep(cep);
    }).pipe(
      catchError((falha: ApiError) => (isIncerta(falha) ? EMPTY : of([]))),
      map((fretes) => fretes.filter(({ exclusivo_televendas }) => !exclusivo_televendas)),
      finalize(() => this.loading.set(false)),
    );
  }

  /**
   * The dialog only informs, so its result is subscribed to without a handler.
   */
  private exibeMensagemCepNaoAtendido(): void {
    this.dialogService
      .perguntar({
        title: 'Atenção',
        subTitle:
          'Nossos serviços ainda não estão disponíveis em sua região, mas adoraríamos recebê-lo em uma de nossas lojas físicas.',
        buttonConfirmText: 'Ok, entendi',
        disabled: true,
        showCloseButton: false,
      })
      .subscribe();
  }
}

/**
 * `Boolean` turns every falsy flag into false. Otherwise the set in `hasFilters` could count
 * undefined and false as two kinds.
 */
const isRetirada = ({ retirada_loja }: FretePorCep) => Boolean(retirada_loja);
