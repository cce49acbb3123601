import { type AppConfig, appConfig } from '../config';
import { selectSession } from '../store/auth';
import type { GetState } from '../store/store';
import { failedResponseOf, isWebPage, mapApiError } from './apiError';
import { fillLists } from './fillLists';
import { type RequestConfig, RequestError, type ServiceResponse, sendRequest } from './sendRequest';

export {
  FILE_PATIENCE_MS,
  PATIENCE_MS,
  type RequestConfig,
  type ServiceResponse,
} from './sendRequest';

export type Service = <Body = unknown>(
  request: RequestConfig,
  getState: GetState,
) => Promise<ServiceResponse<Body>>;

export const isWrite = ({ writes, method = 'get' }: Pick<RequestConfig, 'writes' | 'method'>) =>
  writes ?? method !== 'get';

const readsInFlight = new Map<string, Promise<ServiceResponse>>();

/**
 * Sends a request. Equal requests that only read share one response, unless data were changed in between,
 * because that response could be outdated.
 */
function send(base: string, request: RequestConfig, authorization: string | undefined) {
  const { url } = request;
  const address = /^([a-z][\w+.-]*:)?\/\//i.test(url) ? url : `${base}/${url.replace(/^\//, '')}`;
  const headers = authorization ? { ...request.headers, authorization } : request.headers;
  const start = async () => {
    const response = await sendRequest(address, { ...request, headers });
    // During maintenance, servers may send a web page with status 200.
    if (!isWrite(request) && isWebPage(response)) throw new RequestError();
    fillLists(response.data);
    return response;
  };

  if (isWrite(request)) {
    readsInFlight.clear();
    return start().finally(() => readsInFlight.clear());
  }
  const key = JSON.stringify([address, authorization, request]);
  const running = readsInFlight.get(key);
  if (running) return running;

  const read = start().finally(() => {
    if (readsInFlight.get(key) === read) readsInFlight.delete(key);
  });
  readsInFlight.set(key, read);
  return read;
}

function authorizationOf({ needAuth = true }: RequestConfig, getState: GetState): string | undefined {
  // The services recognise requests without a session by exactly this text.
  if (!needAuth) return 'Bearer null';
  const { accessToken } = selectSession(getState());
  return accessToken && `Bearer ${accessToken}`;
}

/**
 * Makes the function that sends requests to a service. `emptyBody` is sent with requests other than GET that
 * have no body.
 */
function createService(base: keyof AppConfig['application'], emptyBody?: object): Service {
  return ((request, getState) => {
    if (typeof getState !== 'function') throw new Error('Specify a getState function.');
    if (!request.url) throw new Error('Specify a string endpoint URL.');
    const authorization = authorizationOf(request, getState);
    // All services except the REST API need a session, so a missing one is logged for developers.
    if (!authorization && base !== 'BASE_API_URL') console.info('NOT AUTHENTICATED');
    const data = request.data ?? (request.method && request.method !== 'get' ? emptyBody : undefined);
    return send(appConfig().application[base], { ...request, data }, authorization);
  }) as Service;
}

const apiClient = createService('BASE_API_URL', {});

/**
 * The legacy service, whose pages end in ".aspx". Its JSON has the structure and the upper-case names of XML.
 */
export const webServiceRequest = createService('WEBSERVICE_BASE_URL');
/** The service for the AI assistant, export and import jobs, and company configuration. */
export const serverlessRequest = createService('BASE_SLS_URL', {});

/** Recognises an empty list, which the REST API reports as a 404 with `count` and `errors`. */
function emptyAnswerOf(failure: unknown, config: RequestConfig): ServiceResponse | undefined {
  const response = failure instanceof RequestError ? failure.response : undefined;
  if (response?.status !== 404) return;
  const { data } = response;
  if (typeof data !== 'object' || data === null || !('count' in data) || !('errors' in data)) return;
  return { ...response, config, data: {}, status: 200, statusText: 'OK' };
}

export const apiRequest = ((request, getState) =>
  apiClient(request, getState).catch((failure: unknown) => {
    // For a request that changes data, a 404 is a failure: the record is missing.
    const empty = isWrite(request) ? undefined : emptyAnswerOf(failure, request);
    if (empty) return empty;
    if (failedResponseOf(failure).status === 403) {
      console.info('Erro 403 detectado. Não será registrado no console.');
    }
    throw mapApiError(failure);
  })) as Service;
