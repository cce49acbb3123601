// @vitest-environment node
import { expect, test } from 'vitest';
import { createSandbox } from './createSandbox';
import { findByLogin } from './world/people';

/**
 * Both addresses are ordinary web pages, so a redirect to either one shows which way the
 * registration went.
 */
const SUCCESS = 'https://cafe.example/bem-vinda';
const FAILURE = 'https://cafe.example/tente-de-novo';

const sandbox = createSandbox({ now: new Date('2026-03-02T12:00:00Z') });
const [aurora] = sandbox.world.instances;
/**
 * The order of the keys matters: the first must accept registrations and the second must be
 * switched off, or the cases below test the wrong thing.
 */
const [active, switchedOff] = aurora!.register_keys;

/**
 * Posts a sign-up as a URL-encoded form. The defaults describe a registration that can succeed,
 * and own is spread last, so a case replaces just the field it is about. Each name gets a prefix,
 * so login is sent as orvaneform_login.
 */
const signUp = async (own: Record<string, string>) => {
  const fields = {
    enrollmentkey: active!.register_key_id,
    usertype: 'filled_form_user',
    redirecturl: SUCCESS,
    error_redirecturl: FAILURE,
    fullname: 'Bia Prado',
    email: '',
    login: 'bia',
    password: 'Grao#2026',
    ...own,
  };
  const body = new URLSearchParams(
    Object.entries(fields).map(([name, text]) => [`orvaneform_${name}`, text]),
  );
  return sandbox.app.request('/app/autoRegister/Default.aspx', { method: 'POST', body });
};

test.each([
  ['a key that is switched off', { enrollmentkey: switchedOff!.register_key_id }],
  ['no key', { enrollmentkey: '' }],
  ['a login that is taken', { login: 'ana' }],
  ['a weak password', { password: '123' }],
  ['an empty name', { fullname: ' ' }],
])('a registration is refused with %s', async (_, own) => {
  // Counted before the request, because a successful sign-up adds to this same list.
  const before = aurora!.people.length;
  expect((await signUp(own)).headers.get('location')).toBe(FAILURE);
  expect(aurora!.people).toHaveLength(before);
});

test('a registration redirects only to web pages, and gives the key’s groups and tracks', async () => {
  // The script address costs only the redirect: the answer is 200 without a location, and the
  // person exists afterwards.
  const answer = await signUp({ redirecturl: 'javascript:alert(1)' });
  expect([answer.status, answer.headers.get('location')]).toEqual([200, null]);
  const { user_id, groups } = findByLogin(aurora!, 'bia')!;
  expect(groups).toMatchObject([{ group_id: 12 }]);
  const tracks = aurora!.environments.flatMap(({ members }) =>
    members.flatMap((member) => (member.user_id === user_id ? (member.tracks ?? []) : [])),
  );
  expect(tracks).toMatchObject([{ track_id: 20201 }]);
});
