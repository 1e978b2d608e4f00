const celular = String.raw`(^\([1-9]\d\)\s9\s?\d{4}-\d{4}$)`;
const telefone = String.raw`(^\([1-9]\d\)\s?\d{4}-\d{4}$)`;
const email = String.raw`(^[a-zA-Z0-9!#$%&'*+/=?^_\`{|}~.-]+@[a-zA-Z0-9-]+\.[a-zA-Z0-9-.]+$)`;
const cpf = String.raw`(^\d{3}\.\d{3}\.\d{3}-\d{2}$)`;
const cnpj = String.raw`(^\d{2}\.\d{3}\.\d{3}\/\d{4}-\d{2}$)`;

/** Regular expressions for `Validators.pattern`. The texts must have the punctuation that `Masks` adds. */
export const ValidationPatterns = {
  celular,
  telefone,
  email,
  cpf,
  cnpj,
  emailCpfCnpj: [email, cpf, cnpj].join('|'),
  emailTelefoneCelular: [email, telefone, celular].join('|'),
  cnpjCpf: [cnpj, cpf].join('|'),
};
