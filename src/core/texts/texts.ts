const MARKED = 'àáâãäåæèéêëìíîïòóôõöùúûüçñ';
const PLAIN = 'aaaaaaaeeeeiiiiooooouuuucn';

const plainLetters = new Map(
  Array.from(MARKED + MARKED.toUpperCase(), (letter, index) => [
    letter,
    (PLAIN + PLAIN.toUpperCase()).charAt(index),
  ]),
);

/** Replaces letters with Portuguese and Spanish accents by plain ones. */
const removeAccents = (text: string) =>
  text.replace(/[^\0-\x7f]/g, (letter) => plainLetters.get(letter) ?? letter);

/** A form of the text for comparisons that ignore accents and capitals. */
export const comparableText = (text: string) => removeAccents(text.normalize('NFC')).toLowerCase();

export const containsIgnoringAccents = (text: string, query: string) =>
  comparableText(text).includes(comparableText(query));

/** Capitalises each word and removes other characters: "ANA-MARIA  silva" becomes "Ana Maria Silva". */
export const toTitleCase = (text: string) =>
  (text.toLowerCase().match(/[\p{L}\p{M}\p{N}'’]+/gu) ?? [])
    .map((word) => word.replace(/(^|['’])\p{L}/gu, (start) => start.toUpperCase()))
    .join(' ');

/** Trims a text, including invisible characters that pasted texts often have. */
export const withoutBlanksAround = (text: string) =>
  text.replace(/^[\s\u200b-\u200d\u2060]+|[\s\u200b-\u200d\u2060]+$/g, '');

/** Shortens a text to `length` characters, including the dots at the end. */
export const shorten = (text: string, length: number) =>
  text.length > length ? `${text.slice(0, length - 3)}...` : text;

const BLOCK_END = /<(\/(p|h\d|li|div|td|blockquote)|br)\b/gi;

/** Returns the text of an HTML document without its tags. Scripts do not run and pictures do not load. */
export const plainText = (markup: string) =>
  (new DOMParser().parseFromString(markup.replace(BLOCK_END, ' $&'), 'text/html').body.textContent ?? '')
    .replace(/\s+/g, ' ')
    .trim();

const LETTERS_AND_DIGITS = 'ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789';

/** Random letters and digits, for ids of elements that are created on the page. */
export const randomString = (length: number) =>
  Array.from({ length }, () =>
    LETTERS_AND_DIGITS.charAt(Math.floor(Math.random() * LETTERS_AND_DIGITS.length)),
  ).join('');
