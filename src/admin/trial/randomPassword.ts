/**
 * Without those that people take for one another when they copy a password by hand, and without signs that the chats and
 * sheets by which it is passed on would read as formatting.
 */
const KINDS = ['abcdefghijkmnpqrstuvwxyz', 'ABCDEFGHJKLMNPQRSTUVWXYZ', '23456789', '#@%?!'];
const LENGTH = 12;

/** A number below `count`, each as likely as the others. */
function randomBelow(count: number): number {
  const [number = 0] = crypto.getRandomValues(new Uint32Array(1));
  const isFair = number < 2 ** 32 - (2 ** 32 % count);
  return isFair ? number % count : randomBelow(count);
}

const oneOf = (characters: string) => characters.charAt(randomBelow(characters.length));

/** A random password with every kind of character that a company may ask for; it begins with a letter. */
export function randomPassword(): string {
  const [first = '', ...others] = KINDS.map(oneOf);
  while (others.length < LENGTH - 1) {
    others.splice(randomBelow(others.length + 1), 0, oneOf(KINDS.join('')));
  }
  return first + others.join('');
}
