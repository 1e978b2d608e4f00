/*
 * Reads the invitation's list by the route's `slug` and the id from `filial$`, and keeps the
 * result in signals for the presentational component. Each emission of `pedida$` asks for a
 * reading: the first on creation, the later ones from `tentarDeNovo`. Accepting is a separate
 * request that sets `estaParticipando`, after which the button leads to `acessarLista`.
 */
import { Component, DestroyRef, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { ActivatedRoute, Router } from '@angular/router';
import { BehaviorSubject, filter, switchMap, take } from 'rxjs';
import { RecusaService } from '@app/core/http/recusa.service';
import { type ApiError } from '@app/core/models/api';
import { type Lista } from '@app/core/models/lista';
import { whileInFront } from '@app/core/navigation/in-front';
import { ConviteListaComponent } from '@app/lists-recipes/pages/convite-lista/convite-lista.component';
import { attachLatest } from '@app/state/base/attach-latest';
import { mapLeitura } from '@app/state/base/map-leitura';
import { FilialFacade } from '@app/state/catalogue-customer/filial/filial.facade';
import { ListaFacade } from '@app/state/catalogue-customer/lista/lista.facade';

@Component({
  selector: 'qor-convite-lista-container',
  imports: [ConviteListaComponent],
  template: `
    <qor-convite-lista
      class="qor-page-content"
      [lista]="lista()"
      [naoLido]="naoLido()"
      [estaParticipando]="estaParticipando()"
      (tentarDeNovo)="tentarDeNovo()"
      (participarLista)="participarLista()"
      (acessarLista)="acessarLista()"
    />
  `,
})
export class ConviteListaContainerComponent {
  private readonly router = inject(Router);
  private readonly destroyRef = inject(DestroyRef);
  private readonly listaFacade = inject(ListaFacade);
  private readonly recusaService = inject(RecusaService);

  /**
   * Holds back an id of 0, so neither the reading nor the acceptance is sent with it.
   */
  private readonly filial$ = inject(FilialFacade).filial$.pipe(filter(({ id }) => id !== 0));
  /**
   * Read once, on creation: a later change of the route's parameter isn't followed.
   */
  private readonly slug = inject(ActivatedRoute).snapshot.paramMap.get('slug') ?? '';
  /**
   * A BehaviorSubject, so that subscribing is enough to ask for the first reading.
   */
  private readonly pedida$ = new BehaviorSubject<void>(undefined);
  protected readonly lista = signal<Lista | null | undefined>(undefined);
  protected readonly naoLido = signal(false);
  protected readonly estaParticipando = signal(false);

  constructor() {
    this.pedida$
      .pipe(
        attachLatest(this.filial$),
        switchMap(([, { id }]) =>
          this.listaFacade.getListaPerSlug(id, this.slug).pipe(
            mapLeitura({
              next: (lista) => {
                this.naoLido.set(false);
                // Turns undefined into null, because undefined would look like a list that is
                // still loading.
                this.lista.set(lista ?? null);
              },
              // Leaves `lista` alone, so a list that was read earlier stays on the page.
              error: () => this.naoLido.set(true),
            }),
          ),
        ),
        whileInFront(),
        takeUntilDestroyed(),
      )
      .subscribe();
  }

  protected tentarDeNovo(): void {
    // Takes the message away while the new reading runs.
    this.naoLido.set(false);
    this.pedida$.next();
  }

  /** Accepts the invitation. Pressing twice does no harm, because an invitation can be accepted twice. */
  protected participarLista(): void {
    // Without `take(1)`, a later id from `filial$` would accept the invitation again. The
    // `DestroyRef` is passed because this runs outside the injection context.
    this.filial$
      .pipe(
        take(1),
        switchMap(({ id }) => this.listaFacade.participarLista(id, { slug: this.slug })),
        takeUntilDestroyed(this.destroyRef),
      )
      .subscribe({
        next: () => this.estaParticipando.set(true),
        error: (falha: ApiError) => this.recusaService.mostrar(falha),
      });
  }

  protected acessarLista(): void {
    // A `lista_id` of 7 opens "/minhas-listas/detalhes/7". Without a list or an id, the page of
    // all lists opens.
    const lista_id: number | undefined = this.lista()?.lista_id;
    void this.router.navigateByUrl(lista_id ? `/minhas-listas/detalhes/${lista_id}` : '/minhas-listas');
  }
}
