import { beforeAll, describe, expect, it } from 'vitest';
import { type AppConfig, setAppConfig } from '../config';
import { trustedRedirect } from './trustedRedirect';

const own = window.location.origin;
const ownHost = window.location.host;

beforeAll(() => {
  setAppConfig({ signIn: { trustedRedirectOrigins: ['https://partner.example'] } } as unknown as AppConfig);
});

describe('trustedRedirect', () => {
  it.each([
    ['a page of our own', `${own}/certificates/?Id=Ab`, `${own}/certificates/?Id=Ab`],
    ['a path of our own', '/Home', `${own}/Home`],
    ['the mobile shell', 'riridovid://Login', 'riridovid://Login'],
    [
      'a listed origin, capitals kept',
      'https://partner.example/Back?A=B',
      'https://partner.example/Back?A=B',
    ],
  ])('lets the key go to %s', (_, address, expected) => {
    expect(trustedRedirect(address)).toBe(expected);
  });

  it.each([
    undefined,
    '',
    'https://evil.example/',
    'http://partner.example/',
    'https://partner.example.evil.example/',
    'https://partner.example:8443/',
    `https://${ownHost}@evil.example/`,
    'https://partner.example%2F@evil.example/',
    '//evil.example/',
    '\\\\evil.example/',
    '/\\evil.example/',
    '/\t/evil.example/',
    'https:\\\\evil.example/',
    'javascript:alert(document.cookie)//',
    ' java\nscript:alert(1)',
    'data:text/html,hello',
    `blob:${own}/1234`,
    `filesystem:${own}/temporary/page.html`,
    'riridovids://login',
    'https://',
  ])('keeps the key from %j', (address) => {
    expect(trustedRedirect(address)).toBeUndefined();
  });
});
