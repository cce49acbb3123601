/*
 * Wraps InputText to hide what is typed; toggleVisibility adds an eye icon that switches the input
 * type between password and text.
 */
import { useState } from 'react';
import { getLoginText } from '~/core/translation/loginText';
import { InputText, type InputTextProps } from './InputText';

interface InputPasswordProps extends Omit<InputTextProps, 'type'> {
  /** offers to show the characters */
  toggleVisibility?: boolean;
}

export function InputPassword({ toggleVisibility, ...input }: InputPasswordProps) {
  // Starts hidden, and stays so without toggleVisibility, since the icon alone changes it.
  const [isShown, setIsShown] = useState(false);
  return (
    <InputText
      {...input}
      type={isShown ? 'text' : 'password'}
      {...(toggleVisibility && {
        rightIcon: isShown ? 'eye-slash' : 'eye',
        rightIconLabel: getLoginText('', isShown ? 'Ocultar-senha' : 'Mostrar-senha'),
        rightIconOnClick: () => setIsShown(!isShown),
      })}
    />
  );
}
