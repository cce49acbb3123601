import { useCallback } from 'react';
import { useAppSelector } from '../store/store';
import { EN_US, type LanguageId } from './languages';
import { selectTextLanguage } from './translate';

/**
 * Formats a number for a language, such as "33,3". Accepts numbers as text and returns other texts unchanged.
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

/** Returns a function that formats numbers in the language of the page. */
export function useFormatNumber(decimals?: number) {
  const language = useAppSelector(selectTextLanguage);
  return useCallback(
    (value: number | string | undefined) => formatNumber(value, language, decimals),
    [language, decimals],
  );
}

const ENGLISH_ORDINALS = new Intl.PluralRules(EN_US, { type: 'ordinal' });
const ENGLISH_ENDINGS: Partial<Record<Intl.LDMLPluralRule, string>> = { one: 'st', two: 'nd', few: 'rd' };

/** A rank, such as "3º", or "3rd" in English. */
export function formatPlace(place: number | string, language: LanguageId): string {
  if (language !== EN_US) return `${place}º`;
  return `${place}${ENGLISH_ENDINGS[ENGLISH_ORDINALS.select(Number(place))] ?? 'th'}`;
}

/** Returns a function that formats ranks in the language of the page. */
export function useFormatPlace() {
  const language = useAppSelector(selectTextLanguage);
  return useCallback((place: number | string) => formatPlace(place, language), [language]);
}
