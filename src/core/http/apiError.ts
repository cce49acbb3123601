import { camelCaseKeys } from './camelCaseKeys';
import { RequestError } from './sendRequest';

export interface ApiErrorItem {
  errorCode?: string;
  message?: string;
}

/** The body of a failed answer, in camelCase. */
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

/** A REST call that was not successful. */
export class OrvaneApiError extends Error {
  override name = 'OrvaneApiError';
  response: FailedResponse;

  constructor(message: string, response: FailedResponse = {}) {
    super(message);
    this.response = response;
  }
}

/** An offline request that no kept response may answer. */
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

/** The failed answer that an error of any of the three services carries. */
export function failedResponseOf(error: unknown): FailedResponse {
  return (error as { response?: FailedResponse } | null)?.response ?? {};
}

/** Whether what was asked for is there no more. A page that a server sends in place of an answer says nothing of that. */
export function isGone(error: unknown): boolean {
  const { status, data } = failedResponseOf(error);
  return status === 404 && !(typeof data === 'string' && data.trimStart().startsWith('<'));
}

/** Whether the service forbids a request, so that trying again is no use. */
export const isRefused = (error: unknown) => failedResponseOf(error).status === 403;

/** The errors of requests by name: the store keeps plain records of them. */
const REQUEST_ERRORS = ['NetworkError', 'OrvaneApiError', 'RequestError'];

/** Whether a request got no answer: the network is down, whatever the browser says of it. */
export const isUnanswered = (error: unknown) =>
  REQUEST_ERRORS.includes((error as Error | null | undefined)?.name ?? '') &&
  failedResponseOf(error).status === undefined;

/** Whether the same request may well be answered in a moment. */
export const isPassing = (error: unknown) =>
  isUnanswered(error) || (failedResponseOf(error).status ?? 0) >= 500;
