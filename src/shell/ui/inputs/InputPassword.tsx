import { useState } from 'react';
import { useTranslate } from '~/core/translation/translate';
import { InputText, type InputTextProps } from './InputText';

interface InputPasswordProps extends Omit<InputTextProps, 'type'> {
  /** shows a button that reveals the password */
  toggleVisibility?: boolean;
  /** accessible names of the button that reveals the password, for pages without the company's texts */
  visibilityLabels?: [show: string, hide: string];
}

export function InputPassword({ toggleVisibility, visibilityLabels, ...input }: InputPasswordProps) {
  const t = useTranslate();
  const [isShown, setIsShown] = useState(false);
  return (
    <InputText
      {...input}
      type={isShown ? 'text' : 'password'}
      {...(toggleVisibility && {
        rightIcon: isShown ? 'eye-slash' : 'eye',
        rightIconLabel:
          visibilityLabels?.[isShown ? 1 : 0] ?? t(isShown ? 'vyx.ui.hidepassword' : 'vyx.ui.showpassword'),
        rightIconOnClick: () => setIsShown(!isShown),
      })}
    />
  );
}
