import { useCallback } from 'react';
import { useAppSelector } from '../store/store';
import { type DateForm, formatDate } from '../time/dates';
import { selectTextLanguage } from './translate';

export type FormatDate = (moment: Parameters<typeof formatDate>[0], form?: DateForm) => string;

/** Returns a function that formats dates in the language of the page. */
export function useFormatDate(): FormatDate {
  const language = useAppSelector(selectTextLanguage);
  return useCallback((moment, form) => formatDate(moment, language, form), [language]);
}
