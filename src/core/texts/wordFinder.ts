import lowerCase from 'es-toolkit/compat/lowerCase';

/**
 * Makes the test whether a text holds the typed words, whatever their accents, capitals and punctuation. "Mc Donald" and
 * "mcdonald" both find "McDonald".
 */
export function wordFinder(typed: string): (text: string) => boolean {
  const [words, plainWords] = [lowerCase(typed), lowerCase(typed.toLowerCase())];
  return (text) => lowerCase(text).includes(words) || lowerCase(text.toLowerCase()).includes(plainWords);
}
