/*
 * Sends the requests about purchases and turns the replies into the shapes the app works with. The
 * server sends dates as text and the freight on the purchase itself, so replies that carry
 * purchases go through `compraDoServidor`, directly or through `comCompras` for lists. The other
 * replies pass on as `ApiService` gives them, except the service fee, which is taken out of its
 * reply. The service keeps no state about purchases: the caller names the ids with each call.
 */
import { inject, Injectable } from '@angular/core';
import { map, type Observable } from 'rxjs';
import { ApiService } from '@app/core/api/api.service';
import { toDate } from '@app/core/api/dates';
import { type ApiResponse } from '@app/core/models/api';
import { type Compra } from '@app/core/models/compra';
import { type CompraEmProcesso, type CriacaoCompra, type TaxaServico } from '@app/core/models/compra-em-processo';
import { type PerguntaRespondida } from '@app/core/models/pergunta';
import { type ResultadoInclusaoCarrinho } from '@app/core/models/substituicao';
import { CompraStatus } from '@app/core/models/tabelas/compra-status';

/**
 * The statuses of purchases that are over. Requests for current purchases name these statuses in the URL: the store
 * then leaves out such purchases.
 */
const FINALIZADAS = [CompraStatus.CANCELADA, CompraStatus.FINALIZADA, CompraStatus.ENTREGUE].join(',');

type Datas = 'created' | 'data_entrega' | 'data_entregue';
/**
 * A purchase as the JSON carries it: the fields of both models, with the three dates as text, null
 * or missing.
 */
type CompraRecebida = Omit<Compra & CompraEmProcesso, Datas> & Record<Datas, string | null | undefined>;

/**
 * Converts one purchase. The purchase's own `frete` replaces any in `tipo_entrega`, and the
 * discount starts at 0. A null `tipo_entrega` spreads to nothing, so the result still has an
 * object there. The cast through `unknown` turns off the compiler's check of the result, so a new
 * date field needs its own line here as well as its name in `Datas`.
 */
const compraDoServidor = <Destino extends Compra | CompraEmProcesso>(compra: CompraRecebida): Destino =>
  ({
    ...compra,
    tipo_entrega: { ...compra.tipo_entrega, frete: compra.frete, desconto: 0 },
    created: toDate(compra.created),
    data_entrega: toDate(compra.data_entrega),
    data_entregue: toDate(compra.data_entregue),
  }) as unknown as Destino;

/**
 * A null list becomes an empty one, so the list methods emit an array in `data`. The rest of the
 * reply stays as it is.
 */
const comCompras = (reply: ApiResponse<CompraRecebida[] | null>): ApiResponse<Compra[]> => ({
  ...reply,
  data: (reply.data ?? []).map(compraDoServidor<Compra>),
});

@Injectable({ providedIn: 'root' })
export class CompraApiService {
  private readonly api = inject(ApiService);

  /** Reads how many days the customer has to ask for an exchange, and for a return. */
  getPrazoTrocaDevolucao(): Observable<ApiResponse<{ troca: number; devolucao: number }>> {
    return this.api.get('getPrazoTrocaDevolucao', '/loja/compras/prazo-troca-devolucao');
  }

  /** Shows no message if the request fails: the caller opens a dialog. */
  criarCompra(filialId: number, cdId: number, payload: CriacaoCompra): Observable<ApiResponse<CompraEmProcesso>> {
    return this.api
      .post<ApiResponse<CompraRecebida>>(
        'criarCompra',
        `${this.api.filialAndCdUrl(filialId, cdId)}/compras/add`,
        payload,
        { calada: true },
      )
      .pipe(map((reply) => ({ ...reply, data: compraDoServidor<CompraEmProcesso>(reply.data) })));
  }

  /**
   * Asks for type N without naming any status, so purchases that are over come too;
   * `getComprasEmAberto` adds the statuses to leave out.
   */
  getCompras(filialId: number, calada = false): Observable<ApiResponse<Compra[]>> {
    return this.api
      .get<ApiResponse<CompraRecebida[]>>('getCompras', `/filial/${filialId}/loja/compras/N`, { calada })
      .pipe(map(comCompras));
  }

  getCompra(filialId: number, compraId: number, calada = false): Observable<ApiResponse<Compra>> {
    return this.api
      .get<ApiResponse<CompraRecebida>>('getCompra', `/filial/${filialId}/loja/compra/${compraId}`, { calada })
      .pipe(map((reply) => ({ ...reply, data: compraDoServidor<Compra>(reply.data) })));
  }

  /** Emits undefined if the customer has no unpaid purchase. */
  getCompraEmProcesso(filialId: number, calada = false): Observable<ApiResponse<CompraEmProcesso> | undefined> {
    // A null `data` drops the whole reply, so callers test the emitted value, not its `data`.
    return this.api
      .get<ApiResponse<CompraRecebida | null>>('getCompra', `/filial/${filialId}/loja/compra-em-processo`, { calada })
      .pipe(
        map((reply) => (reply.data ? { ...reply, data: compraDoServidor<CompraEmProcesso>(reply.data) } : undefined)),
      );
  }

  getPerguntasCompraComResposta(filialId: number, compraId: number): Observable<ApiResponse<PerguntaRespondida[]>> {
    return this.api.getLista(
      'getPerguntasCompraComResposta',
      `/filial/${filialId}/loja/clientes/perguntas/compra-respostas/${compraId}`,
    );
  }

  getComprasEmAberto(filialId: number, calada = false): Observable<ApiResponse<Compra[]>> {
    return this.api
      .get<ApiResponse<CompraRecebida[]>>('getCompras', `/filial/${filialId}/loja/compras/N/${FINALIZADAS}`, { calada })
      .pipe(map(comCompras));
  }

  /**
   * The types go into the path separated by commas, here T and D; `getComprasTrocasDevolucao` asks
   * for N as well.
   */
  getTrocaDevolucao(filialId: number, calada = false): Observable<ApiResponse<Compra[]>> {
    return this.api
      .get<ApiResponse<CompraRecebida[]>>('getTrocaDevolucao', `/filial/${filialId}/loja/compras/T,D/${FINALIZADAS}`, {
        calada,
      })
      .pipe(map(comCompras));
  }

  getComprasTrocasDevolucao(filialId: number): Observable<ApiResponse<Compra[]>> {
    return this.api
      .get<ApiResponse<CompraRecebida[]>>(
        'getComprasTrocasDevolucao',
        `/filial/${filialId}/loja/compras/N,T,D/${FINALIZADAS}`,
      )
      .pipe(map(comCompras));
  }

  /** `data` of the reply is a text to show to the customer. */
  cancelarCompra(filialId: number, compraId: number, observacao: string): Observable<ApiResponse<string>> {
    return this.api.post('cancelarCompra', `/filial/${filialId}/loja/compras/delete/${compraId}`, { observacao });
  }

  repetirCompra(
    filialId: number,
    cdId: number,
    compraId: number,
    calada = false,
  ): Observable<ApiResponse<ResultadoInclusaoCarrinho>> {
    return this.api.post(
      'repetirCompra',
      `${this.api.filialAndCdUrl(filialId, cdId)}/carrinhos/incluir_compra_anterior`,
      { compra_id: compraId },
      { calada },
    );
  }

  continuarComprando(filialId: number, compraId: number): Observable<ApiResponse> {
    return this.api.post('continuarComprando', `/filial/${filialId}/loja/compras/continuar-comprando/${compraId}`, {});
  }

  /** Emits `valor_taxa: null` if the store has no service fee. */
  getTaxaServico(valorCompra: number | null | undefined, filialId: number, cdId: number): Observable<TaxaServico> {
    // An amount of 0, null or undefined leaves the query out; 62 gives
    // `/taxa_servico/?valorCompra=62`. Unlike the other methods, this one emits the fee itself,
    // not the reply around it, and takes the amount before the ids.
    return this.api
      .get<ApiResponse<TaxaServico | null>>(
        'getTaxaServico',
        `${this.api.filialAndCdUrl(filialId, cdId)}/taxa_servico/${valorCompra ? `?valorCompra=${valorCompra}` : ''}`,
      )
      .pipe(map(({ data }) => data ?? { valor_taxa: null }));
  }
}
