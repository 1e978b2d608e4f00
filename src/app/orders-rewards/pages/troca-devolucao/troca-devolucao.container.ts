/*
 * Reads what the page for exchanges and returns needs, and sends the finished request. `ler()`
 * asks for the purchase and the terms; the arriving purchase leads to the ways of collecting, and
 * the chosen type leads to the reasons. The results land in signals that feed the page component.
 * `salvarPedido()` builds and sends the request, with `enviando` set meanwhile, and success sets
 * `isFinished`.
 */
import { Component, inject, type Signal, signal } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { ActivatedRoute } from '@angular/router';
import { filter, finalize, skip, startWith, Subject, switchMap, takeWhile } from 'rxjs';
import { RecusaService } from '@app/core/http/recusa.service';
import { type ApiError } from '@app/core/models/api';
import { type CompraTrocaDevolucao, type MotivoReposicao } from '@app/core/models/compra';
import { type TipoEntrega } from '@app/core/models/tipo-entrega';
import { GoBackService } from '@app/core/navigation/go-back.service';
import { injectInFront, whileInFront } from '@app/core/navigation/in-front';
import { MessageService } from '@app/core/overlays/message.service';
import { type Texto } from '@app/core/ws/clients/texto-ws.service';
import {
  montarSolicitacao,
  type SolicitacaoPreenchida,
  type TipoSolicitacao,
} from '@app/orders-rewards/pages/troca-devolucao/solicitacao';
import { TrocaDevolucaoComponent } from '@app/orders-rewards/pages/troca-devolucao/troca-devolucao.component';
import { mapLeitura } from '@app/state/base/map-leitura';
import { TipoEntregaFacade } from '@app/state/cart-checkout/tipo-entregas/tipo-entrega.facade';
import { TrocaDevolucaoFacade } from '@app/state/catalogue-customer/troca-devolucao/troca-devolucao.facade';

/**
 * The store's terms for exchanges, or for returns. `texto` is undefined while the terms load, and null if they couldn't
 * be loaded.
 */
interface Termos {
  texto?: Texto | null;
  /**
   * Set only after a failure. While it is undefined, the page's input turns it into false.
   */
  naoLidos?: boolean;
}

@Component({
  selector: 'qor-troca-devolucao-container',
  imports: [TrocaDevolucaoComponent],
  template: `
    <qor-troca-devolucao
      class="qor-page-content"
      [textoTroca]="termosTroca().texto"
      [textoDevolucao]="termosDevolucao().texto"
      [compra]="compra()"
      [tiposEntrega]="tiposEntrega()"
      [motivosReposicao]="motivosReposicao()"
      [loading]="loading() ?? false"
      [loadingTipos]="loadingTipos() ?? false"
      [enviando]="enviando()"
      [isFinished]="isFinished()"
      [textosNaoLidos]="termosTroca().naoLidos || termosDevolucao().naoLidos"
      (tentarDeNovo)="ler()"
      (optionChange)="tipo$.next($event)"
      (salvarPedido)="salvarPedido($event)"
      (goFinal)="verSolicitacoes()"
    />
  `,
  host: { '(window:beforeunload)': 'perguntarAntesDeSair($event)' },
})
export class TrocaDevolucaoContainerComponent {
  private readonly goBackService = inject(GoBackService);
  private readonly messageService = inject(MessageService);
  private readonly recusaService = inject(RecusaService);
  private readonly isInFront = injectInFront();
  private readonly tipoEntregaFacade = inject(TipoEntregaFacade);
  private readonly trocaDevolucaoFacade = inject(TrocaDevolucaoFacade);

  /**
   * Read once from the snapshot, so an instance serves one purchase for its whole life.
   */
  private readonly compraId = Number(inject(ActivatedRoute).snapshot.paramMap.get('id'));

  /**
   * Has to stand above the two fields with terms: initialisers run from top to bottom, and
   * `termos()` uses this subject immediately.
   */
  private readonly lerTermos$ = new Subject<void>();
  protected readonly termosTroca = this.termos('termos-de-trocas');
  protected readonly termosDevolucao = this.termos('termos-de-devolucao');
  protected readonly compra = signal<CompraTrocaDevolucao | null>(null);
  /**
   * Null while unknown, empty if the products can't be collected. Both make `montarSolicitacao`
   * return undefined, but only null disables the button.
   */
  protected readonly tiposEntrega = signal<TipoEntrega[] | null>(null);
  protected readonly loading = toSignal(this.trocaDevolucaoFacade.loading$);
  protected readonly loadingTipos = toSignal(this.tipoEntregaFacade.loading$);
  protected readonly enviando = signal(false);
  protected readonly isFinished = signal(false);

  protected readonly tipo$ = new Subject<TipoSolicitacao>();
  /**
   * `switchMap` drops a late answer for the previous type. `startWith([])` empties the list at
   * once, so the reasons for an exchange aren't offered for a return while the new ones load. A
   * failure also ends in an empty list, and opening a product then asks again.
   */
  protected readonly motivosReposicao = toSignal(
    this.tipo$.pipe(
      switchMap((tipo) =>
        this.trocaDevolucaoFacade
          .getMotivos(tipo)
          .pipe(mapLeitura({ next: (motivos) => motivos, error: () => [] }), startWith<MotivoReposicao[]>([])),
      ),
    ),
    { initialValue: [] },
  );

  constructor() {
    this.trocaDevolucaoFacade.compra$
      .pipe(
        filter((compra) => compra?.id === this.compraId), // another page may have left its purchase in the state
        whileInFront(),
        takeUntilDestroyed(),
      )
      .subscribe((compra) => {
        // Must come first, because `getTipoEntrega()` reads the purchase from this signal.
        this.compra.set(compra);
        this.getTipoEntrega();
      });
    // Ignores the first value after subscribing, so only later ones become the ways of collecting.
    // `takeUntilDestroyed()` needs no argument, because the constructor is an injection context.
    this.tipoEntregaFacade.tipoEntregaPadrao$
      .pipe(skip(1), whileInFront(), takeUntilDestroyed())
      .subscribe((tiposEntrega) => this.tiposEntrega.set(tiposEntrega));
  }

  /**
   * Ionic calls this on each entry, also when it shows a page that it had kept, for which the
   * constructor doesn't run again.
   */
  ionViewWillEnter(): void {
    this.ler();
  }

  protected ler(): void {
    this.trocaDevolucaoFacade.getCompra(this.compraId);
    // Terms that have already loaded no longer listen to this subject, so a retry reads just the
    // missing ones.
    this.lerTermos$.next();
  }

  /**
   * Makes the browser ask before a reload while the request is being sent. After a reload, the customer couldn't tell
   * whether the store has the request, and might send it twice.
   */
  protected perguntarAntesDeSair(event: Event): void {
    if (this.enviando()) event.preventDefault();
  }

  protected salvarPedido(preenchida: SolicitacaoPreenchida): void {
    const compra = this.compra();
    // The check of `enviando` stops a second press that arrives while the first request is still
    // on its way.
    if (!compra || this.enviando()) return;
    const solicitacao = montarSolicitacao(preenchida, compra, this.tiposEntrega() ?? []);
    if (!solicitacao) {
      this.messageService.openErrorMessage('Ainda não há previsão de recolhimento. Favor tentar novamente.', 2);
      // For a purchase with an address, this sets the list to null, which disables the button
      // until an answer arrives. The customer then presses again; the request isn't repeated by
      // itself.
      this.getTipoEntrega();
      return;
    }
    this.enviando.set(true);
    // `finalize` runs after success and failure alike, so a refusal frees the button for another
    // attempt.
    this.trocaDevolucaoFacade
      .confirmaTrocaDevolucao(solicitacao)
      .pipe(finalize(() => this.enviando.set(false)))
      .subscribe({
        next: () => {
          this.isFinished.set(true);
          // The customer may have moved to another page while the request ran. The final step
          // wouldn't be seen there, so a message reports the success.
          if (!this.isInFront()) this.messageService.openSuccessMessage('Solicitação enviada com sucesso!', 1.5);
        },
        error: (falha: ApiError) => this.recusaService.mostrar(falha),
      });
  }

  protected verSolicitacoes(): void {
    // This page closes a second after its success message appears. A press on the button just then must not go back
    // twice.
    if (!this.isInFront() || this.goBackService.isLeading) return;
    this.goBackService.returnTo('/minha-conta/historico-de-compras');
  }

  /**
   * Only starts the reading: the answer arrives through the subscription to `tipoEntregaPadrao$`
   * in the constructor. The list becomes null first, so slots read earlier can't be used in the
   * meantime. Without an address it becomes empty, and nothing is requested.
   */
  private getTipoEntrega(): void {
    const { id, endereco } = this.compra() ?? {};
    // A purchase in an autonomous store (`loja_autonoma`) has no delivery address, so its products can't be collected.
    this.tiposEntrega.set(endereco?.id ? null : []);
    if (id && endereco?.id) this.tipoEntregaFacade.getTipoEntregaPadrao(endereco.id, 0, id);
  }

  /**
   * Each signal from `lerTermos$` starts a new reading, and `startWith({})` puts the state back to
   * loading. The inclusive `takeWhile` lets the first real text through and then completes, while
   * null keeps listening. Example: if exchanges loaded and returns failed, the next `ler()` reads
   * only the terms for returns, and the loaded card doesn't flicker.
   */
  private termos(slug: string): Signal<Termos> {
    const lidos$ = this.lerTermos$.pipe(
      switchMap(() =>
        this.trocaDevolucaoFacade.getTextoPorSlug(slug).pipe(
          mapLeitura({
            next: (texto): Termos => ({ texto }),
            error: (): Termos => ({ texto: null, naoLidos: true }),
          }),
          startWith<Termos>({}),
        ),
      ),
      takeWhile(({ texto }) => !texto, true),
    );
    // Calling `toSignal` here requires an injection context, so `termos()` belongs in field
    // initialisers or the constructor.
    return toSignal(lidos$, { initialValue: {} });
  }
}
