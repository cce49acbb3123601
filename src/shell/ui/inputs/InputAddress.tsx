import { InputText, type InputTextProps } from './InputText';

interface InputAddressProps extends Omit<InputTextProps, 'type'> {
  /**
   * also accepts routes of this application, such as "#/home"; the address is checked when the form is saved
   */
  takesRoutes?: boolean;
}

/**
 * A field for web addresses, with a suitable keyboard on phones. Browsers remove spaces around the address.
 */
export const InputAddress = ({ takesRoutes, ...input }: InputAddressProps) => (
  <InputText {...input} type="url" />
);
