/*
 * Signs visitors up from a form posted by another site and answers with a page or a redirect. The
 * route runs `register`, which either finishes or throws a `Refusal`; both outcomes end in `goOn`,
 * each with its own address from the form. `register` makes its own checks before it adds anything
 * to the instance, so a sign-up that fails them leaves no person or account behind.
 */
import { randomUUID } from 'node:crypto';
import { escape as escapeMarkup } from 'es-toolkit';
import type { Family, VisitorCall } from '../kit/family';
import { Refusal, refuse } from '../kit/refusal';
import { sendAutomatic } from '../world/messages';
import { newAccount, newPerson } from '../world/newPerson';
import { checkPasswordRules } from '../world/passwords';
import { findByLogin } from '../world/people';
import { giveByKey } from '../world/registerKeys';
import { nextId } from '../world/world';

/** Fields of a sign-up form on another site. */
type SignUp = Partial<
  Record<
    `orvaneform_${'enrollmentkey' | 'usertype' | 'redirecturl' | 'error_redirecturl' | 'fullname' | 'email' | 'login' | 'password'}`,
    string
  >
>;

/** Creates an account and gives it the groups and tracks of the form's registration key. */
function register({ world, clock, body }: VisitorCall) {
  // The form doesn't name an instance. The registration key decides it: the first instance that
  // has the key receives the new person. An unknown key and a switched-off key get the same 403.
  const form = body<SignUp>();
  const instance = world.instances.find(({ register_keys }) =>
    register_keys.some(({ register_key_id }) => register_key_id === form.orvaneform_enrollmentkey),
  );
  const key = instance?.register_keys.find(
    ({ register_key_id }) => register_key_id === form.orvaneform_enrollmentkey,
  );
  if (!instance || !key?.status) throw refuse(403, 'Esta chave de cadastro não está ativa.');

  // The id is drawn before the checks because the generated login contains it: id 57 gives
  // `visitante57`.
  const user_id = nextId(world);
  // Anonymous visitors get a generated name, login and password.
  const isAnonymous = form.orvaneform_usertype === 'anonymous_user';
  // `||` rather than `??`, so that a blank field counts as missing. Values that the visitor did
  // type win over generated ones, even for anonymous visitors.
  const name = form.orvaneform_fullname?.trim() || (isAnonymous ? 'Visitante' : '');
  const login = form.orvaneform_login?.trim() || (isAnonymous ? `visitante${user_id}` : '');
  const password = form.orvaneform_password || (isAnonymous ? randomUUID() : '');
  if (!name || !login || !password) throw refuse(400, 'Informe nome, login e senha.');
  if (findByLogin(instance, login)) throw refuse(400, `O login ${login} já está em uso.`);
  // Only a typed password has to meet the instance's rules; a generated UUID skips them.
  if (form.orvaneform_password) checkPasswordRules(instance, password);

  const email = form.orvaneform_email?.trim() || null;
  const person = newPerson({ user_id, name, login, email }, clock.now());
  // Person and account share `user_id` and must both be in the instance before the key's groups
  // and tracks are given and the welcome message is sent.
  instance.people.push(person);
  instance.accounts.push(newAccount({ user_id, password }));
  giveByKey(instance, person, key, clock.now());
  sendAutomatic({ world, instance, now: clock.now() }, 'welcome_mail', person);
}

/** Redirects to the address that the form names, or shows `text` if there is none. */
function goOn({ request }: VisitorCall, address: string | undefined, text: string, status: number) {
  // `{origin}` lets a form point back to this server without knowing its host. Relative addresses
  // and schemes other than http and https fail the test below and lead to the plain page.
  const whole = address?.replace('{origin}', new URL(request.url).origin) ?? '';
  if (/^https?:\/\//i.test(whole) && URL.canParse(whole)) {
    // Status 303 makes the browser fetch the next page with GET instead of posting the form again.
    // The `status` argument counts only for the page.
    return new Response(null, { status: 303, headers: { location: new URL(whole).href } });
  }
  // The text can contain the login that the visitor typed, so it is escaped before it goes into
  // the markup.
  const page = `<!doctype html><html lang="pt-BR"><title>Cadastro</title><h1>${escapeMarkup(text)}</h1></html>`;
  return new Response(page, { status, headers: { 'content-type': 'text/html; charset=utf-8' } });
}

/** The error message of a refusal. */
const reasonOf = ({ body }: Refusal) => {
  // A refusal carries either a list of errors or a single description. The first listed message
  // wins, then the description, then a general sentence.
  const { errors, error_description } = body as {
    errors?: { message: string }[];
    error_description?: string;
  };
  return errors?.[0]?.message ?? error_description ?? 'Não foi possível fazer o cadastro.';
};

/** Receives sign-up forms from other sites. */
export const autoRegister: Family = {
  visitors: {
    'POST /app/autoRegister/Default.aspx': (call) => {
      const { orvaneform_redirecturl, orvaneform_error_redirecturl } = call.body<SignUp>();
      try {
        register(call);
      } catch (failure) {
        // Only refusals are answers for the visitor; other failures go on to the caller.
        if (!(failure instanceof Refusal)) throw failure;
        return goOn(call, orvaneform_error_redirecturl, reasonOf(failure), failure.status);
      }
      return goOn(call, orvaneform_redirecturl, 'Cadastro feito. Agora você já pode entrar.', 200);
    },
  },
};
