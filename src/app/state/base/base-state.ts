import { type RequestStatus } from '@app/state/base/request-status';

export interface BaseState<Data = unknown, Failure = unknown> {
  data: Data;
  status: RequestStatus;
  /** The last failure; null after a success. */
  error: Failure;
}
