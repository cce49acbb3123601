/*
 * Checks which language and which company's wording the sign-in texts use.
 */
import { afterEach, describe, expect, it } from 'vitest';
import { getLoginText } from './loginText';

// The address outlives a test, and a language left in it would override the next test's browser
// language.
afterEach(() => {
  window.location.hash = '';
});

describe('getLoginText', () => {
  // The last row shows that the address must match exactly: `en-us` is not `en-US`, so the
  // browser's language decides.
  it.each([
    ['pt-PT', '', 'Senha'],
    ['EN-GB', '', 'Password'],
    ['es', '', 'Contraseña'],
    ['fr', '', 'Senha'],
    ['fr', 'en-US', 'Password'],
    ['es-ES', 'en-us', 'Contraseña'],
  ])('for the browser language %s and the address language "%s" gives "%s"', (browser, address, expected) => {
    window.location.hash = `/loginform?languageId=${address}`;
    expect(getLoginText('', 'Senha', browser)).toBe(expected);
  });

  it('prefers the company’s own wording to the general one', () => {
    const key = 'Entrar-com-autenticacao-personalizada';
    expect(getLoginText('quendar', key, 'pt')).toBe('Autenticar com ADFS');
    expect(getLoginText('acme', key, 'pt')).toBe('Entrar com autenticação personalizada');
    expect(getLoginText('quendar', 'Senha', 'en')).toBe('Password');
  });
});
