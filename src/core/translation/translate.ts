import { createSelector } from '@reduxjs/toolkit';
import { isEmptyObject } from 'es-toolkit';
import { useCallback, useSyncExternalStore } from 'react';
import { selectIsLoggedIn } from '../store/auth';
import { selectEntity, selectResult, setEntity } from '../store/entities';
import { selectIsFetching } from '../store/services';
import type { LabelRecord } from '../store/shapes';
import { type AppThunk, type StoreState, useAppSelector } from '../store/store';
import {
  fallbackLabel,
  fallbackLabelsVersion,
  hasFallbackLabels,
  loadFallbackLabels,
  renewTexts,
  subscribeToFallbackLabels,
} from './fallbackLabels';
import { EN_US, ES_ES, LANGUAGE_IDS, type LanguageId, PT_BR } from './languages';
import { loginLanguage } from './loginText';
import { fillPlaceholders, type PlaceholderValues } from './placeholders';

type LabelMap = Record<string, LabelRecord>;

const NO_LABELS: LabelMap = {};

const selectLabelsEntity = (state: StoreState) => selectEntity(state, 'labels');
export const selectLabels = (state: StoreState): LabelMap => selectLabelsEntity(state).labels ?? NO_LABELS;

const LANGUAGE_OF_SAVE: Record<string, LanguageId> = { salvar: PT_BR, save: EN_US, guardar: ES_ES };

const LANGUAGE_OF_BACK: Record<string, LanguageId> = { Voltar: PT_BR, Back: EN_US, Volver: ES_ES };

/**
 * Guesses the language from the labels for "save" and "back", which differ in each language. Companies may
 * have changed them.
 */
function guessLanguage(labels: LabelMap): LanguageId {
  const save = labels['vyx.all.save']?.text;
  if (!save) return PT_BR;
  return LANGUAGE_OF_SAVE[save] ?? LANGUAGE_OF_BACK[labels['vyx.all.back']?.text ?? ''] ?? loginLanguage();
}

/** The language of the page: the signed-in person's, or for visitors the browser's. */
export function selectTextLanguage(state: StoreState): LanguageId {
  const own = selectResult(state, 'user')?.languageId;
  const known = Object.values(LANGUAGE_IDS).find((language) => language === own);
  if (known) return known;
  const labels = selectLabels(state);
  return isEmptyObject(labels) && !selectIsLoggedIn(state) ? loginLanguage() : guessLanguage(labels);
}

/**
 * Sets the language of the built-in texts until the service's texts arrive. Stores only the label for "save",
 * from which the language is recognised.
 */
export function speakBuiltIn(language: LanguageId) {
  const text = Object.keys(LANGUAGE_OF_SAVE).find((word) => LANGUAGE_OF_SAVE[word] === language);
  return setEntity('labels', { ROOT: { LABELS: { LABEL: { key: 'vyx.all.save', text } } } });
}

type NoteText = (key: string, text: string) => void;

let noteText: NoteText | undefined;

/** Calls `note` with the key and text of every translation on the page, including those already shown. */
export function noteTexts(note: NoteText | undefined) {
  noteText = note;
  renewTexts();
}

/**
 * The company's text for a key, otherwise the built-in one, otherwise an empty text. Placeholders in built-in
 * texts are not replaced.
 */
export function translate(
  labels: LabelMap,
  key: string,
  values: PlaceholderValues = {},
  language = guessLanguage(labels),
): string {
  const own = fillPlaceholders(labels[key]?.text, values);
  const text = own && own !== key ? own : fallbackLabel(key, language);
  if (text) noteText?.(key, text);
  else if (!hasFallbackLabels(key, language)) loadFallbackLabels(key, language);
  return text ?? '';
}

export type Translate = (key: string, values?: PlaceholderValues) => string;

/**
 * True until the first labels arrive. No texts show until then, because built-in ones may be in the wrong
 * language.
 */
const selectAreTextsComing = (state: StoreState) =>
  selectIsFetching(state, 'labels') && isEmptyObject(selectLabels(state));

/** Returns a function that finds the text for a key. The component renders again when texts arrive. */
export function useTranslate(): Translate {
  const labels = useAppSelector(selectLabels);
  const language = useAppSelector(selectTextLanguage);
  const areTextsComing = useAppSelector(selectAreTextsComing);
  const version = useSyncExternalStore(subscribeToFallbackLabels, fallbackLabelsVersion);
  // biome-ignore lint/correctness/useExhaustiveDependencies: a new version means other built-in texts
  return useCallback(
    (key, values) => (areTextsComing ? '' : translate(labels, key, values, language)),
    [labels, language, areTextsComing, version],
  );
}

/** Whether administrators can choose a text on the page to edit it. */
export const selectAreTextsEditable = (state: StoreState): boolean =>
  state.ui.labelEditMode && state.ui.activeEditorCmd !== 'label/edit' && !selectIsFetching(state, 'labels');

/**
 * Options that make a selector run again although the store is unchanged. Built-in texts are outside the
 * store, so new ones may have arrived.
 */
export const READS_TEXTS = {
  argsMemoize: <Selector extends (...args: never[]) => unknown>(selector: Selector) => selector,
};

/**
 * Returns a function with which selectors find texts. The function changes whenever texts arrive, so that
 * these selectors run again.
 */
export const selectTranslate = createSelector(
  [selectLabels, selectTextLanguage, () => fallbackLabelsVersion()],
  (labels, language): Translate =>
    (key, values) =>
      translate(labels, key, values, language),
  READS_TEXTS,
);

/** Returns a text for actions outside components, after the labels have loaded. */
export const translateAsync =
  (key: string, values?: PlaceholderValues): AppThunk<Promise<string>> =>
  async (_, getState, { subscribe }) => {
    await new Promise<void>((resolve) => {
      const goOn = () => {
        if (selectAreTextsComing(getState())) return;
        stopWatching();
        resolve();
      };
      const stopWatching = subscribe(goOn);
      goOn();
    });
    const text = selectTranslate(getState())(key, values);
    if (text) return text;
    await loadFallbackLabels(key, selectTextLanguage(getState()));
    return selectTranslate(getState())(key, values);
  };
