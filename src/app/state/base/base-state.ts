import { type RequestStatus } from '@app/state/base/request-status';

/** What every feature and every page-local store holds; features add fields of their own. */
export interface BaseState<Data = unknown, Failure = unknown> {
  data: Data;
  status: RequestStatus;
  /** Null, or what the last failure left. */
  error: Failure;
}
