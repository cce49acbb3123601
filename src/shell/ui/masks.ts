import type { MaskitoOptions } from '@maskito/core';

/** Each "0" stands for a digit; all else is written by itself. */
const digits = (form: string): MaskitoOptions => ({
  mask: Array.from(form, (letter) => (letter === '0' ? /\d/ : letter)),
});

export const PHONE_MASK = digits('(00) 00000-0000');
export const CPF_MASK = digits('000.000.000-00');
