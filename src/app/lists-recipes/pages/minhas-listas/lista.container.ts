import { Component, inject, signal } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { Router } from '@angular/router';
import { map } from 'rxjs';
import { type NovaLista } from '@app/core/models/lista';
import { whileInFront } from '@app/core/navigation/in-front';
import { PageModule } from '@app/core/overlays/page.module';
import { MinhasListasComponent } from '@app/lists-recipes/pages/minhas-listas/minhas-listas.component';
import { ListaFacade } from '@app/state/catalogue-customer/lista/lista.facade';
import { ButtonsModule } from '@app/ui-kit/buttons/buttons.module';

@Component({
  selector: 'qor-lista-container',
  imports: [ButtonsModule, MinhasListasComponent, PageModule],
  template: `
    <qor-minhas-listas
      class="qor-page-content"
      [criadasPorMim]="minhasListas()"
      [compartilhadas]="compartilhadas()"
      [criada]="criada()"
      [carregando]="!loaded()"
      [naoLidas]="naoLidas()"
      (cardClick)="goToList($event.lista_id)"
      (newList)="newList($event)"
      (tentarDeNovo)="getListas()"
    />
    <qor-modal [(open)]="openModalCriacao">
      <div class="criada">
        <h2>Lista criada com sucesso!</h2>
        <p>Você já pode acessá-la e compartilhá-la com seus amigos!</p>
        <qor-button (btnClick)="acessarLista()">Acessar lista!</qor-button>
      </div>
    </qor-modal>
  `,
  styles: `
    .criada {
      display: grid;
      padding: 1.5rem;
      gap: 1rem;
      text-align: center;
    }

    h2 {
      color: var(--qor-color-primary-main);
      font-size: 1.125rem;
      font-weight: 500;
    }
  `,
})
export class ListaContainerComponent {
  private readonly router = inject(Router);
  private readonly listaFacade = inject(ListaFacade);

  protected readonly minhasListas = toSignal(this.listaFacade.minhasListas$, { initialValue: [] });
  protected readonly compartilhadas = toSignal(this.listaFacade.compartilhadas$, { initialValue: [] });
  protected readonly loaded = toSignal(this.listaFacade.loaded$, { initialValue: false });
  protected readonly naoLidas = toSignal(this.listaFacade.listasNaoLidas$, { initialValue: false });
  protected readonly criada = toSignal(this.listaFacade.criarListaSuccess$.pipe(map(({ lista }) => lista)));
  protected readonly openModalCriacao = signal(false);

  constructor() {
    this.listaFacade.criarListaSuccess$
      .pipe(whileInFront(), takeUntilDestroyed())
      .subscribe(() => this.openModalCriacao.set(true));
  }

  ionViewWillEnter(): void {
    this.getListas();
  }

  protected getListas(): void {
    this.listaFacade.getListas();
  }

  protected newList(lista: NovaLista): void {
    this.listaFacade.criarLista(lista);
  }

  protected acessarLista(): void {
    this.openModalCriacao.set(false);
    const criada = this.criada();
    if (criada) this.goToList(criada.lista_id);
  }

  protected goToList(listaId: number): void {
    void this.router.navigate(['/minhas-listas/detalhes', listaId]);
  }
}
