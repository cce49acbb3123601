/**
 * Characters for passwords. Those that look alike are left out, and those that chats and spreadsheets would
 * read as formatting.
 */
const KINDS = ['abcdefghijkmnpqrstuvwxyz', 'ABCDEFGHJKLMNPQRSTUVWXYZ', '23456789', '#@%?!'];
const LENGTH = 12;

/** A random number from 0 to below `count`, each equally likely. */
function randomBelow(count: number): number {
  const [number = 0] = crypto.getRandomValues(new Uint32Array(1));
  const isFair = number < 2 ** 32 - (2 ** 32 % count);
  return isFair ? number % count : randomBelow(count);
}

const oneOf = (characters: string) => characters.charAt(randomBelow(characters.length));

/**
 * A random password with every kind of character that a company may require. The first character is a letter.
 */
export function randomPassword(): string {
  const [first = '', ...others] = KINDS.map(oneOf);
  while (others.length < LENGTH - 1) {
    others.splice(randomBelow(others.length + 1), 0, oneOf(KINDS.join('')));
  }
  return first + others.join('');
}
