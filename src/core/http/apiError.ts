import { camelCaseKeys } from './camelCaseKeys';
import { RequestError } from './sendRequest';

interface ApiErrorItem {
  errorCode?: string;
  message?: string;
}

/** The body of the response to a failed request, in camelCase. */
export interface ApiErrorBody {
  count?: number;
  errors?: ApiErrorItem[];
  error?: string;
  errorDescription?: string;
}

export interface FailedResponse {
  status?: number;
  statusText?: string;
  data?: ApiErrorBody | string;
}

export class OrvaneApiError extends Error {
  override name = 'OrvaneApiError';
  response: FailedResponse;

  constructor(message: string, response: FailedResponse = {}) {
    super(message);
    this.response = response;
  }
}

/** Thrown for a request that needs a connection while the device is offline. */
export class NetworkError extends Error {
  override name = 'NetworkError';
  constructor() {
    super('Network is needed!');
  }
}

function describe({ status, statusText, data }: FailedResponse): string {
  if (typeof data === 'object' && data?.errors?.length && (data.count ?? 0) > 0) {
    return data.errors
      .map(({ errorCode, message }) => [errorCode, message].filter(Boolean).join(': '))
      .join(' / ');
  }
  return `Status Code: ${status} - ${statusText}`;
}

export function mapApiError(failure: unknown): Error {
  if (!(failure instanceof RequestError)) return new Error('Something went wrong');
  if (!failure.response) return new OrvaneApiError('Request error');
  const { status, statusText, data } = failure.response;
  const response = { status, statusText, data: camelCaseKeys(data) as FailedResponse['data'] };
  return new OrvaneApiError(describe(response), response);
}

/** The response to a failed request, whichever service has sent it; an empty object if none has arrived. */
export function failedResponseOf(error: unknown): FailedResponse {
  return (error as { response?: FailedResponse } | null)?.response ?? {};
}

/**
 * Whether a response holds an HTML page. It then comes from a server on the way instead of the service, and
 * proves nothing.
 */
export const isWebPage = ({ data }: { data?: unknown }) =>
  typeof data === 'string' && data.trimStart().startsWith('<');

/** Whether the service has sent a response with this status. */
function hasStatus(error: unknown, expected: number): boolean {
  const response = failedResponseOf(error);
  return response.status === expected && !isWebPage(response);
}

/** Whether the service says that a record does not exist. */
export const isGone = (error: unknown) => hasStatus(error, 404);

/** Whether the service forbids a request. Trying again is useless then. */
export const isRefused = (error: unknown) => hasStatus(error, 403);

/**
 * Request errors are recognised by their names instead of their classes, because the store keeps errors as
 * plain records.
 */
const REQUEST_ERRORS = ['NetworkError', 'OrvaneApiError', 'RequestError'];

/** Whether a request got no response, even if the browser claims to be online. */
export const gotNoResponse = (error: unknown) =>
  REQUEST_ERRORS.includes((error as Error | null | undefined)?.name ?? '') &&
  failedResponseOf(error).status === undefined;

/** Whether the same request may succeed a little later. */
export function isPassing(error: unknown): boolean {
  const { status = 0 } = failedResponseOf(error);
  return gotNoResponse(error) || status >= 500 || [408, 429].includes(status);
}

/** Whether the same data may load a little later: also after a web page in their place. */
export const mayLoadLater = (error: unknown) => isPassing(error) || isWebPage(failedResponseOf(error));
