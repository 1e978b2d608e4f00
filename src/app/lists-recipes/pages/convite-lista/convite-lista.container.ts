import { Component, DestroyRef, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { ActivatedRoute, Router } from '@angular/router';
import { BehaviorSubject, catchError, combineLatest, filter, of, type Subscription, switchMap, tap } from 'rxjs';
import { whileInFront } from '@app/core/device/while-in-front';
import { RecusaService } from '@app/core/http/recusa.service';
import { type ApiError } from '@app/core/models/api';
import { type Lista } from '@app/core/models/lista';
import { ConviteListaComponent } from '@app/lists-recipes/pages/convite-lista/convite-lista.component';
import { mapLeitura } from '@app/state/base/map-leitura';
import { FilialFacade } from '@app/state/catalogue-customer/filial/filial.facade';
import { ListaFacade } from '@app/state/catalogue-customer/lista/lista.facade';

/** Where the link to a shared list leads. */
@Component({
  selector: 'qor-convite-lista-container',
  imports: [ConviteListaComponent],
  template: `
    <qor-convite-lista
      class="qor-page-content"
      [lista]="lista()"
      [falhou]="falhou()"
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

  private filialId = 0;
  private participacao?: Subscription;
  protected readonly lista = signal<Lista | null | undefined>(undefined);
  protected readonly falhou = signal(false);
  private readonly pedida$ = new BehaviorSubject<void>(undefined);
  protected readonly estaParticipando = signal(false);
  private readonly explicar = (recusa: ApiError) => {
    this.recusaService.mostrar(recusa);
    return of(undefined);
  };

  constructor() {
    const slug = inject(ActivatedRoute).snapshot.paramMap.get('slug') ?? '';
    combineLatest([inject(FilialFacade).filial$, this.pedida$])
      .pipe(
        filter(([{ id }]) => id !== 0 && slug !== ''),
        tap(([{ id }]) => (this.filialId = id)),
        switchMap(([{ id }]) =>
          this.listaFacade.getListaPerSlug(id, slug).pipe(
            mapLeitura({
              next: (lista) => {
                this.falhou.set(false);
                this.lista.update((anterior) => lista ?? anterior ?? null);
              },
              error: (recusa) => {
                this.falhou.set(true);
                this.recusaService.mostrar(recusa);
              },
            }),
          ),
        ),
        whileInFront(),
        takeUntilDestroyed(),
      )
      .subscribe();
  }

  protected tentarDeNovo(): void {
    this.falhou.set(false);
    this.pedida$.next();
  }

  protected participarLista(): void {
    const slug = this.lista()?.slug;
    if (!slug || this.participacao?.closed === false) return;
    this.participacao = this.listaFacade
      .participarLista(this.filialId, { slug })
      .pipe(catchError(this.explicar), filter(Boolean), takeUntilDestroyed(this.destroyRef))
      .subscribe(() => this.estaParticipando.set(true));
  }

  protected acessarLista(): void {
    const lista_id: number | undefined = this.lista()?.lista_id;
    void this.router.navigateByUrl(lista_id ? `/minhas-listas/detalhes/${lista_id}` : '/minhas-listas');
  }
}
