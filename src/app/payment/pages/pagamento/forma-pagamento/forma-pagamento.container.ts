/*
 * Lets the customer choose how to pay, then returns to the payment page. A method pressed directly
 * goes to the state at once. A saved card is first only marked, and `onConfirm` selects the method
 * that belongs to it. A type of new card is held in this component until `onConfirm` opens the
 * form for it. These choices compete, so the handlers drop the earlier choice before they store
 * another.
 */
import { Component, computed, type ElementRef, inject, linkedSignal, signal, viewChild } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { Router } from '@angular/router';
import { AnalyticsFacade } from '@app/core/analytics/analytics.facade';
import { type CartaoSalvo } from '@app/core/models/cartao-salvo';
import { CARTOES } from '@app/core/models/tabelas/tipo-pagamento';
import { PagamentoTextoPipe } from '@app/core/shared/pipes/pagamento-texto.pipe';
import {
  cartoesAceitos,
  getFormaPagamentoPorCartaoSalvo,
  portadorDoCartaoSalvo,
} from '@app/payment/pages/pagamento/cartao-salvo';
import { CardFormaPagamentoComponent } from '@app/payment/pages/pagamento/forma-pagamento/card-forma-pagamento.component';
import { isCartaoOnline } from '@app/payment/totais/cartao-online';
import { CartaoFacade } from '@app/state/cart-checkout/cartoes/cartao.facade';
import { CdFacade } from '@app/state/cart-checkout/centro-distribuicao/cd.facade';
import { CompraEmProcessoFacade } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.facade';
import { FormaPagamentosFacade } from '@app/state/cart-checkout/forma-pagamentos/forma-pagamentos.facade';
import { FilialFacade } from '@app/state/catalogue-customer/filial/filial.facade';
import { ButtonsModule } from '@app/ui-kit/buttons/buttons.module';
import { NaoLidoComponent } from '@app/ui-kit/nao-lido/nao-lido.component';
import { ScreenTitleModule } from '@app/ui-kit/screen-title/screen-title.module';
import { SelectableCardModule } from '@app/ui-kit/selectable-card/selectable-card.module';
import { SkeletonModule } from '@app/ui-kit/skeleton/skeleton.module';
import { SwitchModule } from '@app/ui-kit/switch/switch.module';

/**
 * The limit for both the shortened list and the "ver mais" text, which must agree.
 */
const CARTOES_NO_INICIO = 3;

@Component({
  selector: 'qor-forma-pagamento-container',
  imports: [
    ButtonsModule,
    CardFormaPagamentoComponent,
    NaoLidoComponent,
    PagamentoTextoPipe,
    ScreenTitleModule,
    SelectableCardModule,
    SkeletonModule,
    SwitchModule,
  ],
  templateUrl: './forma-pagamento.container.html',
  styleUrl: './forma-pagamento.container.scss',
  host: { class: 'qor-page-frame' },
})
export class FormaPagamentoContainerComponent {
  private readonly router = inject(Router);
  private readonly analyticsFacade = inject(AnalyticsFacade);
  protected readonly cartaoFacade = inject(CartaoFacade);
  private readonly compraEmProcessoFacade = inject(CompraEmProcessoFacade);
  private readonly formaPagamentosFacade = inject(FormaPagamentosFacade);

  private readonly compra = toSignal(this.compraEmProcessoFacade.compraEmProcesso$, { initialValue: null });
  /**
   * Without an initial value, this is undefined until the observable emits, which the code below
   * treats like false.
   */
  private readonly isLojaAutonoma = toSignal(inject(CdFacade).isLojaAutonoma$);
  protected readonly permitirSalvarCartao = toSignal(inject(FilialFacade).permitirSalvarCartao$);
  private readonly pagamentos = toSignal(this.formaPagamentosFacade.pagamentos$);
  private readonly todosCartoes = toSignal(this.cartaoFacade.cartoes$, { initialValue: [] });
  private readonly isBuscandoCartoes = toSignal(this.cartaoFacade.loading$);
  protected readonly cartoesNaoLidos = toSignal(this.cartaoFacade.naoLidos$, { initialValue: false });
  private readonly cartaoEscolhidoId = toSignal(this.cartaoFacade.cartaoSelecionadoId$, { initialValue: null });
  protected readonly forma = toSignal(this.formaPagamentosFacade.formaPagamentosSelecionadas$, { initialValue: null });
  protected readonly desativaOnline = toSignal(this.formaPagamentosFacade.removerPrePagos$, { initialValue: false });

  protected readonly formasNaoLidas = toSignal(this.formaPagamentosFacade.naoLidas$, { initialValue: false });
  /**
   * The empty object stands in until the methods are loaded, so the lists derived from it are
   * empty rather than undefined.
   */
  private readonly online = computed(() => this.pagamentos()?.online ?? {});
  protected readonly carteiraDigital = computed(() => this.online().carteira_digital ?? []);
  protected readonly pagamentoPos = computed(() => this.pagamentos()?.entrega.todos_pagamentos ?? []);
  /**
   * Leaves out a type of card for which the store has no method, whether its list is missing or
   * empty.
   */
  protected readonly tipos = computed(() => CARTOES.filter(({ tipo }) => this.online()[tipo]?.length));

  private readonly temOnline = computed(() => this.tipos().length > 0 || this.carteiraDigital().length > 0);
  /**
   * True if the page shows a switch between paying online and paying on delivery. The switch is hidden if the store
   * offers only one of these ways. It is also hidden in autonomous stores, which never deliver.
   */
  protected readonly showSwitch = computed(
    () => !this.isLojaAutonoma() && this.temOnline() === this.pagamentoPos().length > 0,
  );
  /**
   * Holds the customer's choice, but starts afresh when `desativaOnline` changes: if online
   * payment becomes disabled while "online" is chosen, the page moves to "entrega" by itself.
   */
  private readonly lado = linkedSignal<'online' | 'entrega'>(() => (this.desativaOnline() ? 'entrega' : 'online'));
  /**
   * With the switch, the chosen side decides. Without it, an autonomous store counts as online,
   * and another store does if it has an online method. Two delivery methods and no online method,
   * for example, hide the switch and give false.
   */
  protected readonly isOnline = computed(() => {
    if (this.showSwitch()) return this.lado() === 'online';
    return Boolean(this.isLojaAutonoma()) || this.temOnline();
  });
  /**
   * `mudarLado` recognizes an option by object identity, so the switch must report one of these
   * very objects, not a copy.
   */
  protected readonly pagamentoOptions = computed(() => ({
    online: { label: 'Pagar Online', icon: '', disabled: this.desativaOnline() },
    entrega: { label: 'Pagar na Entrega', icon: '' },
  }));

  private readonly titulo = viewChild<ElementRef<HTMLElement>>('titulo');
  /** The type of the card that the customer adds, as in the address of the card's form. */
  protected readonly urlDoTipo = signal('');
  /** True while the customer adds a card: the page then shows the types of card instead of the saved cards. */
  private readonly novoCartao = signal(false);
  private readonly verTodos = signal(false);
  /**
   * Empty if the store doesn't let customers save cards, even if some were read. Much of the page
   * depends on this list being empty or not.
   */
  protected readonly cartoes = computed(() =>
    this.permitirSalvarCartao() ? cartoesAceitos(this.todosCartoes(), this.online().credito) : [],
  );
  /**
   * Null if the id in the state matches none of the listed cards, for example because the store's
   * credit methods have changed. A card that the customer can't see thus doesn't count as
   * selected.
   */
  protected readonly cartaoSelecionadoId = computed(
    () => this.cartoes().find(({ id }) => id === this.cartaoEscolhidoId())?.id ?? null,
  );
  /**
   * True until the saved cards are read. The page then shows placeholders, because cards that appear later would move
   * the other options.
   */
  protected readonly esperaCartoes = computed(
    () =>
      Boolean(this.permitirSalvarCartao()) &&
      !this.novoCartao() &&
      (this.todosCartoes().length ? !this.pagamentos() : Boolean(this.isBuscandoCartoes())),
  );
  protected readonly mostraCartoes = computed(() => this.cartoes().length > 0 && !this.novoCartao());
  protected readonly cartoesExibidos = computed(() =>
    this.verTodos() ? this.cartoes() : this.cartoes().slice(0, CARTOES_NO_INICIO),
  );
  /**
   * Empty if there is nothing to expand: three cards give no text, four give "ver mais".
   */
  protected readonly verMais = computed(() => {
    if (this.cartoes().length <= CARTOES_NO_INICIO) return '';
    return this.verTodos() ? 'ver menos' : 'ver mais';
  });

  /**
   * The selected payment method. If the customer has saved cards, this is null for a payment by card:
   * `cartaoSelecionadoId` then tells which card is selected.
   */
  private readonly formaEscolhida = computed(() => {
    const forma = this.forma();
    return this.cartoes().length && isCartaoOnline(forma) ? null : forma;
  });
  private readonly semEscolha = computed(
    () => !this.formaEscolhida() && this.cartaoSelecionadoId() === null && !this.urlDoTipo(),
  );
  /**
   * With saved cards on the online side, the button stays enabled without a choice, because
   * `onConfirm` then shows the types of card. Once these are shown, a type or another method must
   * be chosen.
   */
  protected readonly disabled = computed(
    () => this.semEscolha() && (!this.cartoes().length || this.novoCartao() || !this.isOnline()),
  );
  protected readonly textoConfirmar = computed(() =>
    this.cartoes().length > 0 && this.isOnline() && !this.formaEscolhida() && this.cartaoSelecionadoId() === null
      ? 'Adicionar novo cartão'
      : 'Confirmar',
  );

  /**
   * Ionic keeps a page alive while another covers it, so this hook runs on each entry, when the
   * constructor doesn't. It drops a half-finished new card and reads methods and cards again.
   */
  ionViewWillEnter(): void {
    this.voltarAosCartoes();
    this.formaPagamentosFacade.getFormaPagamentos();
    this.cartaoFacade.getCartoes();
  }

  protected tentarDeNovo(): void {
    this.formaPagamentosFacade.getFormaPagamentos();
  }

  protected goBack(): void {
    void this.router.navigateByUrl('/pagamento');
  }

  /**
   * Changes what is shown and drops a chosen type of card, but leaves the selected method and
   * saved card in the state.
   */
  protected mudarLado(opcao: object): void {
    this.lado.set(opcao === this.pagamentoOptions().online ? 'online' : 'entrega');
    this.voltarAosCartoes();
  }

  protected handleVerMais(): void {
    this.verTodos.update((todos) => !todos);
  }

  protected selecionaFormaPagamento(id: number | null): void {
    // A saved card left selected would win over the method in `onConfirm`, which looks at the card
    // first.
    this.cartaoFacade.setCartaoSelecionado(null);
    this.voltarAosCartoes();
    if (id === null) this.formaPagamentosFacade.resetFormaPagamentoSelecionada();
    else this.formaPagamentosFacade.selectFormaPagamento(id);
  }

  protected selectCartaoSalvo({ id }: CartaoSalvo): void {
    // A second press on the selected card deselects it.
    this.cartaoFacade.setCartaoSelecionado(id === this.cartaoSelecionadoId() ? null : id);
    this.formaPagamentosFacade.resetFormaPagamentoSelecionada();
  }

  /**
   * Stops the event so that the press doesn't also reach the elements around the button.
   * Afterwards nothing is selected, even if the deleted card wasn't the selected one.
   */
  protected deletarCartao(event: Event, cartao: CartaoSalvo): void {
    event.stopPropagation();
    this.cartaoFacade.deletarCartao(cartao);
    this.cartaoFacade.setCartaoSelecionado(null);
    this.formaPagamentosFacade.resetFormaPagamentoSelecionada();
  }

  protected escolherTipo(url: string): void {
    this.cartaoFacade.setCartaoSelecionado(null);
    this.formaPagamentosFacade.resetFormaPagamentoSelecionada();
    // A second press on the same type cancels it and brings back the saved cards.
    if (this.urlDoTipo() === url) this.voltarAosCartoes();
    else {
      this.novoCartao.set(true);
      this.urlDoTipo.set(url);
    }
  }

  /**
   * Resets both signals together: a leftover `urlDoTipo` would make `onConfirm` open the card
   * form.
   */
  private voltarAosCartoes(): void {
    this.novoCartao.set(false);
    this.urlDoTipo.set('');
  }

  /**
   * The order of the checks matters: a chosen type of card leads to its form, no choice at all
   * leads to the types of card, and only then is a saved card or a method confirmed.
   */
  protected onConfirm(): void {
    const url = this.urlDoTipo();
    if (url) return void this.router.navigateByUrl(`/pagamento/cartao/${url}`);
    if (this.semEscolha()) {
      this.novoCartao.set(true);
      // The pressed button becomes disabled, and would lose the focus.
      return this.titulo()?.nativeElement.focus({ preventScroll: true });
    }
    const cartaoId = this.cartaoSelecionadoId();
    // For a saved card, this also changes the state: the card's method and the card itself are
    // selected here. If no method accepts the card, the id is undefined and the customer stays on
    // the page.
    const formaId = cartaoId === null ? this.formaEscolhida()?.id : this.usarCartaoSalvo(cartaoId);
    if (formaId === undefined) return;
    this.analyticsFacade.addPagamentoInfo(formaId, this.compra());
    this.goBack();
  }

  /**
   * Selects the payment method of a saved card, and only then the card itself. `PortadorEffects` may still hold
   * installments or a security code for another card, and drops them when a payment method is selected.
   *
   * Returns the id of the payment method, or undefined if no method accepts the card.
   */
  private usarCartaoSalvo(cartaoId: number): number | undefined {
    const cartao = this.todosCartoes().find(({ id }) => id === cartaoId);
    const forma = getFormaPagamentoPorCartaoSalvo(cartao, this.online().credito ?? []);
    if (!forma) return undefined;
    this.formaPagamentosFacade.selectFormaPagamento(forma.id);
    this.compraEmProcessoFacade.setPortador(portadorDoCartaoSalvo(cartaoId));
    return forma.id;
  }
}
