import { isPlainObject, omit } from 'es-toolkit';
import { watchResponse } from './watchResponse';
import { whileMoving } from './whileMoving';

/** How long a request may make no progress before it fails. */
export const PATIENCE_MS = 60_000;
/**
 * Time limit while the service stores a long film, unpacks a course or copies an environment. Trying again
 * sooner would store it twice.
 */
export const FILE_PATIENCE_MS = 10 * PATIENCE_MS;

type HttpMethod = 'get' | 'post' | 'put' | 'patch' | 'delete';

export interface RequestConfig {
  /** a path below the service's base address, or a whole address */
  url: string;
  method?: HttpMethod;
  /**
   * parameters of the address; a list adds one parameter for each of its values, undefined and null add none
   */
  params?: Record<string, unknown>;
  data?: unknown;
  headers?: Record<string, string>;
  /** for responses that are not JSON */
  responseType?: 'blob' | 'text';
  /** milliseconds without progress after which the request fails */
  timeout?: number;
  /** milliseconds to wait for the response once a file has been uploaded */
  fileTimeout?: number;
  /** receives the uploaded share of a large body, from 0 to 1 */
  onUploadProgress?: (share: number) => void;
  /** receives the downloaded share of the response, from 0 to 1 */
  onDownloadProgress?: (share: number) => void;
  signal?: AbortSignal;
  /** true to let the request continue after the page has closed */
  keepalive?: boolean;
  /** false for requests that need no session */
  needAuth?: boolean;
  /** true for requests that change data; by default all except GET */
  writes?: boolean;
}

export interface ServiceResponse<Body = unknown> {
  status: number;
  statusText: string;
  headers: Headers;
  data: Body;
  /** the request to which this response belongs */
  config: RequestConfig;
}

/** `config` is left out because failures are logged and requests may hold passwords. */
type Rejection = Omit<ServiceResponse, 'config'>;

/** A failed request. Without `response`, none has arrived. */
export class RequestError extends Error {
  override name = 'RequestError';
  constructor(
    readonly response?: Rejection,
    options?: ErrorOptions,
  ) {
    super(response ? `Request failed with status code ${response.status}` : 'Request error', options);
  }
}

/** The query string of an address, without "?". */
export function serializeParams(params: Record<string, unknown>): string {
  const query = new URLSearchParams();
  for (const [name, value] of Object.entries(params)) {
    for (const item of [value].flat())
      if (item !== undefined && item !== null) query.append(name, String(item));
  }
  return query.toString();
}

/** Parses every text as JSON, because the services do not always declare the type. */
function parseText(text: string): unknown {
  try {
    return JSON.parse(text);
  } catch {
    return text;
  }
}

async function parseResponse(reply: Response, config: RequestConfig): Promise<ServiceResponse> {
  const { status, statusText, headers, ok } = reply;
  // An error message is a text, even for a request that expects a file.
  const isFile = ok && config.responseType === 'blob';
  const body = isFile ? await reply.blob() : await reply.text();
  const isText = isFile || config.responseType === 'text';
  return { status, statusText, headers, config, data: isText ? body : parseText(body as string) };
}

/** The request for `fetch`. Objects and lists are sent as JSON. */
function requestOf(address: string, config: RequestConfig, signal: AbortSignal): Request {
  const { method = 'get', params = {}, data, keepalive } = config;
  const query = serializeParams(params);
  const headers = new Headers({ accept: 'application/json, text/plain, */*' });
  const isJson = Array.isArray(data) || isPlainObject(data);
  if (isJson) headers.set('content-type', 'application/json');
  for (const [name, value] of Object.entries(config.headers ?? {})) headers.set(name, value);
  return new Request(query ? `${address}${address.includes('?') ? '&' : '?'}${query}` : address, {
    method: method.toUpperCase(),
    body: isJson ? JSON.stringify(data) : (data as string | undefined),
    headers,
    signal,
    keepalive,
  });
}

/**
 * Length in characters above which a request is sent with progress reports. Texts with pictures can be
 * longer.
 */
const LARGE = 100_000;

/** Sends a request to a complete address. Throws a `RequestError` unless the service reports success. */
export async function sendRequest(address: string, config: RequestConfig): Promise<ServiceResponse> {
  const { data, timeout = PATIENCE_MS } = config;
  const file = data instanceof FormData || data instanceof Blob ? data : undefined;
  let isOnItsWay = false;

  const run = async (signal: AbortSignal, moved: (next?: number) => void) => {
    const telling =
      (onProgress?: (share: number) => void, whenSent = timeout) =>
      (share: number) => {
        moved(share === 1 ? whenSent : timeout);
        onProgress?.(share);
      };
    async function carry(request: Request): Promise<Response> {
      const isLarge = file || (data && JSON.stringify(data).length > LARGE);
      if (!isLarge) return watchResponse(await fetch(request), telling(config.onDownloadProgress));
      const { sendLargeBody } = await import('./sendLargeBody');
      const body = file ?? (await request.text());
      return sendLargeBody(request, body, telling(config.onUploadProgress, config.fileTimeout));
    }
    const request = requestOf(address, file ? { ...config, data: undefined } : config, signal);
    isOnItsWay = true;
    const reply = await parseResponse(await carry(request), config);
    if (reply.status >= 200 && reply.status < 300) return reply;
    throw new RequestError(omit(reply, ['config']));
  };
  try {
    return await whileMoving(timeout, run, config.signal);
  } catch (failure) {
    if (failure instanceof RequestError || !isOnItsWay) throw failure;
    throw new RequestError(undefined, { cause: failure });
  }
}
