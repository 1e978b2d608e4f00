import { type CentroDistribuicao } from '@app/core/models/centro-distribuicao';
import { TipoExibicaoRetirada } from '@app/core/models/tabelas/tipo-exibicao-retirada';
import { linhaDeEndereco } from '@app/core/shared/linha-de-endereco';

export const enderecoDoCd = ({ endereco }: CentroDistribuicao, comComplemento = false): string => {
  const { logradouro, numero, complemento, bairro, cidade, estado } = endereco;
  const lugar = linhaDeEndereco`${comComplemento ? complemento : ''} - ${bairro}`;
  return linhaDeEndereco`${logradouro}, ${numero}, ${lugar} - ${cidade} - ${estado}`;
};

/** Returns the store's address if customers may see it. Empty if the store shows a note instead, or nothing. */
export const enderecoExibido = (cd: CentroDistribuicao): string =>
  cd.tipo_exibicao_retirada === TipoExibicaoRetirada.ENDERECO ? enderecoDoCd(cd, true) : '';
