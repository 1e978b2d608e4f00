import { type Endereco } from '@app/core/models/endereco';
import { linhaDeEndereco } from '@app/core/shared/linha-de-endereco';
import { type CepData } from '@app/state/cart-checkout/cep/cep.facade';
import { ID_DO_VISITANTE } from '@app/state/cart-checkout/endereco/id-do-visitante';

/** Makes an address of a visitor's CEP, because a visitor has no saved addresses. */
export const cepAsEndereco = ({ cep, enderecoDoCep }: CepData): Endereco => {
  const { logradouro = '', bairro = '', cidade = '', sigla = '' } = enderecoDoCep ?? {};
  return {
    id: ID_DO_VISITANTE,
    ...{ titulo: cep, cep, logradouro, numero: '', bairro, cidade, sigla },
    // A CEP that stands for a whole town has no street: show the CEP instead.
    endereco_formatado: linhaDeEndereco`${logradouro || cep} - ${bairro} - ${cidade}/${sigla}`,
    desativado: false,
    principal: true,
  };
};
