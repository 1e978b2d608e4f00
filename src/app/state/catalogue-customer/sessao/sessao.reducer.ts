import { type BaseState } from '@app/state/base/base-state';
import { RequestStatus } from '@app/state/base/request-status';

export const sessaoFeatureKey = 'sessao';

export type SessaoState = BaseState<{ sessaoId: string } | null, string>;

export const initialSessaoState: SessaoState = { data: null, status: RequestStatus.PENDING, error: '' };
