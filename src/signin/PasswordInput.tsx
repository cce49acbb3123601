import { getLoginText } from '~/core/translation/loginText';
import { InputPassword } from '~/shell/ui/InputPassword';
import type { FieldMeta } from '~/shell/ui/ValidationError';

interface PasswordInputProps {
  id: string;
  value: string;
  onChange: (value: string) => void;
  label: string;
  /** what password managers fill in or keep */
  autoComplete: 'current-password' | 'new-password';
  /** offers to show the characters */
  toggleVisibility?: boolean;
  required?: boolean;
  meta?: FieldMeta;
  customClass?: string;
  testId?: string;
}

export const PasswordInput = ({ onChange, ...input }: PasswordInputProps) => (
  <InputPassword
    {...input}
    visibilityLabels={[getLoginText('', 'Mostrar-senha'), getLoginText('', 'Ocultar-senha')]}
    onChange={(event) => onChange(event.target.value)}
  />
);
