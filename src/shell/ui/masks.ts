import type { MaskitoOptions } from '@maskito/core';

/** Each "0" stands for a digit; all else is written by itself. */
const digits = (form: string): MaskitoOptions => ({
  mask: Array.from(form, (letter) => (letter === '0' ? /\d/ : letter)),
});

const withoutCountry = (text: string) => text.replace(/^\+55\s*/, '');

export const PHONE_MASK: MaskitoOptions = {
  ...digits('(00) 00000-0000'),
  // Browsers fill in whole international numbers, whose last digits would be cut off.
  preprocessors: [
    ({ elementState: { value, selection }, data }) => ({
      elementState: { value: withoutCountry(value), selection },
      data: withoutCountry(data),
    }),
  ],
};
export const CPF_MASK = digits('000.000.000-00');
