import { BROWSER_CLIENT } from './api/signIn';
import type { Sandbox } from './createSandbox';
import { DEMO_PASSWORD } from './seed/people';

/** Talks to a sandbox within the process, for the sandbox's own tests. */
export function createClient({ app }: Sandbox) {
  async function request(path: string, init: RequestInit, token?: string) {
    const headers = { ...init.headers, ...(token && { authorization: `Bearer ${token}` }) };
    const response = await app.request(path, { ...init, headers });
    const text = await response.text();
    const isJson = response.headers.get('content-type')?.includes('json');
    return { status: response.status, body: isJson ? JSON.parse(text) : text };
  }

  return {
    get: (path: string, token?: string) => request(path, {}, token),

    send: (method: string, path: string, body?: unknown, token?: string) =>
      request(
        path,
        { method, body: JSON.stringify(body), headers: { 'content-type': 'application/json' } },
        token,
      ),

    signIn: (customerId: string, login: string, password = DEMO_PASSWORD, grantType = 'password') =>
      request('/api/auth', {
        method: 'POST',
        body: new URLSearchParams({
          grant_type: grantType,
          client_id: BROWSER_CLIENT.id,
          client_secret: BROWSER_CLIENT.secret,
          customer_id: customerId,
          username: login,
          password,
          device: 'computer',
        }),
      }),
  };
}
