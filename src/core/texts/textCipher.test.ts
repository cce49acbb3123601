/*
 * Checks the cipher in both directions: it must read a text that the `openssl` command made, and
 * its own output must begin like that text and decrypt to the original.
 */
import { expect, test } from 'vitest';
import { type AppConfig, setAppConfig } from '../config';
import { textCipher } from './textCipher';

/**
 * The `é` shows whether characters outside ASCII survive.
 */
const ADDRESS = 'https://learn.example.com/cursos/1?a=é';

test('textCipher reads texts encrypted by OpenSSL, and encrypts the same text differently each time', () => {
  setAppConfig({ courseAddressPassphrase: 'abc' } as AppConfig);
  // Created with: openssl enc -aes-256-cbc -md md5 -salt -pass pass:abc -a -A
  const ofOpenssl =
    'U2FsdGVkX1+NcEUikS4y+n1/lyP74fUa3uMUK60fd8YmHQwp4wiC6oIjxv9zdJrR/bdaBgfx2Ay+VEGqs3tO1Q==';
  expect(textCipher.decrypt(ofOpenssl)).toBe(ADDRESS);

  const wrapped = [textCipher.encrypt(ADDRESS), textCipher.encrypt(ADDRESS)];
  // A set drops duplicates, so size 2 proves that the results differ.
  expect(new Set(wrapped).size).toBe(2);
  for (const text of [...wrapped, textCipher.encrypt('')]) expect(text).toMatch(/^U2FsdGVkX1/);
  expect(wrapped.map(textCipher.decrypt)).toEqual([ADDRESS, ADDRESS]);
});
