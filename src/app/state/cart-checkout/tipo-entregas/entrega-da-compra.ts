import { inject } from '@angular/core';
import { Storage } from '@app/core/environment/tokens';
import { ClienteTokenService } from '@app/core/http/cliente-token.service';
import { type CompraEmProcesso } from '@app/core/models/compra-em-processo';
import { type TipoEntrega } from '@app/core/models/tipo-entrega';

export const ENTREGA_DA_COMPRA = 'entrega-da-compra';

export type EntregaDaCompra = Pick<TipoEntrega, 'id' | 'retirada' | 'horario_selecionado'>;

/** No other purchase gets the choice, nor another login. */
export const donoDaEntrega = (compraId: number, marca: string): string => `${compraId} ${marca}`;

/** What the customer has chosen since a purchase was made, or else its own. */
export const injectEntregaDaCompra = () => {
  const storage = inject(Storage);
  const clienteTokenService = inject(ClienteTokenService);
  return ({ id, tipo_entrega }: CompraEmProcesso): EntregaDaCompra => {
    const guardada = JSON.parse(storage.getItem(ENTREGA_DA_COMPRA) ?? '{}') as Partial<Record<string, EntregaDaCompra>>;
    return guardada[donoDaEntrega(id, clienteTokenService.marca())] ?? tipo_entrega;
  };
};
