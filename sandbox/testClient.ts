/*
 * Turns short calls into requests to the sandbox's `app` object, without a network port.
 * Everything ends in `request`, which returns the status with the decoded body, so tests can
 * compare plain values. `signIn` goes through `token`, which posts a form with the browser's
 * client data.
 */
import type { Sandbox } from './createSandbox';
import { DEMO_PASSWORD } from './seed/people';

/** Sends requests to a stand-in within the same process. */
export function createClient({ app, world }: Sandbox) {
  async function request(path: string, init: RequestInit, bearer?: string) {
    // Spreading an undefined `bearer` adds nothing, so the request then has no authorization
    // header.
    const headers = { ...init.headers, ...(bearer && { authorization: `Bearer ${bearer}` }) };
    const response = await app.request(path, { ...init, headers });
    const text = await response.text();
    const isJson = response.headers.get('content-type')?.includes('json');
    return { status: response.status, body: isJson ? JSON.parse(text) : text };
  }

  // `fields` comes last, so a caller can replace the client or the device.
  const token = (fields: Record<string, string>) =>
    request('/api/auth', {
      method: 'POST',
      body: new URLSearchParams({
        ...world.browser_client,
        device: 'computer',
        ...fields,
      }),
    });

  return {
    get: (path: string, bearer?: string) => request(path, {}, bearer),

    send: (method: string, path: string, body?: unknown, bearer?: string) =>
      request(
        path,
        { method, body: JSON.stringify(body), headers: { 'content-type': 'application/json' } },
        bearer,
      ),

    token,

    signIn: (customer_id: string, username: string, password = DEMO_PASSWORD, grant_type = 'password') =>
      token({ grant_type, customer_id, username, password }),
  };
}
