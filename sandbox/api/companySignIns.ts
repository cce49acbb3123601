import type { Family, VisitorCall } from '../kit/family';
import { nothingFound, refuseAccount } from '../kit/refusal';
import { TOLVAR_NETWORK } from '../seed/tolvar';
import type { Instance } from '../world/instance';
import { givenNameFirst, newAccount, newPerson } from '../world/newPerson';
import { findByLogin, type Person } from '../world/people';
import { openSession } from '../world/sessions';
import { nextId } from '../world/world';

const instanceOf = ({ world }: VisitorCall, id: string): Instance => {
  const instance = world.instances.find(({ customer_id }) => customer_id === id);
  if (!instance) throw nothingFound();
  return instance;
};

function keyOf({ world, clock }: VisitorCall, instance: Instance, person: Person): string {
  const device = { client_id: world.browser_client.client_id, device: 'computer' };
  return openSession(world, { instance, person, ...device, is_blocked: false, now: clock.now() }).key;
}

/** The company's network judges the password; whoever it knows has an account here from then on. */
function signInToTolvar(call: VisitorCall) {
  const { login = '', password } = call.body<{ login?: string; password?: string }>();
  const employee = TOLVAR_NETWORK.find(({ email }) => email === login.trim().toLowerCase());
  if (!employee || employee.password !== password) throw refuseAccount('Usuário e/ou senha inválidos');

  const instance = instanceOf(call, 'tolvar');
  const name = givenNameFirst(employee.Nome);
  let person = findByLogin(instance, employee.Matricula);
  if (person) {
    person.name = name;
  } else {
    const user_id = nextId(call.world);
    person = newPerson({ user_id, name, login: employee.Matricula, email: employee.email }, call.clock.now());
    instance.people.push(person);
    // Nobody ever signs in with it.
    instance.accounts.push(newAccount({ user_id, password: crypto.randomUUID() }));
  }
  return { key: keyOf(call, instance, person) };
}

const escaped = (text: string) => text.replace(/[&<>"]/g, (letter) => `&#${letter.charCodeAt(0)};`);

/** A company's own sign-in page: it believes everybody. */
function ownSignInPage(call: VisitorCall) {
  const instance = instanceOf(call, call.param('id'));
  const link = (address: string, text: string) =>
    `<p><a href="${escaped(address.replace('{origin}', new URL(call.request.url).origin))}">${escaped(text)}</a></p>`;
  const people = instance.people.map((person) =>
    link(`${call.query.get('redirect_uri')}?key=${keyOf(call, instance, person)}`, person.name),
  );
  const back = link(call.query.get('back_uri') ?? '', 'Voltar');
  const html = `<!doctype html><html lang="pt-BR"><title>${escaped(instance.name)}</title>
    <h1>${escaped(instance.name)}: quem é você?</h1>${people.join('')}${back}</html>`;
  return new Response(html, { headers: { 'content-type': 'text/html; charset=utf-8' } });
}

/** What single companies have for signing in, beside the platform's own ways. */
export const companySignIns: Family = {
  visitors: {
    'POST /sls/webhook/tolvar/tolvarIntegration/authenticate': signInToTolvar,
    'GET /app/outside/ownSignIn/:id': ownSignInPage,
  },
};
