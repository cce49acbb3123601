import { createHmac } from 'node:crypto';
import { escape as escapeMarkup } from 'es-toolkit';
import type { Family, VisitorCall } from '../kit/family';
import { nothingFound, refuseAccount, unlessRefused } from '../kit/refusal';
import type { Instance } from '../world/instance';
import type { Person } from '../world/people';
import { openSession } from '../world/sessions';

/** Signs tokens, so that nobody can forge one. */
const sign = (text: string) => createHmac('sha256', 'stand-in providers').update(text).digest('base64url');

export function tokenFor(provider: string, { email, login }: Person): string {
  const about = Buffer.from(JSON.stringify([provider, email || login])).toString('base64url');
  return `${about}.${sign(about)}`;
}

/** Checks a provider's token or code, and returns the e-mail address or login that it confirms. */
export function accountIn(provider: string, token: string | undefined): string {
  const [about = '', signature] = token?.split('.') ?? [];
  if (!about || signature !== sign(about)) throw refuseAccount('O provedor não confirmou esta conta.');
  const [from, name] = JSON.parse(Buffer.from(about, 'base64url').toString()) as [string, string];
  if (from !== provider) throw refuseAccount('O provedor não confirmou esta conta.');
  return name;
}

/** Finds a person by e-mail address or login. Providers may write either in another letter case. */
export function findByAccount({ people }: Instance, name: string) {
  const isIt = (text: string | null) => text?.toLowerCase() === name.toLowerCase();
  return people.find(({ email }) => isIt(email)) ?? people.find(({ login }) => isIt(login));
}

/** Finds the person whom a provider's token or code confirms. */
export function findByProvider(provider: string, token: string | undefined, instance: Instance): Person {
  const person = findByAccount(instance, accountIn(provider, token));
  if (!person) throw refuseAccount('Nenhum usuário desta empresa tem esta conta.');
  return person;
}

/** A person with an account at the provider, but none on the platform. */
const newcomerOf = ({ customer_id }: Instance) =>
  ({ name: `Alguém novo (${customer_id})`, email: `novo@${customer_id}.example`, login: '' }) as Person;

function page(title: string, choices: { text: string; address: string }[]) {
  const links = choices.map(
    ({ text, address }) => `<p><a href="${escapeMarkup(address)}">${escapeMarkup(text)}</a></p>`,
  );
  const html = `<!doctype html><html lang="pt-BR"><title>${title}</title><h1>${title}: quem é você?</h1>${links.join('')}</html>`;
  return new Response(html, { headers: { 'content-type': 'text/html; charset=utf-8' } });
}

const companyOf = ({ world }: VisitorCall, id: string | null): Instance => {
  const instance = world.instances.find(({ customer_id }) => customer_id === id);
  if (!instance) throw nothingFound();
  return instance;
};

/** Companies whose people can sign in through this provider and client. */
function companiesOf({ world, query }: VisitorCall, provider: string): Instance[] {
  const clientId = query.get('client_id');
  const found = world.instances.filter(({ platforms }) =>
    platforms.some(
      ({ platform_id, client_id = clientId }) => platform_id === provider && client_id === clientId,
    ),
  );
  if (found.length === 0) throw nothingFound();
  return found;
}

/** Stand-in for a provider's sign-in page. Returns a token or a code for the chosen person. */
const authorize =
  (provider: string) =>
  (call: VisitorCall): Response => {
    const { query, request } = call;
    const companies = companiesOf(call, provider);
    const back = (query.get('redirect_uri') ?? '').replace('{origin}', new URL(request.url).origin);
    const answer = (fields: Record<string, string>) =>
      `${back}#${new URLSearchParams({ ...fields, state: query.get('state') ?? '' })}`;
    const claims = ({ email, login }: Person) => {
      const name = email || login;
      const about = JSON.stringify({ email: name, preferred_username: name, upn: name });
      return `e30.${Buffer.from(about).toString('base64url')}.`;
    };
    const granted = (person: Person) => ({
      [provider === 'adfs' ? 'code' : 'access_token']: tokenFor(provider, person),
      id_token: claims(person),
    });
    const choices = page(provider, [
      ...companies
        .flatMap((company) => [...company.people, newcomerOf(company)])
        .map((person) => ({
          text: person.name,
          address: answer(granted(person)),
        })),
      { text: 'Cancelar', address: answer({ error: 'access_denied' }) },
    ]);
    // Real providers send this header, too. The page that opened the window then sees the window as closed.
    choices.headers.set('cross-origin-opener-policy', 'same-origin');
    return choices;
  };

/** Signs a person in and sends the session's key to the page that opened this window. */
function samlPage(call: VisitorCall): Response {
  const { query, world, clock } = call;
  const instance = companyOf(call, query.get('customerId'));
  const device = { client_id: world.browser_client.client_id, device: 'computer' };
  if (!query.get('person')) {
    const next = (person: string) => `?${new URLSearchParams([...query, ['person', person]])}`;
    return page('SAML', [
      ...instance.people.map(({ user_id, name }) => ({ text: name, address: next(String(user_id)) })),
      { text: 'Cancelar', address: next('0') },
    ]);
  }
  const person = instance.people.find(({ user_id }) => String(user_id) === query.get('person'));
  const now = clock.now();
  const session =
    person &&
    unlessRefused(() => openSession(world, { instance, person, ...device, is_blocked: false, now }));
  if (query.get('isRunningInApp') === 'true') {
    const location = `riridovid:///#/login${session ? `?key=${session.key}` : ''}`;
    return new Response(null, { status: 302, headers: { location } });
  }
  const message = JSON.stringify({ is_authenticated: Boolean(session), key: session?.key });
  const html = `<!doctype html><title>SAML</title><script>window.opener.postMessage(${message}, '*')</script>`;
  return new Response(html, { headers: { 'content-type': 'text/html; charset=utf-8' } });
}

/** Stand-ins for identity providers. */
export const providers: Family = {
  visitors: {
    'GET /app/outside/google': authorize('google'),
    'GET /app/outside/microsoft/:tenant/oauth2/v2.0/authorize': authorize('azure_ad'),
    'GET /app/outside/directory/adfs/oauth2/authorize': authorize('adfs'),
    'GET /app/OrvaneCloudPass/SSOSaml2/SPInitiated.aspx': samlPage,
  },
};
