export interface Paginator {
  /** The first page is 1. */
  page: number;
  total_pages: number;
  items_per_page: number;
  total_items: number;
}

export interface ApiResponse<Data = unknown> {
  data: Data;
  paginator?: Paginator;
  success?: boolean;
  /** Set if the store refuses the request, which may happen with status 200. */
  error?: unknown;
}

/** Any reply of the platform's web services may have these fields. Most have others, too. */
export interface WsResponse {
  success?: boolean;
  error?: unknown;
  /** A text for the customer. */
  message?: string;
}

/** The answer to a failed request. The server sends more fields, but the app reads only these. */
export interface ApiErrorBody {
  errors?: { message: string }[];
  error?: string | ({ message?: string } & Record<string, unknown>);
  message?: string;
  /** Added by `ApiService`, not sent by the server: the key of a text in `api-messages.ts`. */
  errorCode?: string | undefined;
}

/** A failed request as effects and pages see it. */
export interface ApiError {
  /** 0 if no answer has arrived. */
  readonly status: number;
  readonly url?: string | null;
  /** Angular's technical description of the failure. Not for the customer. */
  readonly message?: string;
  /** True if no message may be shown: the customer has read one already, or has cancelled or logged out. */
  readonly jaAvisada?: boolean;
  /** The answer's body: usually an `ApiErrorBody`, sometimes a text or null. */
  // eslint-disable-next-line @typescript-eslint/no-explicit-any -- Angular's `HttpErrorResponse` has this type
  readonly error: any;
}

export interface ApiMessage {
  title: string;
  message: string;
}
