import { omit } from 'es-toolkit';
import { up } from 'up-fetch';
import { watchAnswer } from './watchAnswer';
import { whileMoving } from './whileMoving';

/** How long a request may stand still before it counts as failed, and can be sent again. */
export const PATIENCE_MS = 60_000;
/**
 * The same for requests that the service answers late: it stores a long film, unpacks a course or copies a whole
 * environment. An earlier second try would store it twice.
 */
export const FILE_PATIENCE_MS = 10 * PATIENCE_MS;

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
  /** a list goes out as its name repeated, nothing not at all */
  params?: Record<string, unknown>;
  data?: unknown;
  headers?: Record<string, string>;
  /** how to read an answer that is no JSON */
  responseType?: 'blob' | 'text';
  /** milliseconds without any movement after which it is given up */
  timeout?: number;
  /** the same for the answer to a file that has gone out */
  fileTimeout?: number;
  /** told which part of a large body has gone out */
  onUploadProgress?: (share: number) => void;
  /** told which part of the answer has arrived */
  onDownloadProgress?: (share: number) => void;
  /** calls the request off */
  signal?: AbortSignal;
  /** goes on when the page closes */
  keepalive?: boolean;
  /** false for what a visitor may ask without a session */
  needAuth?: boolean;
  /** a request that changes something; by default every one that is not a GET */
  writes?: boolean;
}

export interface ServiceResponse<Body = unknown> {
  status: number;
  statusText: string;
  headers: Headers;
  data: Body;
  /** the request that it answers */
  config: RequestConfig;
}

/** Failures are logged, and what was sent may hold passwords. */
type Rejection = Omit<ServiceResponse, 'config'>;

/** A request that was not successful; without a response it was not answered. */
export class RequestError extends Error {
  override name = 'RequestError';
  constructor(
    readonly response?: Rejection,
    options?: ErrorOptions,
  ) {
    super(response ? `Request failed with status code ${response.status}` : 'Request error', options);
  }
}

/** The part of an address behind its "?". */
export function serializeParams(params: Record<string, unknown>): string {
  const query = new URLSearchParams();
  for (const [name, value] of Object.entries(params)) {
    for (const item of [value].flat())
      if (item !== undefined && item !== null) query.append(name, String(item));
  }
  return query.toString();
}

/** The services don't always say that it is JSON. */
function parseText(text: string): unknown {
  try {
    return JSON.parse(text);
  } catch {
    return text;
  }
}

async function parseAnswer(answer: Response, config: RequestConfig): Promise<ServiceResponse> {
  const { status, statusText, headers, ok } = answer;
  // What is said of a failure is no file.
  const isFile = ok && config.responseType === 'blob';
  const body = isFile ? await answer.blob() : await answer.text();
  const isText = isFile || config.responseType === 'text';
  return { status, statusText, headers, config, data: isText ? body : parseText(body as string) };
}

/** Letters that a slow line takes long for, such as those of a text with pictures in it. */
const LARGE = 100_000;

/** Sends a request to a whole address; fails with a `RequestError` unless it is answered with a success. */
export async function sendRequest(address: string, config: RequestConfig): Promise<ServiceResponse> {
  const { method = HTTP_GET, params, data, headers, timeout = PATIENCE_MS } = config;
  const whole = data instanceof FormData || data instanceof Blob ? data : undefined;
  let isOnItsWay = false;

  const run = (signal: AbortSignal, moved: (next?: number) => void) => {
    const telling =
      (onProgress?: (share: number) => void, whenSent = timeout) =>
      (share: number) => {
        moved(share === 1 ? whenSent : timeout);
        onProgress?.(share);
      };
    const carry: typeof fetch = async (input) => {
      isOnItsWay = true;
      const isLarge = whole || (data && JSON.stringify(data).length > LARGE);
      if (!isLarge) return watchAnswer(await fetch(input), telling(config.onDownloadProgress));
      const request = input as Request;
      const { sendLargeBody } = await import('./sendLargeBody');
      return sendLargeBody(
        request,
        whole ?? (await request.text()),
        telling(config.onUploadProgress, config.fileTimeout),
      );
    };
    return up(carry)(address, {
      method: method.toUpperCase(),
      params,
      body: whole ? undefined : (data as object | string | undefined),
      headers: { accept: 'application/json, text/plain, */*', ...headers },
      signal,
      keepalive: config.keepalive,
      serializeParams,
      parseResponse: (answer) => parseAnswer(answer, config),
      parseRejected: async (answer) => new RequestError(omit(await parseAnswer(answer, config), ['config'])),
    });
  };
  try {
    return await whileMoving(timeout, run, config.signal);
  } catch (failure) {
    if (failure instanceof RequestError || !isOnItsWay) throw failure;
    throw new RequestError(undefined, { cause: failure });
  }
}
