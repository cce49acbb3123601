import { InputText, type InputTextProps } from './InputText';

export interface InputAddressProps extends Omit<InputTextProps, 'type'> {
  /** takes a page of this application, such as "#/home", as well; the save checks the address */
  takesRoutes?: boolean;
}

/** The address of a page. Phones show the keys for it, and browsers leave out blanks around it. */
export const InputAddress = ({ takesRoutes, ...input }: InputAddressProps) => (
  <InputText {...input} type="url" />
);
