import { useCallback } from 'react';
import { useAppSelector } from '../store/store';
import { EN_US, type LanguageId } from './languages';
import { selectTextLanguage } from './translate';

/**
 * A number, or the service's text of one, as the language writes it: "33,3", or with as many decimals as are asked for.
 * What is no number stays as it is.
 */
export function formatNumber(
  value: number | string | undefined,
  language: LanguageId,
  decimals?: number,
): string {
  const number = value === '' ? Number.NaN : Number(value);
  if (Number.isNaN(number)) return String(value ?? '');
  return number.toLocaleString(language, {
    minimumFractionDigits: decimals,
    maximumFractionDigits: decimals ?? 2,
  });
}

/** `formatNumber` in the language of the texts on the page. */
export function useFormatNumber(decimals?: number) {
  const language = useAppSelector(selectTextLanguage);
  return useCallback(
    (value: number | string | undefined) => formatNumber(value, language, decimals),
    [language, decimals],
  );
}

const ENGLISH_ORDINALS = new Intl.PluralRules(EN_US, { type: 'ordinal' });
const ENGLISH_ENDINGS: Partial<Record<Intl.LDMLPluralRule, string>> = { one: 'st', two: 'nd', few: 'rd' };

/** A place in a ranking: "3º", in English "3rd". */
export function formatPlace(place: number | string, language: LanguageId): string {
  if (language !== EN_US) return `${place}º`;
  return `${place}${ENGLISH_ENDINGS[ENGLISH_ORDINALS.select(Number(place))] ?? 'th'}`;
}

/** `formatPlace` in the language of the texts on the page. */
export function useFormatPlace() {
  const language = useAppSelector(selectTextLanguage);
  return useCallback((place: number | string) => formatPlace(place, language), [language]);
}
