import { cbc } from '@noble/ciphers/aes.js';
import { concatBytes, randomBytes } from '@noble/ciphers/utils.js';
import { md5 } from '@noble/hashes/legacy.js';
import { appConfig } from '../config';

/** Begins every wrapped text, before the salt. */
const MARK = new TextEncoder().encode('Salted__');
const SALT_LENGTH = 8;
const KEY_LENGTH = 32;
const BLOCK_LENGTH = 16;

/** The cipher of a passphrase and a salt, as OpenSSL derives it. */
function cipherOf(salt: Uint8Array) {
  const seed = concatBytes(new TextEncoder().encode(appConfig().courseAddressPassphrase), salt);
  let block = new Uint8Array();
  let material = new Uint8Array();
  while (material.length < KEY_LENGTH + BLOCK_LENGTH) {
    block = md5(concatBytes(block, seed));
    material = concatBytes(material, block);
  }
  return cbc(material.slice(0, KEY_LENGTH), material.slice(KEY_LENGTH));
}

/** Wraps addresses for the window in which courses run, which holds the same passphrase. */
export const textCipher = {
  encrypt(text = ''): string {
    const salt = randomBytes(SALT_LENGTH);
    const bytes = cipherOf(salt).encrypt(new TextEncoder().encode(text));
    return btoa(String.fromCharCode(...MARK, ...salt, ...bytes));
  },

  /** Throws where the text was wrapped with another passphrase, or gives another text. */
  decrypt(wrapped = ''): string {
    const bytes = Uint8Array.from(atob(wrapped), (letter) => letter.charCodeAt(0));
    const start = MARK.length + SALT_LENGTH;
    const text = cipherOf(bytes.slice(MARK.length, start)).decrypt(bytes.slice(start));
    return new TextDecoder().decode(text);
  },
};
