import { Injectable } from '@angular/core';

export const FORMA_PAGAMENTO_FILE_PATH = 'files/forma_pagamentos';

/**
 * The base URL for a kind of file. It is undefined until the `filial` has loaded, and file names stay unchanged until
 * then.
 */
type Localizacao = string | undefined;
type Arquivo = string | null | undefined;

/**
 * Puts the base URL before the file names in a record. Also adds the unit "UN" to products without a unit. Returns
 * copies, because the given records may be frozen.
 */
@Injectable({ providedIn: 'root' })
export class BucketsService {
  addBucketProduto<Produto extends { imagem?: Arquivo; unidade_sigla?: string | null }>(
    produto: Produto,
    localizacao: Localizacao,
  ): Produto {
    return { ...this.addBucketCategoria(produto, localizacao), unidade_sigla: produto.unidade_sigla || 'UN' };
  }

  addBucketCategoria<Categoria extends { imagem?: Arquivo }>(
    categoria: Categoria,
    localizacao: Localizacao,
  ): Categoria {
    return { ...categoria, imagem: complete(localizacao, categoria.imagem) };
  }

  addBucketCombo<Combo extends { produtos: { imagem?: Arquivo }[] }>(combo: Combo, localizacao: Localizacao): Combo {
    return { ...combo, produtos: combo.produtos.map((produto) => this.addBucketProduto(produto, localizacao)) };
  }

  addBucketFormaPagamento<Forma extends { logomarca?: Arquivo }>(forma: Forma, localizacao: Localizacao): Forma {
    return { ...forma, logomarca: completeLogo(localizacao, forma.logomarca) };
  }

  addBucketCompraPagamento<Pagamento extends { forma_pagamento?: { logo?: Arquivo } }>(
    pagamento: Pagamento,
    localizacao: Localizacao,
  ): Pagamento {
    const { forma_pagamento } = pagamento;
    if (!forma_pagamento) return { ...pagamento };
    const logo = completeLogo(localizacao, forma_pagamento.logo);
    return { ...pagamento, forma_pagamento: { ...forma_pagamento, logo } };
  }

  /** The store sends no logo for saved cards, but has a logo file named after each card brand. */
  addBucketCartao<Cartao extends { bandeira?: Arquivo; logomarca?: Arquivo }>(
    cartao: Cartao,
    localizacao: Localizacao,
  ): Cartao {
    const { bandeira } = cartao;
    return { ...cartao, logomarca: completeLogo(localizacao, bandeira && `${bandeira}.png`) };
  }
}

const complete = (localizacao: Localizacao, arquivo: Arquivo): Arquivo =>
  localizacao && arquivo ? `${localizacao}/${arquivo}` : arquivo;

const completeLogo = (localizacao: Localizacao, arquivo: Arquivo): Arquivo =>
  complete(localizacao && `${localizacao}/${FORMA_PAGAMENTO_FILE_PATH}`, arquivo);
