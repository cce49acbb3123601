import type { MaskitoOptions } from '@maskito/core';
import { useMaskito } from '@maskito/react';
import { InputText, type InputTextProps } from './InputText';

interface InputMaskProps extends Omit<InputTextProps, 'setRef' | 'type' | 'maxLength'> {
  /** permitted characters by position; pass a constant, because a new object resets the field */
  mask: MaskitoOptions;
  /** digits only; phones show their number keys */
  isNumeric?: boolean;
}

/** A text field that formats its text while people type, such as a time or a CPF number. */
export function InputMask({ mask, isNumeric, ...props }: InputMaskProps) {
  const type = isNumeric ? 'tel' : undefined;
  return <InputText {...props} type={type} setRef={useMaskito({ options: mask })} block="InputMask" />;
}
