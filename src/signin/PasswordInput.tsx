import { useState } from 'react';
import { getLoginText } from '~/core/translation/loginText';
import { InputText } from '~/shell/ui/InputText';

interface PasswordInputProps {
  id: string;
  value: string;
  onChange: (value: string) => void;
  label: string;
  /** what password managers fill in or keep */
  autoComplete: 'current-password' | 'new-password';
  /** offers to show the characters */
  toggleVisibility?: boolean;
  customClass?: string;
  testId?: string;
}

export function PasswordInput({ label, onChange, toggleVisibility, ...input }: PasswordInputProps) {
  const [isShown, setIsShown] = useState(false);
  return (
    <InputText
      {...input}
      type={isShown ? 'text' : 'password'}
      label={label}
      onChange={(event) => onChange(event.target.value)}
      {...(toggleVisibility && {
        rightIcon: isShown ? 'eye-slash' : 'eye',
        rightIconLabel: getLoginText('', isShown ? 'Ocultar-senha' : 'Mostrar-senha'),
        rightIconOnClick: () => setIsShown(!isShown),
      })}
    />
  );
}
