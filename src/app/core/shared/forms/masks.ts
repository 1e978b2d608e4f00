/** For ngx-mask: "0" is a digit. */
export const Masks = {
  celular: '(00) 00000-0000',
  telefone: '(00) 0000-0000',
  telefoneOuCelular: '(00) 0000-0000||(00) 00000-0000',
  cep: '00000-000',
  cpf: '000.000.000-00',
  cnpj: '00.000.000/0000-00',
  // Not "d0/M0/0000": while a date is being corrected, that mask would delete digits that don't fit for the moment.
  data: '00/00/0000',
};
