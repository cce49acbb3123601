import type { MaskitoOptions } from '@maskito/core';

/** Each "0" in `form` is a digit; all other characters are inserted automatically. */
const digits = (form: string): MaskitoOptions => ({
  mask: Array.from(form, (letter) => (letter === '0' ? /\d/ : letter)),
});

const LONGEST_PHONE = 11;
const FROM_ABROAD = /^\s*\+(?!\s*55)\s*\d/;

/**
 * Removes the country code of a Brazilian phone number. Returns an empty text for foreign and overlong
 * numbers, because cutting them would produce another person's number.
 */
function localNumber(text: string): string {
  if (FROM_ABROAD.test(text)) return '';
  const all = text.replace(/\D/g, '');
  // Leaves short numbers as they are, because people may still be typing.
  if (all.length < LONGEST_PHONE) return text;
  const dialled = all.replace(/^0+/, '');
  const number = dialled.length > LONGEST_PHONE ? dialled.replace(/^550*/, '') : dialled;
  return number.length <= LONGEST_PHONE ? number : '';
}

/** Whether the mask for Brazilian phone numbers can show a stored number. */
export const isLocalPhone = (text: string) => text === '' || localNumber(text) !== '';

export const PHONE_MASK: MaskitoOptions = {
  ...digits('(00) 00000-0000'),
  preprocessors: [
    ({ elementState: { value, selection }, data }) => ({
      elementState: { value: localNumber(value), selection },
      data: localNumber(data),
    }),
  ],
};
export const CPF_MASK = digits('000.000.000-00');
