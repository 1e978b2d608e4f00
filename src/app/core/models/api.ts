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
  /** Set if the store refuses the request. The HTTP status may be 200 even then. */
  error?: unknown;
}

/** The fields that any reply of the platform's web services may have. */
export interface WsResponse {
  success?: boolean;
  error?: unknown;
  /** A text for the customer. */
  message?: string;
}

export interface ApiErrorBody {
  errors?: { message: string }[];
  error?: string | ({ message?: string } & Record<string, unknown>);
  message?: string;
  /** The key of a text in `api-messages.ts`. Added by `ApiService`, not sent by the server. */
  errorCode?: string | undefined;
}

export interface ApiError {
  /** The HTTP status, or 0 if no answer has arrived. */
  readonly status: number;
  readonly url?: string | null;
  /** Angular's technical description of the failure. Not for the customer. */
  readonly message?: string;
  /**
   * True if the app must not show a message about this failure: the customer has already been told, has cancelled the
   * action, or has logged out.
   */
  readonly jaAvisada?: boolean;
  /** The body of the answer: usually an `ApiErrorBody`, sometimes a text or null. */
  // eslint-disable-next-line @typescript-eslint/no-explicit-any -- Angular's `HttpErrorResponse` has this type
  readonly error: any;
}

export interface ApiMessage {
  title: string;
  message: string;
}
