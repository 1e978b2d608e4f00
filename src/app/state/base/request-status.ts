/**
 * The stages of a request.
 */
export const RequestStatus = {
  PENDING: 'pending',
  LOADING: 'loading',
  SUCCESS: 'success',
  ERROR: 'error',
} as const;
export type RequestStatus = (typeof RequestStatus)[keyof typeof RequestStatus];

/**
 * True after a failure too: the request has ended, but there may be no data.
 */
export const isLoaded = (status: RequestStatus): boolean =>
  status === RequestStatus.SUCCESS || status === RequestStatus.ERROR;
