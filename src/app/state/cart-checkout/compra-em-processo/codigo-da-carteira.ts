import { maxBy } from 'es-toolkit';
import { toDate } from '@app/core/api/dates';
import { type CompraEmProcesso } from '@app/core/models/compra-em-processo';
import { type CompraPagamento } from '@app/core/models/finalizacao-compra';

/** For how long a wallet's code can be paid, in seconds. */
export const TEMPO_LIMITE = 300;

const criadoEm = ({ created }: CompraPagamento) => toDate(created)?.getTime() ?? 0;

type Compra = Pick<CompraEmProcesso, 'compra_pagamentos'> | null | undefined;

/** The wallet's payment, whether or not it can still be paid. The last one: those that have expired may stay. */
export const pagamentoDaCarteira = (compra: Compra): CompraPagamento | undefined =>
  maxBy(compra?.compra_pagamentos.filter(({ carteira_digital }) => carteira_digital) ?? [], criadoEm);

/** By the store's time. */
export const segundosRestantes = (pagamento: CompraPagamento | undefined, agora: number): number => {
  const created = pagamento && criadoEm(pagamento);
  return created ? TEMPO_LIMITE - Math.trunc((agora - created) / 1000) : 0;
};

/** Whoever pays in another way as well pays twice. */
export const temCodigoAberto = (compra: Compra, agora: number): boolean =>
  segundosRestantes(pagamentoDaCarteira(compra), agora) > 0;
