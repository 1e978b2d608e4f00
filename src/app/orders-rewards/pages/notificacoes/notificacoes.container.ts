/*
 * Connects the notification list to its facade and handles a press on a card. Each entry to the
 * page and each retry requests the list again. A press can register the notification as read and
 * can open its target, and `getDados` first gives that target the shape of a push message.
 */
import { Component, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { type DadosNotificacao, type Notificacao } from '@app/core/models/notificacao';
import { isExpirada, isNotificacaoLida } from '@app/orders-rewards/pages/notificacoes/estado-notificacao';
import { NotificacoesComponent } from '@app/orders-rewards/pages/notificacoes/notificacoes.component';
import { NotificacaoFacade } from '@app/state/catalogue-customer/notificacao/notificacao.facade';

@Component({
  selector: 'qor-notificacoes-container',
  imports: [NotificacoesComponent],
  template: `
    <qor-notificacoes
      class="qor-page-content"
      [notificacoes]="notificacoes()"
      [loading]="!loaded()"
      [naoLidas]="naoLidas()"
      (tentarDeNovo)="ler()"
      (cardClick)="handleClick($event)"
    />
  `,
})
export class NotificacoesContainerComponent {
  private readonly notificacaoFacade = inject(NotificacaoFacade);

  protected readonly notificacoes = toSignal(this.notificacaoFacade.notificacoes$, { initialValue: [] });
  protected readonly loaded = toSignal(this.notificacaoFacade.loaded$, { initialValue: false });
  protected readonly naoLidas = toSignal(this.notificacaoFacade.hasError$, { initialValue: false });

  ionViewWillEnter(): void {
    this.ler();
  }

  protected ler(): void {
    this.notificacaoFacade.getNotificacoes();
  }

  /**
   * The two checks are independent: an unread notification that has expired is still registered as
   * read, but opens nothing. Expiry is tested again here, since it may have passed after the card
   * was drawn.
   */
  protected handleClick(notificacao: Notificacao): void {
    if (!isNotificacaoLida(notificacao)) this.notificacaoFacade.registrarNotificacaoVisualizada(notificacao.id);
    if (!isExpirada(notificacao)) this.notificacaoFacade.abrirPaginaNotificacao(getDados(notificacao));
  }
}

/**
 * Converts a notification to the data of a push message. Depending on `model`, the data contain the id of a recipe,
 * purchase or product, or whole records as JSON.
 */
const getDados = (notificacao: Notificacao): DadosNotificacao => {
  const { id, model, foreign_key, titulo, produto, colecao, oferta } = notificacao;
  const dados: DadosNotificacao = { id, model, foreign_key };
  // The target ids are strings in the result. A missing or zero `foreign_key` gives an empty
  // string.
  const alvo = foreign_key ? String(foreign_key) : '';
  // With the model "Receita" and the key 42, the result has `foreign_key` 42 and `receita` "42".
  // For "ProdutoDetalhe", `produto` is an id, while in the default case it is a whole record as
  // JSON.
  switch (model) {
    case 'Receita':
      return { ...dados, receita: alvo };
    case 'DetalheDoPedido':
      return { ...dados, compra: alvo };
    case 'ProdutoDetalhe':
      return { ...dados, produto: alvo, produto_descricao: titulo };
    default:
      // `JSON.stringify(undefined)` returns undefined, not a string. The fallback to null makes
      // each absent record the text "null".
      return {
        ...dados,
        produto: JSON.stringify(produto ?? null),
        colecao: JSON.stringify(colecao ?? null),
        oferta: JSON.stringify(oferta ?? null),
      };
  }
};
