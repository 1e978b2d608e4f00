/*
 * Turns the store's questions into a form with one control for each question, keyed by the
 * question's id, and tells when a touched control still lacks a valid answer.
 */
import { Injectable } from '@angular/core';
import { FormControl, FormRecord, Validators } from '@angular/forms';
import { type Pergunta } from '@app/core/models/pergunta';

export type PerguntasForm = FormRecord<FormControl<string | null>>;

@Injectable({ providedIn: 'root' })
export class PerguntasService {
  generateFormGroupByPerguntas(perguntas: Pergunta[]): PerguntasForm {
    const form: PerguntasForm = new FormRecord({});
    for (const { id, obrigatoria, cliente_pergunta_resposta } of perguntas) {
      // An empty stored answer becomes null as well, so an unanswered question starts with the
      // same value either way.
      const resposta = cliente_pergunta_resposta?.resposta || null;
      form.addControl(String(id), new FormControl(resposta, obrigatoria ? Validators.required : null));
    }
    return form;
  }

  /** True if the question needs an answer, and the customer has left it out. */
  faltaResposta({ id }: Pergunta, form: PerguntasForm): boolean {
    const controle = form.controls[id];
    return Boolean(controle?.touched && controle.invalid);
  }
}
