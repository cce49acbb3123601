import type { MaskitoOptions } from '@maskito/core';
import { useMaskito } from '@maskito/react';
import { InputText, type InputTextProps } from './InputText';

interface InputMaskProps extends Omit<InputTextProps, 'setRef' | 'type' | 'maxLength'> {
  /** what may stand where; made once, since another one starts the field anew */
  mask: MaskitoOptions;
  /** nothing but digits is typed, so phones show their keys */
  isNumeric?: boolean;
}

/** A line of text that can only be written in one form, such as a time or a number of a document. */
export function InputMask({ mask, isNumeric, ...props }: InputMaskProps) {
  const type = isNumeric ? 'tel' : undefined;
  return <InputText {...props} type={type} setRef={useMaskito({ options: mask })} block="InputMask" />;
}
