import { escape } from 'es-toolkit';
import { mensagemDoServidor } from '@app/core/api/mensagem-do-servidor';
import { isIncerta } from '@app/core/api/resposta-incerta';
import { type ApiError } from '@app/core/models/api';

/** What the dialog about a refusal says, after the store's own words: no toast is needed beside it. */
export const comMotivo = (recusa: ApiError, texto: string): string => {
  const motivo = isIncerta(recusa) ? null : mensagemDoServidor(recusa);
  return motivo ? `${escape(motivo)}<br><br>${texto}` : texto;
};
