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

export type LabelMap = Record<string, LabelRecord>;

const NO_LABELS: LabelMap = {};

export const selectLabelsEntity = (state: StoreState) => selectEntity(state, 'labels');
export const selectLabels = (state: StoreState): LabelMap => selectLabelsEntity(state).labels ?? NO_LABELS;

const LANGUAGE_OF_SAVE: Record<string, LanguageId> = { salvar: PT_BR, save: EN_US, guardar: ES_ES };

const LANGUAGE_OF_BACK: Record<string, LanguageId> = { Voltar: PT_BR, Back: EN_US, Volver: ES_ES };

/**
 * Guesses the language of texts before the person's is known, by two that differ in each language; a company may have
 * reworded them.
 */
function guessLanguage(labels: LabelMap): LanguageId {
  const save = labels['vyx.all.save']?.text;
  if (!save) return PT_BR;
  return LANGUAGE_OF_SAVE[save] ?? LANGUAGE_OF_BACK[labels['vyx.all.back']?.text ?? ''] ?? loginLanguage();
}

/**
 * The language of the texts on the page: that of the signed-in person, whom the service sends theirs. Visitors read
 * their browser's, also before any text is there.
 */
export function selectTextLanguage(state: StoreState): LanguageId {
  const own = selectResult(state, 'user')?.languageId;
  const known = Object.values(LANGUAGE_IDS).find((language) => language === own);
  if (known) return known;
  const labels = selectLabels(state);
  return isEmptyObject(labels) && !selectIsLoggedIn(state) ? loginLanguage() : guessLanguage(labels);
}

/** Has the built-in texts speak a language until the instance's own arrive: the labels hold the text that tells it. */
export function speakBuiltIn(language: LanguageId) {
  const text = Object.keys(LANGUAGE_OF_SAVE).find((word) => LANGUAGE_OF_SAVE[word] === language);
  return setEntity('labels', { ROOT: { LABELS: { LABEL: { key: 'vyx.all.save', text } } } });
}

type NoteText = (key: string, text: string) => void;

let noteText: NoteText | undefined;

/** Calls `note` with the key and the text of each translation on the page, which is drawn anew for it. */
export function noteTexts(note: NoteText | undefined) {
  noteText = note;
  renewTexts();
}

/**
 * The text of a key: the instance's own, else the built-in one (whose placeholders stay as written), else an empty
 * text, never the key.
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

/** The first texts are on their way. Built-in ones would flash by, in a language that may not be the person's. */
const selectAreTextsComing = (state: StoreState) =>
  selectIsFetching(state, 'labels') && isEmptyObject(selectLabels(state));

/** `translate` over the texts in the store; draws again when texts arrive. */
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

/** Administrators edit the texts on the page, and have not opened one of them yet. */
export const selectAreTextsEditable = (state: StoreState): boolean =>
  state.ui.labelEditMode && state.ui.activeEditorCmd !== 'label/edit' && !selectIsFetching(state, 'labels');

/**
 * Options of every selector that reads texts. The built-in ones arrive beside the store, so an answer kept for the
 * same state may be out of date; this asks the inputs each time.
 */
export const READS_TEXTS = {
  argsMemoize: <Selector extends (...args: never[]) => unknown>(selector: Selector) => selector,
};

/** `translate` for selectors: another function whenever other texts have arrived. */
export const selectTranslate = createSelector(
  [selectLabels, selectTextLanguage, () => fallbackLabelsVersion()],
  (labels, language): Translate =>
    (key, values) =>
      translate(labels, key, values, language),
  READS_TEXTS,
);

/** A text for an action outside the screens, once it is there to be had. */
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
