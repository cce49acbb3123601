import { createSelector } from '@reduxjs/toolkit';
import { useCallback, useSyncExternalStore } from 'react';
import type { LabelRecord } from '../store/shapes';
import { type AppThunk, type StoreState, useAppSelector } from '../store/store';
import {
  fallbackLabel,
  fallbackLabelsVersion,
  hasFallbackLabels,
  loadFallbackLabels,
  subscribeToFallbackLabels,
} from './fallbackLabels';
import { EN_US, ES_ES, type LanguageId, PT_BR } from './languages';
import { fillPlaceholders, type PlaceholderValues } from './placeholders';

export type LabelMap = Record<string, LabelRecord>;

const NO_LABELS: LabelMap = {};

export const selectLabelsEntity = (state: StoreState) => state.entities.labels as { labels?: LabelMap };
export const selectLabels = (state: StoreState): LabelMap => selectLabelsEntity(state).labels ?? NO_LABELS;

const LANGUAGE_OF_SAVE: Record<string, LanguageId> = { salvar: PT_BR, save: EN_US, guardar: ES_ES };

/** The language the instance's texts are written in, told by one text that differs in each. */
export const guessLabelLanguage = (labels: LabelMap): LanguageId =>
  LANGUAGE_OF_SAVE[labels['vyx.all.save']?.text ?? ''] ?? PT_BR;

/**
 * The text of a key: the instance's own, else the built-in one (whose placeholders stay as written), else the
 * key. While the built-in texts are still on their way the text is empty, so that no key flashes by.
 */
export function translate(labels: LabelMap, key: string, values: PlaceholderValues = {}): string {
  const text = fillPlaceholders(labels[key]?.text, values);
  if (text && text !== key) return text;

  const language = guessLabelLanguage(labels);
  if (hasFallbackLabels(key, language)) return fallbackLabel(key, language) || key;
  loadFallbackLabels(key, language);
  return '';
}

export type Translate = (key: string, values?: PlaceholderValues) => string;

/** `translate` over the texts in the store; draws again when texts arrive. */
export function useTranslate(): Translate {
  const labels = useAppSelector(selectLabels);
  const version = useSyncExternalStore(subscribeToFallbackLabels, fallbackLabelsVersion);
  // biome-ignore lint/correctness/useExhaustiveDependencies: a new version means other built-in texts
  return useCallback((key, values) => translate(labels, key, values), [labels, version]);
}

/**
 * Options of every selector that reads texts. The built-in ones arrive beside the store, so an answer kept for the
 * same state may be out of date; this asks the inputs each time.
 */
export const READS_TEXTS = {
  argsMemoize: <Selector extends (...args: never[]) => unknown>(selector: Selector) => selector,
};

/** `translate` for selectors: another function whenever other texts have arrived. */
export const selectTranslate = createSelector(
  [selectLabels, () => fallbackLabelsVersion()],
  (labels): Translate =>
    (key, values) =>
      translate(labels, key, values),
  READS_TEXTS,
);

/** A text for an action outside the screens, once it is there to be had. */
export const translateAsync =
  (key: string, values?: PlaceholderValues): AppThunk<Promise<string>> =>
  async (_, getState) => {
    const labels = selectLabels(getState());
    const text = translate(labels, key, values);
    if (text) return text;
    await loadFallbackLabels(key, guessLabelLanguage(labels));
    return translate(labels, key, values) || key;
  };
