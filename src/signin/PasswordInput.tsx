/*
 * Adapts the shared password input to the sign-in forms: it supplies translated labels for showing
 * and hiding the password, and callers receive the new text instead of the change event.
 */
import { getLoginText } from '~/core/translation/loginText';
import { InputPassword } from '~/shell/ui/inputs/InputPassword';
import type { FieldMeta } from '~/shell/ui/inputs/ValidationError';

interface PasswordInputProps {
  id: string;
  value: string;
  /**
   * Receives the plain value, so callers can store it directly.
   */
  onChange: (value: string) => void;
  label: string;
  autoComplete: 'current-password' | 'new-password';
  /** shows a button that reveals the password */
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
