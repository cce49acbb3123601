import { appConfig } from '../config';
import type { RequestConfig } from '../http/httpClients';

const asText = (value: unknown) => (value === null || value === undefined ? '' : String(value));

/** The key under which a request's response is kept. The order of the parameters matters. */
export function requestCacheKey({ url, params = {} }: Pick<RequestConfig, 'url' | 'params'>): string {
  const { BASE_API_URL, WEBSERVICE_BASE_URL } = appConfig().application;
  const path = url.replace(BASE_API_URL, '').replace(WEBSERVICE_BASE_URL, '');
  const pairs = Object.entries(params).map(([name, value]) => `${name},${asText(value)}`);
  return `${path}/${pairs.join('/')}`;
}
