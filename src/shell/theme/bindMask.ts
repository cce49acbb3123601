import { Maskito, maskitoInitialCalibrationPlugin } from '@maskito/core';
import { isValidCpf } from '~/core/texts/cpf';
import { CPF_MASK, isLocalPhone, PHONE_MASK } from '../ui/inputs/masks';
import './bindMask.css';

/** The application's own fields bring their masks, and some take other numbers than these. */
const OWN_FIELDS = '.FieldFrame__box, .TwoFactorInput--input';

const bound = new WeakSet<HTMLInputElement>();

/** Marks a wrong number, and still lets people leave the field. */
function judge({ currentTarget }: Event) {
  const input = currentTarget as HTMLInputElement;
  const isWrong = input.value !== '' && !isValidCpf(input.value);
  input.classList.toggle('orvane-required-error', isWrong);
  input.ariaInvalid = isWrong ? 'true' : null;
}

/** Binds masks to the fields that are on the page now; those of an earlier call keep theirs. */
export function bindMask() {
  const fields = document.querySelectorAll<HTMLInputElement>('input[type="tel"], input.document-cpf');
  for (const field of fields) {
    if (bound.has(field) || field.matches(OWN_FIELDS)) continue;
    const isCpf = field.classList.contains('document-cpf');
    // The mask would take a number from abroad for another one.
    if (!isCpf && !isLocalPhone(field.value)) continue;
    bound.add(field);
    // What stands there already gets its form at once.
    const plugins = [maskitoInitialCalibrationPlugin()];
    new Maskito(field, { ...(isCpf ? CPF_MASK : PHONE_MASK), plugins });
    if (isCpf) field.addEventListener('blur', judge);
  }
}
