import { type Endereco } from '@app/core/models/endereco';
import { linhaDeEndereco } from '@app/core/shared/linha-de-endereco';
import { type CepData } from '@app/state/cart-checkout/cep/cep.reducer';
import { ID_DO_VISITANTE } from '@app/state/cart-checkout/endereco/id-do-visitante';

/** A visitor has no addresses: on the screen, and only there, the CEP stands for one. */
export const cepAsEndereco = ({ cep, enderecoDoCep }: CepData): Endereco => {
  const { logradouro, bairro, cidade = '', sigla = '', uf } = enderecoDoCep ?? {};
  return {
    id: ID_DO_VISITANTE,
    titulo: cep,
    cep,
    ...{ logradouro: logradouro ?? '', numero: '', bairro: bairro ?? '', cidade, sigla },
    endereco_formatado: linhaDeEndereco`${logradouro} - ${bairro} ${cidade} / ${uf}`,
    desativado: false,
    principal: true,
  };
};
