import { inject, Injectable } from '@angular/core';
import { map, type Observable } from 'rxjs';
import { ApiService } from '@app/core/api/api.service';
import { requireData } from '@app/core/api/refuse-without';
import { type ApiResponse } from '@app/core/models/api';
import { type Carrinho, type SituacaoCarrinhoSessao } from '@app/core/models/carrinho';
import { type CentroDistribuicao } from '@app/core/models/centro-distribuicao';
import {
  type AtualizacaoItemCarrinho,
  type AtualizacaoVariosItens,
  type ItemCarrinho,
} from '@app/core/models/item-carrinho';

@Injectable({ providedIn: 'root' })
export class CarrinhoService {
  private readonly api = inject(ApiService);

  getCarrinho(filialId: number, cdId: number, calada = false): Observable<ApiResponse<Carrinho | null>> {
    const path = `${this.api.filialAndCdUrl(filialId, cdId)}/carrinhos`;
    return this.api.get('getCarrinho', path, { calada });
  }

  /**
   * Reads the cart that the customer filled before logging in. The store keeps this cart in the anonymous session until
   * the cart has been compared with the cart of the customer's account.
   */
  getCarrinhoAnonimo(filialId: number, cdId: number): Observable<ApiResponse<Carrinho | null>> {
    const path = `${this.api.filialAndCdUrl(filialId, cdId)}/carrinhos`;
    return this.api.get('getCarrinho', path, { calada: true, comoVisitante: true });
  }

  removeCarrinho(carrinhoId: number): Observable<ApiResponse> {
    return this.api.delete('removeCarrinho', `/loja/carrinhos/${carrinhoId}`);
  }

  getItensCarrinho(filialId: number, cdId: number, calada = false): Observable<ApiResponse<ItemCarrinho[]>> {
    const path = `${this.api.filialAndCdUrl(filialId, cdId)}/carrinhos/itens-completo`;
    return this.api.getLista('getItensCarrinho', path, { calada });
  }

  setItemCarrinho(
    filialId: number,
    cdId: number,
    payload: AtualizacaoItemCarrinho,
    calada = false,
  ): Observable<ItemCarrinho[]> {
    return this.api
      .post<ApiResponse<ItemCarrinho[]>>(
        'setItemCarrinho',
        `${this.api.filialAndCdUrl(filialId, cdId)}/carrinhos/atualizar_item/omnichannel`,
        payload,
        { semDemora: true, calada },
      )
      .pipe(requireData());
  }

  setListaItensCarrinho(
    filialId: number,
    cdId: number,
    payload: AtualizacaoVariosItens[],
  ): Observable<{ carrinho: Carrinho; itemAtualizado: ItemCarrinho[] }> {
    return this.api
      .post<ApiResponse<{ carrinho: Carrinho; itemAtualizado: ItemCarrinho[] }>>(
        'setListaItensCarrinho',
        `${this.api.filialAndCdUrl(filialId, cdId)}/carrinhos/atualizar_varios/omnichannel`,
        payload,
      )
      .pipe(map(({ data }) => data));
  }

  removeItemCarrinho(
    filialId: number,
    cdId: number,
    itemId: number,
  ): Observable<ApiResponse<{ itens_atualizados: ItemCarrinho[] }>> {
    return this.api.delete(
      'removeItemCarrinho',
      `${this.api.filialAndCdUrl(filialId, cdId)}/carrinhos/remover_item/${itemId}`,
      { semDemora: true },
    );
  }

  /** Moves the cart to another store. */
  verificaAlteracaoCdCarrinho(filialId: number, cdId: number, novoCdId: number): Observable<unknown> {
    return this.api
      .post<ApiResponse<unknown>>(
        'verificaAlteracaoCdCarrinho',
        `${this.api.filialAndCdUrl(filialId, cdId)}/carrinhos/alterar_centro_distribuicao/omnichannel`,
        { novo_cd_id: novoCdId },
        { semDemora: true },
      )
      .pipe(map(({ data }) => data));
  }

  situacaoCarrinhoSessaoCliente(filialId: number, cdId: number): Observable<ApiResponse<SituacaoCarrinhoSessao>> {
    return this.api.get(
      'situacaoCarrinhoSessaoCliente',
      `${this.api.filialAndCdUrl(filialId, cdId)}/carrinhos/situacao_carrinho_sessao_cliente`,
    );
  }

  /** Keeps the cart of the customer's account, and deletes the cart that was filled before the login. */
  manterCarrinhoCliente(filialId: number): Observable<ApiResponse<{ cd: CentroDistribuicao }>> {
    return this.api.post(
      'manterCarrinhoCliente',
      `/filial/${filialId}/loja/carrinhos/mantem_apenas_carrinho_cliente_logado`,
    );
  }

  manterCarrinhoSessao(filialId: number, cdId: number): Observable<ApiResponse<{ pedido_cancelado: number | null }>> {
    return this.api.post(
      'manterCarrinhoSessao',
      `${this.api.filialAndCdUrl(filialId, cdId)}/carrinhos/sincroniza_carrinho_sessao_cliente`,
    );
  }

  /**
   * Asks the store whether the cart has products that are no longer sold. Shows no message if the request fails: the
   * app asks each time that it reads the cart, and would show the message again and again.
   */
  verificaItensDesativados(filialId: number, cdId: number): Observable<{ mensagem: string | null } | null> {
    return this.api
      .post<ApiResponse<{ mensagem: string | null } | null>>(
        'verificaItensDesativados',
        `${this.api.filialAndCdUrl(filialId, cdId)}/carrinhos/verifica_itens_desativados`,
        {},
        { calada: true },
      )
      .pipe(map(({ data }) => data));
  }
}
