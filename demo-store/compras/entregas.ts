import type { Horario } from '@app/core/models/tipo-entrega';
import { centavos } from '../catalogo/produtos.ts';
import { Recusa } from '../http/recusa.ts';
import type { Mundo } from '../mundo.ts';
import { agenda, ceps, tiposEntrega } from './locais.ts';

/** The store that delivers, the postal code (CEP) of the customer's address, and the products' weight in kg. */
export interface Trajeto {
  centro: number;
  cep: string;
  peso: number;
}

export const quandoChega = ({ key, date, labelMobileCalendario }: Horario) => ({
  data_entrega: new Date(key.replace(' ', 'T')),
  data_entrega_formatada: `${date.split('-').reverse().join('/')} ${labelMobileCalendario.replace('De ', 'das ')}`,
});

export class Entregas {
  private readonly mundo: Mundo;

  constructor(mundo: Mundo) {
    this.mundo = mundo;
  }

  /** Throws if the type or the slot isn't offered any more. */
  escolher(tipoEntregaId: number | null, chave: string | null, trajeto: Trajeto) {
    const tipo = this.tipos(trajeto).find(({ id }) => id === tipoEntregaId);
    if (!tipo) throw new Recusa(422, 'Esta forma de entrega não está disponível.');
    const horario = this.horarios(tipo.id).find(({ key }) => key === chave);
    if (!horario) throw new Recusa(422, 'O horário escolhido não está mais disponível.');
    return { tipo, horario, frete: centavos(tipo.frete - tipo.desconto) };
  }

  /** Returns the types of delivery and pick-up, but only pick-up if the store doesn't deliver to the CEP. */
  tipos({ centro, cep, peso }: Trajeto) {
    const entrega = ceps[cep]?.centros.includes(centro) && cep !== '08008000';
    return tiposEntrega(centro, peso).filter(({ retirada_loja }) => entrega || retirada_loja);
  }

  horarios(tipoEntregaId: number) {
    return this.mundo.interruptores['horario_expirado'] === true
      ? agenda(tipoEntregaId).slice(2)
      : agenda(tipoEntregaId);
  }
}
