import { createSelector } from '@reduxjs/toolkit';
import { delay, isEmptyObject } from 'es-toolkit';
import { useCallback, useSyncExternalStore } from 'react';
import { selectEntity, setEntity } from '../store/entities';
import { selectIsFetching } from '../store/services';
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

export const selectLabelsEntity = (state: StoreState) => selectEntity(state, 'labels');
export const selectLabels = (state: StoreState): LabelMap => selectLabelsEntity(state).labels ?? NO_LABELS;

const LANGUAGE_OF_SAVE: Record<string, LanguageId> = { salvar: PT_BR, save: EN_US, guardar: ES_ES };

/** The language the instance's texts are written in, told by one text that differs in each. */
export const guessLabelLanguage = (labels: LabelMap): LanguageId =>
  LANGUAGE_OF_SAVE[labels['vyx.all.save']?.text ?? ''] ?? PT_BR;

/** Has the built-in texts speak a language until the instance's own arrive: the labels hold the text that tells it. */
export function speakBuiltIn(language: LanguageId) {
  const text = Object.keys(LANGUAGE_OF_SAVE).find((word) => LANGUAGE_OF_SAVE[word] === language);
  return setEntity('labels', { ROOT: { LABELS: { LABEL: { key: 'vyx.all.save', text } } } });
}

/**
 * The text of a key: the instance's own, else the built-in one (whose placeholders stay as written), else nothing,
 * since a key says nothing to anybody.
 */
export function translate(labels: LabelMap, key: string, values: PlaceholderValues = {}): string {
  const text = fillPlaceholders(labels[key]?.text, values);
  if (text && text !== key) return text;

  const language = guessLabelLanguage(labels);
  if (hasFallbackLabels(key, language)) return fallbackLabel(key, language) ?? '';
  loadFallbackLabels(key, language);
  return '';
}

export type Translate = (key: string, values?: PlaceholderValues) => string;

/** The first texts are on their way. Built-in ones would flash by, in a language that may not be the person's. */
const selectAreTextsComing = (state: StoreState) =>
  selectIsFetching(state, 'labels') && isEmptyObject(selectLabels(state));

/** `translate` over the texts in the store; draws again when texts arrive. */
export function useTranslate(): Translate {
  const labels = useAppSelector(selectLabels);
  const areTextsComing = useAppSelector(selectAreTextsComing);
  const version = useSyncExternalStore(subscribeToFallbackLabels, fallbackLabelsVersion);
  // biome-ignore lint/correctness/useExhaustiveDependencies: a new version means other built-in texts
  return useCallback(
    (key, values) => (areTextsComing ? '' : translate(labels, key, values)),
    [labels, areTextsComing, version],
  );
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
    while (selectAreTextsComing(getState())) await delay(100);
    const labels = selectLabels(getState());
    const text = translate(labels, key, values);
    if (text) return text;
    await loadFallbackLabels(key, guessLabelLanguage(labels));
    return translate(labels, key, values);
  };
