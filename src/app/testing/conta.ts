/*
 * Shared steps for tests that fill in a customer's data: reading messages, pasting a code, and
 * completing the address and personal parts of a form. `quaseCadastrado` joins the last two into a
 * sign-up.
 */
import { espero } from '@app/testing/espero';
import { apertar, digitar, vejo } from '@app/testing/visit';

/**
 * Searches the whole document, so messages outside the current page are found too.
 */
export const avisos = () => [...document.querySelectorAll('qor-message')].map(({ textContent }) => textContent.trim());

/**
 * Pastes the whole code into the third box, not the first. The event is a plain one with
 * `clipboardData` added, and it bubbles, so listeners on parent elements get it too.
 */
export const colar = (pagina: HTMLElement, codigo: string) =>
  espero(() => {
    const caixa = pagina.querySelector<HTMLInputElement>('[aria-label="Dígito 3"]') ?? expect.fail('no boxes');
    const colagem = Object.assign(new Event('paste', { bubbles: true }), {
      clipboardData: { getData: () => codigo },
    });
    caixa.dispatchEvent(colagem);
  });

export const endereco = async (pagina: HTMLElement) => {
  await digitar(pagina, 'CEP', '01310100');
  const rua = pagina.querySelector<HTMLInputElement>('[formcontrolname=logradouro]');
  // The street is never typed here: it must appear after the CEP has been entered, before the
  // remaining fields are filled in.
  await espero(() => expect(rua?.value).toBe('Avenida Paulista'));
  await digitar(pagina, 'NÚMERO', '10');
  await digitar(pagina, 'APELIDO', 'Casa');
};

export const pessoa = async (pagina: HTMLElement, email: string) => {
  await digitar(pagina, 'NOME*', 'Davi');
  await digitar(pagina, 'SOBRENOME', 'Melo');
  await digitar(pagina, 'CPF', '87654321007');
  await digitar(pagina, 'DATA DE NASCIMENTO', '01022000');
  await digitar(pagina, 'E-MAIL', email);
  await digitar(pagina, 'CELULAR', '11987659999');
};

/** Fills in the whole sign-up form, and leaves its last button unpressed. */
export const quaseCadastrado = async (pagina: HTMLElement) => {
  await endereco(pagina);
  await apertar(pagina, 'Avançar');
  await apertar(pagina, 'Pessoa Física');
  await pessoa(pagina, 'novo@mercado-demo.example');
  await apertar(pagina, 'Avançar');
  // Waits for the password step, whose fields are filled in next.
  await vejo('senha de acesso');
  await digitar(pagina, 'SENHA*', 'segredo9');
  await digitar(pagina, 'CONFIRMAR SENHA', 'segredo9');
  pagina.querySelector<HTMLElement>('[formcontrolname=termos_aceite] [role=checkbox]')?.click();
};
