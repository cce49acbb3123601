const MARKED = 'àáâãäåæèéêëìíîïòóôõöùúûüçñ';
const PLAIN = 'aaaaaaaeeeeiiiiooooouuuucn';

const plainLetters = new Map(
  Array.from(MARKED + MARKED.toUpperCase(), (letter, index) => [
    letter,
    (PLAIN + PLAIN.toUpperCase()).charAt(index),
  ]),
);

/** The text with plain letters, for the marks that Portuguese and Spanish write. */
export const removeAccents = (text: string) =>
  text.replace(/[^\0-\x7f]/g, (letter) => plainLetters.get(letter) ?? letter);

/** Texts that differ in accents and capitals alone are the same so. */
export const comparableText = (text: string) => removeAccents(text.normalize('NFC')).toLowerCase();

/** Whether a text holds the typed one, whatever its accents and capitals. */
export const containsIgnoringAccents = (text: string, query: string) =>
  comparableText(text).includes(comparableText(query));

/** Each word with a capital, joined by single blanks: "ANA-MARIA  silva" gives "Ana Maria Silva". */
export const toTitleCase = (text: string) =>
  (text.toLowerCase().match(/[\p{L}\p{M}\p{N}'’]+/gu) ?? [])
    .map((word) => word.replace(/(^|['’])\p{L}/gu, (start) => start.toUpperCase()))
    .join(' ');

/** Removes the invisible blanks that pasted texts have around them. */
export const withoutBlanksAround = (text: string) =>
  text.replace(/^[\s\u200b-\u200d\u2060]+|[\s\u200b-\u200d\u2060]+$/g, '');

/** The text in so many characters at most, with dots where it was cut. */
export const shorten = (text: string, length: number) =>
  text.length > length ? `${text.slice(0, length - 3)}...` : text;

const BLOCK_END = /<(\/(p|h\d|li|div|td|blockquote)|br)\b/gi;

/** What a text says without its markup. Nothing of it is loaded or run. */
export const plainText = (markup: string) =>
  (new DOMParser().parseFromString(markup.replace(BLOCK_END, ' $&'), 'text/html').body.textContent ?? '')
    .replace(/\s+/g, ' ')
    .trim();

const LETTERS_AND_DIGITS = 'ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789';

/** Letters and digits drawn at random, for ids of things made on the page. */
export const randomString = (length: number) =>
  Array.from({ length }, () =>
    LETTERS_AND_DIGITS.charAt(Math.floor(Math.random() * LETTERS_AND_DIGITS.length)),
  ).join('');
