import axios, { type AxiosProgressEvent, type AxiosResponse, type ResponseType } from 'axios';
import { type AppConfig, appConfig } from '../config';
import { selectSession } from '../store/auth';
import type { GetState } from '../store/store';
import { mapApiError } from './apiError';

/** How long somebody waits for what they have sent before it counts as failed, and can be sent again. */
export const PATIENCE_MS = 60_000;

export const HTTP_GET = 'get';
export const HTTP_POST = 'post';
export const HTTP_PUT = 'put';
export const HTTP_PATCH = 'patch';
export const HTTP_DELETE = 'delete';

export type HttpMethod =
  typeof HTTP_GET | typeof HTTP_POST | typeof HTTP_PUT | typeof HTTP_PATCH | typeof HTTP_DELETE;

export interface RequestConfig {
  /** a path below the service's base address, or a whole address */
  url: string;
  method?: HttpMethod;
  params?: Record<string, unknown>;
  data?: unknown;
  headers?: Record<string, string>;
  responseType?: ResponseType;
  /** milliseconds after which an answer is given up */
  timeout?: number;
  onUploadProgress?: (event: AxiosProgressEvent) => void;
  /** calls the request off */
  signal?: AbortSignal;
  /** false for what a visitor may ask without a session */
  needAuth?: boolean;
  /** a request that changes something; by default every one that is not a GET */
  writes?: boolean;
}

export type Service = <Body = unknown>(
  request: RequestConfig,
  getState: GetState,
) => Promise<AxiosResponse<Body>>;

export const isWrite = ({ writes, method = HTTP_GET }: Pick<RequestConfig, 'writes' | 'method'>) =>
  writes ?? method !== HTTP_GET;

const readsInFlight = new Map<string, Promise<AxiosResponse>>();

/** Equal reads that run at the same time share one answer, but none that may be older than a write. */
function send(baseURL: string, request: RequestConfig, authorization: string | undefined) {
  const { needAuth, writes, ...sent } = request;
  const start = () =>
    axios.request({
      ...sent,
      baseURL,
      // A list goes out as its name repeated.
      paramsSerializer: { indexes: null },
      headers: authorization ? { ...request.headers, authorization } : request.headers,
    });

  if (isWrite(request)) {
    readsInFlight.clear();
    return start().finally(() => readsInFlight.clear());
  }
  const key = JSON.stringify([baseURL, authorization, request]);
  const running = readsInFlight.get(key);
  if (running) return running;

  const answer = start().finally(() => {
    if (readsInFlight.get(key) === answer) readsInFlight.delete(key);
  });
  readsInFlight.set(key, answer);
  return answer;
}

function authorizationOf({ needAuth = true }: RequestConfig, getState: GetState): string | undefined {
  // The services tell a deliberate visitor by this very text.
  if (!needAuth) return 'Bearer null';
  const { accessToken } = selectSession(getState());
  return accessToken && `Bearer ${accessToken}`;
}

/** `emptyBody` goes out where a request that may have a body has none. */
function createService(base: keyof AppConfig['application'], emptyBody?: object): Service {
  return ((request, getState) => {
    if (typeof getState !== 'function') throw new Error('Specify a getState function.');
    if (!request.url) throw new Error('Specify a string endpoint URL.');
    const authorization = authorizationOf(request, getState);
    // The REST API serves visitors too; the others hardly ever do.
    if (!authorization && base !== 'BASE_API_URL') console.info('NOT AUTHENTICATED');
    const data = request.data ?? (request.method && request.method !== HTTP_GET ? emptyBody : undefined);
    return send(appConfig().application[base], { ...request, data }, authorization);
  }) as Service;
}

const apiClient = createService('BASE_API_URL', {});

/** Pages ending in ".aspx", which answer in upper-case, XML-shaped JSON. */
export const webServiceRequest = createService('WEBSERVICE_BASE_URL');
/** AI assistant, export and import jobs, tenant configuration. */
export const serverlessRequest = createService('BASE_SLS_URL', {});

/** A 404 whose body counts errors is how the service says that there is nothing. */
function emptyAnswerOf(failure: unknown): AxiosResponse | undefined {
  if (!axios.isAxiosError(failure) || failure.response?.status !== 404) return;
  const { data } = failure.response;
  if (typeof data !== 'object' || data === null || !('count' in data) || !('errors' in data)) return;
  return { ...failure.response, data: {}, status: 200, statusText: 'OK' };
}

/** The REST API, the main road of every load and save. */
export const apiRequest = ((request, getState) =>
  apiClient(request, getState).catch((failure: unknown) => {
    // A change to something that is not there has failed; only a question may come back empty.
    const empty = isWrite(request) ? undefined : emptyAnswerOf(failure);
    if (empty) return empty;
    if (axios.isAxiosError(failure) && failure.response?.status === 403) {
      console.info('Erro 403 detectado. Não será registrado no console.');
    }
    throw mapApiError(failure);
  })) as Service;
