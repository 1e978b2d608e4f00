/** For ngx-mask: "0" is a digit, "d0" a day, "M0" a month. */
export const Masks = {
  celular: '(00) 00000-0000',
  telefone: '(00) 0000-0000',
  cep: '00000-000',
  cpf: '000.000.000-00',
  cnpj: '00.000.000/0000-00',
  data: 'd0/M0/0000',
};
