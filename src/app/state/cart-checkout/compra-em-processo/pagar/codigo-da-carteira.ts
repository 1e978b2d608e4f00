import { maxBy } from 'es-toolkit';
import { toDate } from '@app/core/api/dates';
import { type CompraEmProcesso } from '@app/core/models/compra-em-processo';
import { type CompraPagamento } from '@app/core/models/finalizacao-compra';

/** For how long a wallet's code, such as a PIX code, can be paid; in seconds. */
export const TEMPO_LIMITE = 300;

const criadoEm = ({ created }: CompraPagamento) => toDate(created)?.getTime() ?? 0;

type Compra = Pick<CompraEmProcesso, 'compra_pagamentos'> | null | undefined;

/** The purchase's latest payment by wallet, even if its code has expired. The store may also keep earlier codes. */
export const pagamentoDaCarteira = (compra: Compra): CompraPagamento | undefined =>
  maxBy(compra?.compra_pagamentos.filter(({ carteira_digital }) => carteira_digital) ?? [], criadoEm);

/** For how long the code can still be paid. `agora`: the store's time. */
export const segundosRestantes = (pagamento: CompraPagamento | undefined, agora: number): number => {
  const created = pagamento && criadoEm(pagamento);
  return created ? TEMPO_LIMITE - Math.trunc((agora - created) / 1000) : 0;
};

/** The customer can still pay the code in a wallet, and would pay twice if the purchase were paid in another way. */
export const temCodigoAberto = (compra: Compra, agora: number): boolean =>
  segundosRestantes(pagamentoDaCarteira(compra), agora) > 0;
