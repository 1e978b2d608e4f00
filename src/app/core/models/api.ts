export interface Paginator {
  /** From 1. */
  page: number;
  total_pages: number;
  items_per_page: number;
  total_items: number;
}

/** The store API's reply. */
export interface ApiResponse<Data = unknown> {
  data: Data;
  paginator?: Paginator;
  success?: boolean;
  /** Set when the store refuses a request although the status is 200. */
  error?: unknown;
}

/** What every reply of the platform's web services may hold beside its own field. */
export interface WsResponse {
  success?: boolean;
  error?: unknown;
  /** A text for the customer. */
  message?: string;
}

/** The body of a refusal, as far as the app reads it. */
export interface ApiErrorBody {
  errors?: { message: string }[];
  error?: string | ({ message?: string } & Record<string, unknown>);
  message?: string;
  /** Set by the store API's client, not by the server. */
  errorCode?: string | undefined;
}

/** A failed request as effects and pages see it. */
export interface ApiError {
  /** 0 when no answer arrived. */
  readonly status: number;
  readonly url?: string | null;
  /** The transport's own words. */
  readonly message?: string;
  /** True if no message may follow: the customer has read one already, or needn't know. */
  readonly jaAvisada?: boolean;
  /** The body that the server sent: as a rule an `ApiErrorBody`, at times a text or nothing. */
  // eslint-disable-next-line @typescript-eslint/no-explicit-any -- Angular's `HttpErrorResponse` has this type
  readonly error: any;
}

export interface ApiMessage {
  title: string;
  message: string;
}
