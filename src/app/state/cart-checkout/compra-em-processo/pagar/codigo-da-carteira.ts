import { maxBy } from 'es-toolkit';
import { toDate } from '@app/core/api/dates';
import { type CompraEmProcesso } from '@app/core/models/compra-em-processo';
import { type CompraPagamento } from '@app/core/models/finalizacao-compra';

/** For how many seconds a customer can pay with a wallet's code, such as a PIX code. */
export const TEMPO_LIMITE = 300;

const criadoEm = ({ created }: CompraPagamento) => toDate(created)?.getTime() ?? 0;

type Compra = Pick<CompraEmProcesso, 'compra_pagamentos'> | null | undefined;

/**
 * Returns the latest payment in a digital wallet, even if its code has expired. The purchase may also have older wallet
 * payments.
 */
export const pagamentoDaCarteira = (compra: Compra): CompraPagamento | undefined =>
  maxBy(compra?.compra_pagamentos.filter(({ carteira_digital }) => carteira_digital) ?? [], criadoEm);

/** Returns for how many more seconds the customer can pay with the wallet's code. `agora`: the store's time, in ms. */
export const segundosRestantes = (pagamento: CompraPagamento | undefined, agora: number): number => {
  const created = pagamento && criadoEm(pagamento);
  return created ? TEMPO_LIMITE - Math.trunc((agora - created) / 1000) : 0;
};

/**
 * True while the customer can still pay with the wallet's code. Another payment could then make the customer pay twice.
 */
export const temCodigoAberto = (compra: Compra, agora: number): boolean =>
  segundosRestantes(pagamentoDaCarteira(compra), agora) > 0;
