/*
 * Handles sign-ins that work differently from company to company: two credential checks and one
 * page where a visitor picks a person. The credential checks look the visitor up in seeded lists,
 * get a person from `personFromOutside`, refresh that record with what the list says, and only
 * then admit the person. The page works with people that the instance already has and answers with
 * a redirect that carries the key. All three routes end in `admitByBrowser`, and a failed check
 * leaves its handler by a thrown refusal.
 */
import { escape as escapeMarkup } from 'es-toolkit';
import type { Family, VisitorCall } from '../kit/family';
import { nothingFound, refuseAccount, unlessRefused } from '../kit/refusal';
import { DRAVIK_DIRECTORY, DRAVIK_GROUPS, DRAVIK_PARTNERS, DRAVIK_ROOT } from '../seed/dravik';
import { TOLVAR_NETWORK } from '../seed/tolvar';
import { groupsOfPerson } from '../world/groups';
import type { Instance } from '../world/instance';
import { givenNameFirst } from '../world/newPerson';
import { personFromOutside } from '../world/outsiders';
import type { Person } from '../world/people';
import { admit } from './signIn';

/**
 * Throws for an unknown company, so callers can use the result without a check of their own.
 */
const instanceOf = ({ world }: VisitorCall, id: string): Instance => {
  const instance = world.instances.find(({ customer_id }) => customer_id === id);
  if (!instance) throw nothingFound();
  return instance;
};

/**
 * Fixes the client and the device for every sign-in in this family. Only `ownSignInPage` passes
 * `is_vouched`; after a password check it stays undefined.
 */
const admitByBrowser = (call: VisitorCall, instance: Instance, person: Person, is_vouched?: boolean) =>
  admit(call, {
    ...{ instance, person, is_vouched },
    client_id: call.world.browser_client.client_id,
    device: 'computer',
  });

interface Typed {
  login?: string;
  password?: string;
  is_employee?: boolean;
  homologacao?: string;
}

/**
 * The same text answers an unknown login and a wrong password, so the visitor can't tell which of
 * the two was wrong.
 */
const WRONG = 'Usuário e/ou senha inválidos';

/** Signs in an employee of Tolvar. The company's own network checks the password. */
function signInToTolvar(call: VisitorCall) {
  const { world, clock } = call;
  const now = clock.now();
  const { login = '', password } = call.body<Typed>();
  const employee = TOLVAR_NETWORK.find(({ email }) => email === login.trim().toLowerCase());
  if (!employee || employee.password !== password) throw refuseAccount(WRONG);

  const instance = instanceOf(call, 'tolvar');
  const known = { name: givenNameFirst(employee.Nome), email: employee.email };
  // The visitor types an email address, but the person is identified by `Matricula`.
  const person = personFromOutside(world, instance, { login: employee.Matricula, ...known }, now);
  // Writes name and email onto the record itself, so that it matches the network's list whatever
  // `personFromOutside` returned.
  Object.assign(person, known);
  return admitByBrowser(call, instance, person);
}

/**
 * Signs in people of Dravik. The company's directory checks employees; a separate service checks partners and
 * knows their groups.
 */
function signInToDravik(call: VisitorCall) {
  const { world, clock } = call;
  const now = clock.now();
  const { login = '', password, is_employee, homologacao } = call.body<Typed>();
  const instance = instanceOf(call, 'dravik');
  // Serves for both lists below. Only the typed login is put in lower case, so stored logins have
  // to be in lower case.
  const isIt = (known: { login: string; password: string }) =>
    known.login === login.toLowerCase() && known.password === password;
  if (is_employee) {
    const employee = DRAVIK_DIRECTORY.find(isIt);
    if (!employee) throw refuseAccount(WRONG);
    const { name, email } = employee;
    const person = personFromOutside(world, instance, { login: employee.login, name, email }, now);
    // Replaces the person's groups at each sign-in. Employees all get the groups found for
    // `DRAVIK_ROOT`, while partners get theirs by profile and project.
    Object.assign(person, { email, groups: groupsOfPerson(instance, [DRAVIK_ROOT]) });
    return admitByBrowser(call, instance, person);
  }

  const partner = DRAVIK_PARTNERS.find(isIt);
  // Test accounts can only sign in on the test page.
  if (!partner || Boolean(partner.isForTrials) !== Boolean(homologacao)) throw refuseAccount(WRONG);
  // Comes after the password check, so only partners with valid credentials see this notice.
  if (partner.Perfil === 'Administração') {
    const later = 'Em breve esta plataforma estará liberada para colaboradores DRAVIK, aguarde novidades.';
    throw refuseAccount(later);
  }
  const person = personFromOutside(
    world,
    instance,
    { login: partner.login, name: partner.Nome, email: partner.Email },
    now,
  );
  // Looks up the profile and each project by name. A name without an entry in `DRAVIK_GROUPS` adds
  // no group instead of failing.
  const groups = [partner.Perfil, ...partner.Projeto].flatMap((name) => DRAVIK_GROUPS[name] ?? []);
  Object.assign(person, { email: partner.Email, groups: groupsOfPerson(instance, groups) });
  return admitByBrowser(call, instance, person);
}

/**
 * A company's own sign-in page, where visitors choose a person without a password. Returns to the platform
 * with a sign-in key.
 */
function ownSignInPage(call: VisitorCall) {
  const { query, request } = call;
  const instance = instanceOf(call, call.param('id'));
  // Addresses may contain `{origin}`, which becomes the origin of this request. A missing
  // parameter gives an empty address.
  const addressIn = (name: string) =>
    (query.get(name) ?? '').replace('{origin}', new URL(request.url).origin);
  // Without a `person` parameter, `query.get` returns null, which equals no id as text, so the
  // first visit shows the list.
  const chosen = instance.people.find(({ user_id }) => String(user_id) === query.get('person'));
  const admitted = chosen && unlessRefused(() => admitByBrowser(call, instance, chosen, true));
  if (admitted) {
    const location = `${addressIn('redirect_uri')}?key=${admitted.key}`;
    return new Response(null, { status: 302, headers: { location } });
  }

  const link = (address: string, text: string) =>
    `<p><a href="${escapeMarkup(address)}">${escapeMarkup(text)}</a></p>`;
  // Each link repeats the present query, so that `redirect_uri` and `back_uri` survive the click.
  // `person` comes last and replaces an earlier choice.
  const people = instance.people.map(({ user_id, name }) =>
    link(`?${new URLSearchParams({ ...Object.fromEntries(query), person: String(user_id) })}`, name),
  );
  // A chosen person gets this far only if the admission failed, because a successful one has
  // already returned the redirect.
  const refusal = chosen
    ? `<p role="alert">${escapeMarkup(chosen.name)} não tem acesso à plataforma.</p>`
    : '';
  const html = `<!doctype html><html lang="pt-BR"><title>${escapeMarkup(instance.name)}</title>
    <h1>${escapeMarkup(instance.name)}: quem é você?</h1>${refusal}${people.join('')}${link(addressIn('back_uri'), 'Voltar')}</html>`;
  return new Response(html, { headers: { 'content-type': 'text/html; charset=utf-8' } });
}

/** Ways to sign in that only single companies have. */
export const companySignIns: Family = {
  visitors: {
    'POST /sls/webhook/tolvar/tolvarIntegration/authenticate': signInToTolvar,
    'POST /sls/webhook/dravik/dravikIntegration/authenticate': signInToDravik,
    'GET /app/outside/ownSignIn/:id': ownSignInPage,
  },
};
