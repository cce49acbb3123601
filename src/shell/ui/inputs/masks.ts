import type { MaskitoOptions } from '@maskito/core';

/** Each "0" stands for a digit; all else is written by itself. */
const digits = (form: string): MaskitoOptions => ({
  mask: Array.from(form, (letter) => (letter === '0' ? /\d/ : letter)),
});

const LONGEST_PHONE = 11;
const FROM_ABROAD = /^\s*\+(?!\s*55)\s*\d/;

/**
 * A phone number without its country code. Empty for a number from abroad, and for one that is too long all the same:
 * cutting it would give another person's number.
 */
function localNumber(text: string): string {
  if (FROM_ABROAD.test(text)) return '';
  const all = text.replace(/\D/g, '');
  // It may be a part of one.
  if (all.length < LONGEST_PHONE) return text;
  const dialled = all.replace(/^0+/, '');
  const number = dialled.length > LONGEST_PHONE ? dialled.replace(/^550*/, '') : dialled;
  return number.length <= LONGEST_PHONE ? number : '';
}

/** Whether a stored number is one that the mask below can show. */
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
