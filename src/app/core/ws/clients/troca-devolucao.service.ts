/*
 * Serves the exchange or return of a purchase: it loads the purchase with its products, lists the
 * reasons for a given type, and posts the request. The details are reshaped on arrival, with dates
 * parsed and products flattened, while the reply to the request is handed on unchecked.
 */
import { inject, Injectable } from '@angular/core';
import { map, type Observable } from 'rxjs';
import { toDate } from '@app/core/api/dates';
import { type WsResponse } from '@app/core/models/api';
import {
  type CompraTrocaDevolucao,
  type MotivoReposicao,
  type ProdutoTrocaDevolucao,
  type SolicitacaoTrocaDevolucao,
} from '@app/core/models/compra';
import { type CompraTipo } from '@app/core/models/tabelas/compra-tipo';
import { WsService } from '@app/core/ws/ws.service';

type Datas = 'created' | 'data_entrega' | 'data_entregue';
type PedidoRecebido = Omit<CompraTrocaDevolucao, Datas | 'produtos'> &
  Partial<Record<Datas, string | null>> & {
    /**
     * Each item wraps the catalogue's `produto` and may repeat some of its fields with values of
     * its own.
     */
    produtos_formatados: (Partial<ProdutoTrocaDevolucao> & { produto: ProdutoTrocaDevolucao })[];
  };

@Injectable({ providedIn: 'root' })
export class TrocaDevolucaoService {
  private readonly ws = inject(WsService);

  /**
   * The item's fields are spread last and win over those of its `produto`. An item with
   * `descricao` 'Arroz 5kg' around a product 'Arroz' with the image 'a.png' gives 'Arroz 5kg' with
   * that image.
   */
  getDetalhesDaCompra(filialId: number, compraId: number): Observable<CompraTrocaDevolucao> {
    return this.ws
      .get<{ pedido: PedidoRecebido }>(`/loja/compras/detalhe-troca-devolucao/${filialId}/${compraId}`)
      .pipe(
        map(({ pedido }) => ({
          ...pedido,
          created: toDate(pedido.created),
          data_entrega: toDate(pedido.data_entrega),
          data_entregue: toDate(pedido.data_entregue),
          produtos: pedido.produtos_formatados.map((item) => ({ ...item.produto, ...item })),
        })),
      );
  }

  confirmaTrocaDevolucao(filialId: number, cdId: number, body: SolicitacaoTrocaDevolucao): Observable<WsResponse> {
    return this.ws.post(`/loja/compras/add/${filialId}/${cdId}`, body);
  }

  getMotivos(tipo: CompraTipo): Observable<MotivoReposicao[]> {
    return this.ws
      .get<{ compraReposicaoMotivos: MotivoReposicao[] }>(`/loja/compra-reposicao-motivos/index/${tipo}`)
      .pipe(map(({ compraReposicaoMotivos }) => compraReposicaoMotivos));
  }
}
