import lowerCase from 'es-toolkit/compat/lowerCase';

/**
 * Creates a search that ignores accents, capitals and punctuation. "Mc Donald" and "mcdonald" both find
 * "McDonald".
 */
export function wordFinder(typed: string): (text: string) => boolean {
  const [words, plainWords] = [lowerCase(typed), lowerCase(typed.toLowerCase())];
  return (text) => lowerCase(text).includes(words) || lowerCase(text.toLowerCase()).includes(plainWords);
}
