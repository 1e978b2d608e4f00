/*
 * Checks that each of the modal's two buttons triggers its own output. Both outputs write to one
 * log, and a case passes if the log holds exactly the expected entry.
 */
import { TestBed } from '@angular/core/testing';
import { ModalPerguntasComponent } from '@app/checkout/modal-perguntas/modal-perguntas.component';
import { type Pergunta } from '@app/core/models/pergunta';

/**
 * Being optional, the question leaves the form valid without an answer, so "Responder" emits null
 * under the question's id.
 */
const pergunta = {
  id: 32,
  pergunta: 'Alguma orientação?',
  tipo: 'texto',
  insercao: 'pagamento',
  obrigatoria: false,
  cliente_pergunta_opcoes: [],
} as unknown as Pergunta;

it.each([
  ['Pular', ['pular']],
  ['Responder', ['salvar {"32":null}']],
])('"%s" does its own thing, once', (nome, feito) => {
  const modal = TestBed.createComponent(ModalPerguntasComponent);
  const feitos: string[] = [];
  modal.componentInstance.pularPerguntas.subscribe(() => feitos.push('pular'));
  modal.componentInstance.salvarPerguntas.subscribe((respostas) => feitos.push(`salvar ${JSON.stringify(respostas)}`));
  modal.componentRef.setInput('perguntas', [pergunta]);
  modal.detectChanges();
  const elemento = modal.nativeElement as HTMLElement;

  // If no button has that text, nothing is clicked and the empty log fails the comparison.
  [...elemento.querySelectorAll('button')].find(({ textContent }) => textContent.trim() === nome)?.click();

  expect(feitos).toEqual(feito);
});
