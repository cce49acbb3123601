import { webAddress } from '~/core/addresses/addresses';
import { isEmailAddress } from '~/core/texts/emailAddress';
import { plainText } from '~/core/texts/texts';
import { requiredValidator } from './requiredValidator';

/*
 * Limits of a text. The functions here return the translation key of an error whose text may name a limit, as
 * in "{{max}}".
 */

interface TextLimits {
  maxLength?: number;
}

export const textFault = (value: unknown, { maxLength = Infinity }: TextLimits) =>
  String(value ?? '').length > maxLength ? 'vyx.admin.FormEngine.TextTooLong' : undefined;

/** Markup does not count towards the length. */
export const markupFault = (value: unknown, limits: TextLimits) =>
  textFault(plainText(String(value ?? '')), limits);

interface AddressLimits extends TextLimits {
  takesRoutes?: boolean;
}

const isRoute = (address: string) => /^\/?#\//.test(address);

export function addressFault(value: unknown, { takesRoutes, ...limits }: AddressLimits) {
  const address = String(value ?? '');
  if (!address || webAddress(address) || (takesRoutes && isRoute(address))) return textFault(address, limits);
  return takesRoutes ? 'vyx.admin.FormEngine.NoAddress' : 'vyx.admin.FormEngine.NoWebAddress';
}

export const emailFault = (value: unknown, limits: TextLimits) =>
  value && !isEmailAddress(String(value).trim()) ? 'vyx.profile.wrongemail' : textFault(value, limits);

const LAST_HOUR = 24;

/** Checks opening hours such as "8;18": the first and the last hour. */
export function hoursFault(value: unknown) {
  const text = String(value ?? '').trim();
  const isRange = /^\d{1,2} *; *\d{1,2}$/.test(text);
  const isValid = isRange && text.split(';').every((hour) => Number(hour) <= LAST_HOUR);
  return text && !isValid ? 'vyx.admin.FormEngine.NoHours' : undefined;
}

interface ListLimits {
  required?: boolean;
  min?: number;
  max?: number;
}

/**
 * Checks the number of records in a list. A missing list counts as empty, because services sometimes leave
 * out empty lists.
 */
export function listFault(
  records: unknown[] | null | undefined,
  { required, min = 0, max = Infinity }: ListLimits,
) {
  const count = records?.length ?? 0;
  if (count > max) return 'vyx.admin.FormEngine.TooManyRecords';
  if (count < min) return 'vyx.admin.FormEngine.TooFewRecords';
  return required ? requiredValidator(records) : undefined;
}

export const linesFault = (texts: unknown, { min, max }: ListLimits) =>
  listFault(texts as string[] | null | undefined, { min, max });
