import { type CentroDistribuicao } from '@app/core/models/centro-distribuicao';

export const enderecoDoCd = ({ endereco }: CentroDistribuicao, comComplemento = false): string => {
  const { logradouro = '', numero = '', complemento, bairro = '', cidade = '', estado = '' } = endereco;
  const depoisDoNumero = comComplemento && complemento ? `${complemento} - ` : '';
  return `${logradouro}, ${numero}, ${depoisDoNumero}${bairro} - ${cidade} - ${estado}`;
};
