/*
 * Checks which addresses count as a provider's response and which are left to the application.
 */
import { expect, it } from 'vitest';
import { providerResponseIn } from './providerResponse';

// In '#/code=c&state=s' only the leading "#/" is dropped. '#/meetings/?a=1&code=c&state=s' still
// contains a "?" after that, so it is skipped despite its code and state.
it.each([
  ['a token', { hash: '#access_token=t&state=s', search: '' }, { access_token: 't', state: 's' }],
  ['a code behind a route', { hash: '#/code=c&state=s', search: '' }, { code: 'c', state: 's' }],
  ['a refusal in the query', { hash: '', search: '?error=denied&state=s' }, { error: 'denied', state: 's' }],
  ['a route of ours', { hash: '#/loginform?customerId=a&state=s', search: '' }, undefined],
  ['a route that awaits a code', { hash: '#/meetings/?a=1&code=c&state=s', search: '' }, undefined],
  ['an answer to nothing', { hash: '#access_token=t', search: '' }, undefined],
])('providerResponseIn reads %s', (_, address, response) => {
  expect(providerResponseIn(address)).toEqual(response);
});
