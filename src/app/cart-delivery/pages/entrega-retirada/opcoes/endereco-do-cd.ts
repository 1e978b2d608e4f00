/*
 * Builds the one-line address of a store, either unconditionally or only when the store's display
 * type allows it.
 */
import { type CentroDistribuicao } from '@app/core/models/centro-distribuicao';
import { TipoExibicaoRetirada } from '@app/core/models/tabelas/tipo-exibicao-retirada';
import { linhaDeEndereco } from '@app/core/shared/linha-de-endereco';

/**
 * Does not look at `tipo_exibicao_retirada`: a caller that must respect it goes through
 * `enderecoExibido`, which also asks for the complement.
 */
export const enderecoDoCd = ({ endereco }: CentroDistribuicao, comComplemento = false): string => {
  const { logradouro, numero, complemento, bairro, cidade, estado } = endereco;
  const lugar = linhaDeEndereco`${comComplemento ? complemento : ''} - ${bairro}`;
  return linhaDeEndereco`${logradouro}, ${numero}, ${lugar} - ${cidade} - ${estado}`;
};

/** The store's address for the screen; '' if customers may not see the address. */
export const enderecoExibido = (cd: CentroDistribuicao): string =>
  cd.tipo_exibicao_retirada === TipoExibicaoRetirada.ENDERECO ? enderecoDoCd(cd, true) : '';
