import { getGeneralCatchError } from '~/core/http/errors';
import { isValidCpf } from '~/core/texts/cpf';

declare global {
  interface Window {
    /** masks the phone and CPF fields that the company's script has added so far */
    bindMask: () => void;
    validaCPF: (text: string) => boolean;
  }
}

/** Functions that companies' own scripts may call. */
window.validaCPF = (text) => isValidCpf(String(text ?? ''));
window.bindMask = () => {
  import('./bindMask').then(({ bindMask }) => bindMask()).catch(getGeneralCatchError);
};
