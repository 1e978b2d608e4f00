/*
 * Reads whether a store delivers, what delivery costs and which time slots it has. The methods
 * unwrap the reply and emit its `data` alone, so callers never see the `ApiResponse`. Where
 * `requireData` does the unwrapping, a reply without `data` is refused instead of being passed on
 * as undefined. Some requests are silent, and their callers must then handle the error.
 */
import { inject, Injectable } from '@angular/core';
import { map, share, type Observable } from 'rxjs';
import { ApiService } from '@app/core/api/api.service';
import { pathValue } from '@app/core/api/path-value';
import { requireData } from '@app/core/api/refuse-without';
import { type ApiResponse } from '@app/core/models/api';
import { type TipoCliente } from '@app/core/models/tabelas/tipo-cliente';
import { type FretePorCep, type Horario, type TipoEntrega } from '@app/core/models/tipo-entrega';

export interface HorariosEntrega {
  horarios_formatados: Horario[];
  /**
   * The type is `unknown`, so code that reads this must first check its form.
   */
  horarios_formatados_calendario?: unknown;
}

@Injectable({ providedIn: 'root' })
export class TipoEntregaApiService {
  private readonly api = inject(ApiService);

  /**
   * Emits the server's answer from `data`, so false means that the store doesn't deliver, not that
   * the request failed.
   */
  realizaEntrega(filialId: number): Observable<boolean> {
    return this.api
      .get<ApiResponse<boolean>>('realizaEntrega', `/filial/${filialId}/loja/tipo_entregas/realiza_entrega`)
      .pipe(map(({ data }) => data));
  }

  /**
   * The postcode is a string that becomes a path segment, so it goes through `pathValue` first. A
   * null list reaches the caller as an empty one.
   */
  getFretesPorCep(filialId: number, cep: string): Observable<FretePorCep[]> {
    return this.api
      .getLista<FretePorCep>(
        'getFretesPorCep',
        `/filial/${filialId}/loja/tipo_entregas/calcular_frete_cep/cep/${pathValue(cep)}`,
      )
      .pipe(map(({ data }) => data));
  }

  getTipoEntregaPadrao(
    filialId: number,
    cdId: number,
    enderecoId: number,
    totalItens: number,
    compraId: number,
  ): Observable<TipoEntrega[]> {
    // This request isn't silent, unlike the other reads that use `requireData`, so a failure can
    // already show a message before the caller handles it.
    return this.api
      .get<ApiResponse<TipoEntrega[]>>(
        'getTipoEntregaPadrao',
        `${this.api.filialAndCdUrl(filialId, cdId)}/compras/checkout/calcular_frete/endereco/${enderecoId}/total_itens/${totalItens}/compra/${compraId}/tipo_entrega_padrao`,
      )
      .pipe(requireData());
  }

  /** Shows no message if the request fails: the caller shows one. */
  getTiposEntregasEndereco(
    filialId: number,
    cdId: number,
    enderecoId: number,
    totalItens: number,
    pesoItens: number,
    tipoCliente: TipoCliente,
  ): Observable<TipoEntrega[]> {
    // `getLista` turns a null list into an empty one, which then counts as data: callers get an
    // empty list if no delivery is possible, but an error if `data` is missing. With `share`,
    // subscribers to the same returned observable use one request while it is under way. A new
    // call to the method, or a subscription after the end, sends another one.
    return this.api
      .getLista<TipoEntrega>(
        'getTiposEntregasEndereco',
        `${this.api.filialAndCdUrl(filialId, cdId)}/compras/checkout/calcular_frete/endereco/${enderecoId}/total_itens/${totalItens}?peso_itens=${pesoItens}&tipo_cliente=${tipoCliente}`,
        { calada: true },
      )
      .pipe(requireData(), share());
  }

  /**
   * Reads one type of delivery with its slots. Emits it as the only element of a list. Shows no message if the request
   * fails: the caller may show one.
   */
  getTipoEntrega(
    filialId: number,
    cdId: number,
    enderecoId: number,
    totalItens: number,
    tipoEntregaId: number,
  ): Observable<TipoEntrega[]> {
    // The type of delivery is in the path, but the reply is still a list, so callers must take its
    // first element.
    return this.api
      .get<ApiResponse<TipoEntrega[]>>(
        'getTipoEntrega',
        `${this.api.filialAndCdUrl(filialId, cdId)}/compras/checkout/calcular_frete/endereco/${enderecoId}/total_itens/${totalItens}/tipo_entrega/${tipoEntregaId}`,
        { calada: true },
      )
      .pipe(requireData());
  }

  /** Shows no message if the request fails: the caller shows one. */
  getHorarios(filialId: number, cdId: number, tipoEntregaId: number | ''): Observable<HorariosEntrega> {
    // The slots belong to the type of delivery, with no address or purchase in the path.
    return this.api
      .get<ApiResponse<HorariosEntrega>>(
        'getHorarios',
        `${this.api.filialAndCdUrl(filialId, cdId)}/tipo_entregas/${tipoEntregaId}/agenda`,
        { calada: true },
      )
      .pipe(requireData());
  }
}
