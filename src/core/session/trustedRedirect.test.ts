/*
 * Checks which addresses may receive a sign-in key and which may merely be opened after signing
 * in. Two of the three trusted origins also belong to the application itself, so keyReceiver has
 * to refuse some addresses that trustedRedirect accepts.
 */
import { beforeAll, describe, expect, it } from 'vitest';
import { type AppConfig, setAppConfig } from '../config';
import { keyReceiver, trustedRedirect } from './trustedRedirect';

const own = window.location.origin;
const ownHost = window.location.host;

beforeAll(() => {
  setAppConfig({
    application: { BASE_FRONT_URL: 'https://learn.example' },
    companyOrigins: ['https://company.example'],
    signIn: {
      trustedRedirectOrigins: ['https://partner.example', 'https://learn.example', 'https://company.example'],
    },
  } as unknown as AppConfig);
});

describe('keyReceiver', () => {
  it.each([
    ['the mobile shell', 'riridovid://Login', 'riridovid://Login'],
    [
      'a listed origin, capitals kept',
      'https://partner.example/Back?A=B',
      'https://partner.example/Back?A=B',
    ],
    [
      'the sign-in of a company’s own host',
      'https://company.example#/login',
      'https://company.example/#/login',
    ],
  ])('lets the key go to %s', (_, address, expected) => {
    expect(keyReceiver(address)).toBe(expected);
  });

  // The refusals have different reasons. '/Home' is trusted but belongs to this page's origin, and
  // '?customerId=evil#/login' is on a trusted host but is not exactly its sign-in page. Port 8443
  // makes another origin, and whatever stands before '@' is user information, so the host there is
  // evil.example.
  it.each([
    '/Home',
    `${own}/#/login`,
    `${own}/certificates/CertificatePrint.html?verseUrl=https://evil.example/`,
    'https://company.example/#/loginform?customerId=evil',
    'https://company.example/?customerId=evil#/login',
    'https://learn.example/components/CourseWindow/CourseWindow.html',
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
    expect(keyReceiver(address)).toBeUndefined();
  });
});

it('leads people without a key back to the application’s own pages alone', () => {
  expect(trustedRedirect('/Home')).toBe(`${own}/Home`);
  expect(trustedRedirect('https://evil.example/')).toBeUndefined();
});
