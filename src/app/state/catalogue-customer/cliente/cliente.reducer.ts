import { type ApiErrorBody } from '@app/core/models/api';
import { type Cliente } from '@app/core/models/cliente';
import { type ConsultaSms } from '@app/core/models/consulta-sms';
import { type BaseState } from '@app/state/base/base-state';
import { RequestStatus } from '@app/state/base/request-status';

export const clienteFeatureKey = 'cliente';

interface ClienteData {
  cliente: Cliente | null;
  token: string | null;
  solicitacaoPin: ConsultaSms | null;
}

export type ClienteState = BaseState<ClienteData, ApiErrorBody | string | null>;

export const initialClienteState: ClienteState = {
  data: { cliente: null, token: null, solicitacaoPin: null },
  status: RequestStatus.PENDING,
  error: null,
};
