import { type Endereco } from '@app/core/models/endereco';
import { type CepData } from '@app/state/cart-checkout/cep/cep.reducer';

/** A visitor has no addresses: the CEP stands for one. */
export const cepAsEndereco = ({ cep, enderecoDoCep }: CepData): Endereco => {
  const { logradouro = '', bairro = '', cidade = '', sigla = '', uf = '' } = enderecoDoCep ?? {};
  return {
    id: 1,
    titulo: cep,
    cep,
    ...{ logradouro, numero: '', bairro, cidade, sigla },
    endereco_formatado: enderecoDoCep ? `${logradouro} - ${bairro} ${cidade} / ${uf}` : '',
    desativado: false,
    principal: true,
  };
};
