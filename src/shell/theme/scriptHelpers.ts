// @ts-expect-error The package has no types.
import jQuery from 'jquery';
import 'jquery-mask-plugin';
import { logFailure } from '~/core/log';
import { isValidCpf } from '~/core/texts/cpf';

declare global {
  interface Window {
    $: unknown;
    jQuery: unknown;
    /** masks the phone and CPF fields that the company's script has added so far */
    bindMask: () => void;
    validaCPF: (text: string) => boolean;
  }
}

/**
 * Functions that companies' own scripts may call. Many of these scripts need jQuery 3: version 4 lacks
 * `$.trim`.
 */
window.$ = window.jQuery = jQuery;
window.validaCPF = (text) => isValidCpf(String(text ?? ''));
window.bindMask = () => {
  import('./bindMask').then(({ bindMask }) => bindMask()).catch(logFailure);
};
