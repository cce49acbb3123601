import { useCallback } from 'react';
import { type DateForm, formatDate } from '../dates';
import { useAppSelector } from '../store/store';
import { guessLabelLanguage, selectLabels } from './translate';

export type FormatDate = (moment: Parameters<typeof formatDate>[0], form?: DateForm) => string;

/** `formatDate` in the language of the texts on the page. */
export function useFormatDate(): FormatDate {
  const language = useAppSelector((state) => guessLabelLanguage(selectLabels(state)));
  return useCallback((moment, form) => formatDate(moment, language, form), [language]);
}
