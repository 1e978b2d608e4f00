/*
 * Reads products by department, tag, offer, collection and other criteria, and sends a customer's
 * requests about a product. The methods that return a list of products go through the private
 * method `listar`, which puts the store's URL before their path. The others call `ApiService`
 * directly, because they have another kind of reply or need other options. Paged methods return
 * one page per call, and the caller keeps count.
 */
import { inject, Injectable } from '@angular/core';
import { map, type Observable } from 'rxjs';
import { ApiService } from '@app/core/api/api.service';
import { comLista } from '@app/core/api/com-lista';
import { pathValue } from '@app/core/api/path-value';
import { refuseWithout } from '@app/core/api/refuse-without';
import { type ApiResponse } from '@app/core/models/api';
import { type AvaliacoesProduto } from '@app/core/models/avaliacao';
import { type Combo } from '@app/core/models/combo';
import { type DetalhesProduto } from '@app/core/models/detalhes-produto';
import { type Produto } from '@app/core/models/produto';

/** A product that the store doesn't have, but the customer would like to buy. */
export interface SolicitacaoProduto {
  /**
   * The only required field; the barcode and the remark may be missing or null.
   */
  produto: string;
  codigo_barras?: string | null;
  observacao?: string | null;
}

/**
 * The common result of the list methods: one page or one complete list, still inside its
 * `ApiResponse`.
 */
type Produtos = Observable<ApiResponse<Produto[]>>;

/** Sends requests about products. The methods' parameter `filtro` is a part of the URL's query, such as "marca=3". */
@Injectable({ providedIn: 'root' })
export class ProdutoApiService {
  private readonly api = inject(ApiService);

  /**
   * The filter follows `page` in the query, so it must not begin with "?" or "&". Page 2 with
   * "marca=3" gives "?page=2&marca=3".
   */
  getProdutosByDepartamento(
    filialId: number,
    cdId: number,
    departamentoId: number,
    filtro: string,
    page: number,
  ): Produtos {
    return this.listar(
      'getProdutosByDepartamento',
      filialId,
      cdId,
      `/classificacoes_mercadologicas/departamentos/${departamentoId}/produtos?page=${page}&${filtro}`,
    );
  }

  /**
   * A tag is text, unlike the numeric ids in the other paths, so it goes through `pathValue`
   * before it becomes a path segment.
   */
  getProdutosByTag(filialId: number, cdId: number, tag: string): Produtos {
    return this.listar('getProdutosByDepartamento', filialId, cdId, `/produtos/tag/${pathValue(tag)}`);
  }

  getProdutosBySecao(filialId: number, cdId: number, secaoId: number, filtro: string, page: number): Produtos {
    return this.listar(
      'getProdutosBySecao',
      filialId,
      cdId,
      `/classificacoes_mercadologicas/secoes/${secaoId}/produtos/ativos?page=${page}&${filtro}`,
    );
  }

  getFavoritos(filialId: number, cdId: number): Produtos {
    return this.listar('getFavoritos', filialId, cdId, '/produtos/favoritos');
  }

  /**
   * The query is fixed, so callers can't ask for exclusive offers here; `getOfertasExclusivas`
   * reads those from a path of its own.
   */
  getVitrine(filialId: number, cdId: number): Produtos {
    return this.listar('getVitrine', filialId, cdId, '/vitrines/produtos/disponiveis?oferta_exclusiva=false');
  }

  getVitrinesDedicadas(filialId: number, cdId: number, vitrineId: number): Produtos {
    // `getLista` replaces only a null list. `comLista` also covers a reply without `data`, so
    // callers get an empty list in both cases.
    return this.listar('getVitrinesDedicadas', filialId, cdId, `/vitrines/${vitrineId}/produtos`).pipe(map(comLista));
  }

  getOfertasExclusivas(filialId: number, cdId: number): Produtos {
    return this.listar('getOfertasExclusivas', filialId, cdId, '/ofertas_exclusivas/produtos');
  }

  getOfertasByTag(filialId: number, cdId: number, tag: string, page: number): Produtos {
    return this.listar('getOfertasByTag', filialId, cdId, `/ofertas/tag/${pathValue(tag)}/produtos?page=${page}`);
  }

  getOfertasById(filialId: number, cdId: number, ofertaId: number, filtro: string, page: number): Produtos {
    return this.listar('getOfertasById', filialId, cdId, `/ofertas/${ofertaId}/produtos?page=${page}&${filtro}`);
  }

  getTodasOfertas(filialId: number, cdId: number, filtro: string, page: number): Produtos {
    // An empty filter gives an empty string, which also leaves out the "&": page 1 gives
    // "?page=1", and with "marca=3" it gives "?page=1&marca=3".
    return this.listar('getTodasOfertas', filialId, cdId, `/produtos/em-oferta?page=${page}${filtro && `&${filtro}`}`);
  }

  /**
   * This list isn't paged. The filter is the whole query here, directly after the "?".
   */
  getFavoritosByDepartamento(filialId: number, cdId: number, departamentoId: number, filtro: string): Produtos {
    return this.listar(
      'getFavoritosByDepartamento',
      filialId,
      cdId,
      `/classificacoes_mercadologicas/departamentos/${departamentoId}/produtos/favoritos?${filtro}`,
    );
  }

  getMaisVendidos(filialId: number, cdId: number): Produtos {
    return this.listar('getMaisVendidos', filialId, cdId, '/produtos/mais_vendidos');
  }

  /**
   * `page` comes last because it is optional; without it, the caller gets the first page.
   */
  getColecoes(filialId: number, cdId: number, colecaoId: number, filtro: string, page = 1): Produtos {
    return this.listar('getColecoes', filialId, cdId, `/colecoes/${colecaoId}/produtos?page=${page}&${filtro}`);
  }

  /** Shows no message if the request fails: the callers tell the customer. */
  solicitarProduto(filialId: number, solicitacao: SolicitacaoProduto): Observable<ApiResponse> {
    const path = `/filial/${filialId}/loja/produtos/solicitacao/adicionar`;
    // `refuseWithout` looks at `success`, so that a reply that denies the request doesn't reach
    // the callers as a success.
    return this.api
      .post<ApiResponse>('solicitarProduto', path, solicitacao, { calada: true })
      .pipe(refuseWithout(({ success }) => success));
  }

  /** Shows no message if the request fails: the caller opens a dialog or shows the message itself. */
  getDetalhes(filialId: number, cdId: number, produtoId: number): Observable<ApiResponse<DetalhesProduto>> {
    const path = `${this.api.filialAndCdUrl(filialId, cdId)}/produtos/${produtoId}/detalhes`;
    return this.api.get('getDetalhes', path, { calada: true });
  }

  /**
   * Passes true for `calada`, so a failure shows the customer no message.
   * `getSimilaresCompareDisponiveis` doesn't, so the two aren't interchangeable where a failure
   * should stay silent.
   */
  getSimilaresCompare(filialId: number, cdId: number, produtoId: number, limit = 10): Produtos {
    return this.listar(
      'getSimilaresCompare',
      filialId,
      cdId,
      `/produtos/${produtoId}/similares_comparacao?limit=${limit}`,
      true,
    );
  }

  getSimilaresCompareDisponiveis(filialId: number, cdId: number, produtoId: number, limit = 10): Produtos {
    return this.listar(
      'getSimilaresCompareDisponiveis',
      filialId,
      cdId,
      `/produtos/${produtoId}/similares_comparacao/disponiveis?limit=${limit}`,
    );
  }

  /**
   * `limit` goes to the server in the query; nothing here cuts the list if the reply is longer. A
   * failure shows no message.
   */
  getLeveTambem(filialId: number, cdId: number, produtoId: number, limit = 10): Produtos {
    return this.listar('getLeveTambem', filialId, cdId, `/produtos/${produtoId}/associados?limit=${limit}`, true);
  }

  /**
   * A product may belong to no combo, so `data` can be undefined and callers must check it. A
   * failure shows no message.
   */
  getCombo(filialId: number, cdId: number, produtoId: number): Observable<ApiResponse<Combo | undefined>> {
    return this.api.get(
      'getCombo',
      `${this.api.filialAndCdUrl(filialId, cdId)}/produtos/${produtoId}/combos_pertencente`,
      { calada: true },
    );
  }

  /**
   * The path has no `cdId`, so the reviews are asked for the whole `filial`. `data` can be
   * undefined here too.
   */
  getAvaliacoes(filialId: number, produtoId: number): Observable<ApiResponse<AvaliacoesProduto | undefined>> {
    return this.api.get('getAvaliacoes', `/filial/${filialId}/loja/produtos/${produtoId}/avaliacoes`);
  }

  /**
   * The product is identified by the path alone, so the body may be left out; an empty object is
   * then sent.
   */
  aviseMeProdutoIndisponivel(filialId: number, cdId: number, produtoId: number, body = {}): Observable<ApiResponse> {
    return this.api.post(
      'aviseMeProdutoIndisponivel',
      `${this.api.filialAndCdUrl(filialId, cdId)}/avisos/produto/${produtoId}/quando_chegar`,
      body,
    );
  }

  /**
   * Sends the request for the list methods. `path` is appended as it is, so it must begin with a
   * slash and may carry its own query. `operacao` is passed on to `ApiService`. Unless `calada` is
   * true, a failed request can show the customer a message.
   */
  private listar(operacao: string, filialId: number, cdId: number, path: string, calada = false): Produtos {
    return this.api.getLista(operacao, this.api.filialAndCdUrl(filialId, cdId) + path, { calada });
  }
}
