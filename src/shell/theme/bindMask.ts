import { Maskito, maskitoInitialCalibrationPlugin } from '@maskito/core';
import { isValidCpf } from '~/core/texts/cpf';
import { CPF_MASK, isLocalPhone, PHONE_MASK } from '../ui/inputs/masks';
import './bindMask.css';

/**
 * Selector of the application's own fields, which already format phone and CPF numbers. Only fields that
 * companies' scripts have added need a mask.
 */
const OWN_FIELDS = '.FieldFrame__box, .TwoFactorInput--input';

const bound = new WeakSet<HTMLInputElement>();

/** Marks a wrong CPF number, but lets people leave the field. */
function judge({ currentTarget }: Event) {
  const input = currentTarget as HTMLInputElement;
  const isWrong = input.value !== '' && !isValidCpf(input.value);
  input.classList.toggle('orvane-required-error', isWrong);
  input.ariaInvalid = isWrong ? 'true' : null;
}

/** Adds masks to all phone and CPF fields on the page that have none yet. */
export function bindMask() {
  const fields = document.querySelectorAll<HTMLInputElement>('input[type="tel"], input.document-cpf');
  for (const field of fields) {
    if (bound.has(field) || field.matches(OWN_FIELDS)) continue;
    const isCpf = field.classList.contains('document-cpf');
    // Leaves out foreign phone numbers, which the mask would turn into different numbers.
    if (!isCpf && !isLocalPhone(field.value)) continue;
    bound.add(field);
    // Formats the text that the field already contains.
    const plugins = [maskitoInitialCalibrationPlugin()];
    new Maskito(field, { ...(isCpf ? CPF_MASK : PHONE_MASK), plugins });
    if (isCpf) field.addEventListener('blur', judge);
  }
}
