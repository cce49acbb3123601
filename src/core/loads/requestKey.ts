import { appConfig } from '../config';
import type { RequestConfig } from '../http/httpClients';

const asText = (value: unknown) => (value === null || value === undefined ? '' : String(value));

/** Names a request: the same address and parameters, in the same order, give the same key. */
export function requestCacheKey({ url, params = {} }: Pick<RequestConfig, 'url' | 'params'>): string {
  const { BASE_API_URL, WEBSERVICE_BASE_URL } = appConfig().application;
  const path = url.replace(BASE_API_URL, '').replace(WEBSERVICE_BASE_URL, '');
  const pairs = Object.entries(params).map(([name, value]) => `${name},${asText(value)}`);
  return `${path}/${pairs.join('/')}`;
}
