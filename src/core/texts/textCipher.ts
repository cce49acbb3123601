import { cbc } from '@noble/ciphers/aes.js';
import { concatBytes, randomBytes } from '@noble/ciphers/utils.js';
import { md5 } from '@noble/hashes/legacy.js';
import { appConfig } from '../config';

/** First bytes of every encrypted text. The salt follows. */
const MARK = new TextEncoder().encode('Salted__');
const SALT_LENGTH = 8;
const KEY_LENGTH = 32;
const BLOCK_LENGTH = 16;

/** Derives the cipher from passphrase and salt, like OpenSSL. */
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

/** Encrypts addresses for the course window, which knows the passphrase. */
export const textCipher = {
  encrypt(text = ''): string {
    const salt = randomBytes(SALT_LENGTH);
    const bytes = cipherOf(salt).encrypt(new TextEncoder().encode(text));
    return btoa(String.fromCharCode(...MARK, ...salt, ...bytes));
  },

  /** Throws, or returns a meaningless text, if the passphrase was different. */
  decrypt(wrapped = ''): string {
    const bytes = Uint8Array.from(atob(wrapped), (letter) => letter.charCodeAt(0));
    const start = MARK.length + SALT_LENGTH;
    const text = cipherOf(bytes.slice(MARK.length, start)).decrypt(bytes.slice(start));
    return new TextDecoder().decode(text);
  },
};
