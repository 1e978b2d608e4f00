import { Recusa } from '../http/recusa.ts';
import type { Mundo } from '../mundo.ts';
import { agenda, tiposEntrega } from './locais.ts';

/** How and when a purchase is brought. */
export class Entregas {
  private readonly mundo: Mundo;

  constructor(mundo: Mundo) {
    this.mundo = mundo;
  }

  /** A slot that is no longer offered is refused, here as in the payment. */
  horario(tipoEntregaId: number | null, chave: string | null) {
    const tipo = this.tipos().find(({ id }) => id === tipoEntregaId);
    if (!tipo) throw new Recusa(422, 'Esta forma de entrega não está disponível.');
    const horario = this.horarios(tipo.tipo_entrega_id ?? tipo.id).find(({ key }) => key === chave);
    if (!horario) throw new Recusa(422, 'O horário escolhido não está mais disponível.');
    return horario;
  }

  tipos(enderecoCep?: string) {
    const todos = tiposEntrega();
    return enderecoCep === '08008000' ? todos.filter(({ retirada_loja }) => retirada_loja) : todos;
  }

  horarios(tipoEntregaId: number) {
    return this.mundo.interruptores['horario_expirado'] === true
      ? agenda(tipoEntregaId).slice(2)
      : agenda(tipoEntregaId);
  }
}
