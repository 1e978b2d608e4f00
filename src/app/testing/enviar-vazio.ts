import { HttpBackend } from '@angular/common/http';
import { ApplicationRef } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { espero } from '@app/testing/espero';
import { apertar, get } from '@app/testing/visit';

/**
 * Empties all fields of the form with this button, and presses the button. Expects that each mandatory field says what
 * is missing, and that the app sends nothing. A "*" in the label marks the mandatory fields; without any "*", all are.
 */
export const enviarVazio = async (em: HTMLElement, botao: string) => {
  const formulario = await espero(() => {
    const botoes = [...em.querySelectorAll('button')].filter(({ textContent }) => textContent.trim() === botao);
    const formularios = botoes
      .filter((um) => !um.closest('[inert], .ion-page-hidden'))
      .map((um) => um.closest<HTMLElement>('qor-modal, .ion-page'));
    return formularios.find((um) => um?.querySelector('qor-field')) ?? expect.fail(`no form with "${botao}"`);
  });
  await get(ApplicationRef).whenStable(); // the form may still be loading
  const campos = [...formulario.querySelectorAll('qor-field')]
    .filter((campo) => !campo.closest('[hidden], [inert]'))
    .map((campo) => {
      const controle = campo.querySelector<HTMLInputElement>('input, textarea') ?? expect.fail('a field without input');
      const nome = controle.labels?.[0]?.textContent ?? controle.getAttribute('aria-label') ?? controle.placeholder;
      return { campo, controle, nome: nome.trim() };
    });
  for (const { controle } of campos) {
    // The text of a select (`combobox`) can't be deleted.
    if (!controle.value || controle.disabled || controle.getAttribute('role') === 'combobox') continue;
    controle.value = '';
    controle.dispatchEvent(new Event('input', { bubbles: true }));
  }
  const comEstrela = campos.filter(({ nome }) => nome.endsWith('*'));
  const vazios = (comEstrela.length ? comEstrela : campos).filter(({ controle }) => !controle.value);
  expect(vazios.length).toBeGreaterThan(0);

  const pedir = vi.spyOn(TestBed.inject(HttpBackend), 'handle');
  await apertar(formulario, botao);
  await get(ApplicationRef).whenStable();
  const calados = vazios.filter(({ campo }) => !campo.querySelector('.error:not(.hide) .message')?.textContent.trim());
  expect(calados.map(({ nome }) => nome)).toEqual([]);
  expect(pedir.mock.calls.filter(([{ method }]) => method !== 'GET')).toEqual([]);
  pedir.mockRestore();
};
