/*
 * Checks the texts against the source code itself. The sources and the built-in tables are read as
 * files when the test module loads, then searched for keys that lack a text in some language.
 * Further tests check the names of activity types and that each built-in key sits in the table
 * where `tableOf` looks for it.
 */
import { expect, test } from 'vitest';
import { type ActivityTypeId, activityTypeTable, learnersTypeLabel } from '~/data/activityTypeTable';
import serverTexts from '../../../sandbox/labels/server.json';
import { tableOf } from './fallbackLabels';
import type { LanguageId } from './languages';

const sources = import.meta.glob<string>(['/src/**/*.{ts,tsx}', '!/src/**/*.test.*'], {
  query: '?raw',
  import: 'default',
  eager: true,
});
const builtIn = import.meta.glob<Record<string, string>>('/src/data/labels/**/*.json', {
  import: 'default',
  eager: true,
});

/** All texts of a language: built-in ones and those from the service. */
function textsOf(language: string, column: number): Record<string, string | undefined> {
  const ofServer = Object.entries(serverTexts).map(([key, row]) => [key, row[column]]);
  const tables = Object.entries(builtIn).filter(([path]) => path.endsWith(`/${language}.json`));
  // Later tables overwrite earlier ones, so a built-in text replaces the service's text for the
  // same key.
  return Object.assign(Object.fromEntries(ofServer), ...tables.map(([, table]) => table));
}

/**
 * The index also selects the column in the service's rows, so the order of these languages must
 * match theirs.
 */
const LANGUAGES = ['pt-BR', 'en-US', 'es-ES'].map((language, column) => ({
  language,
  texts: textsOf(language, column),
}));

/**
 * Finds the keys of texts in source code. If `${` follows, the key is only the beginning of the complete one.
 */
const KEY = /['"`]((?:vyx\.|general_)[\w.]+)(['"`]|\$\{)/g;

function* missingTexts() {
  for (const [path, source] of Object.entries(sources)) {
    for (const [, key = '', end] of source.matchAll(KEY)) {
      // A key cut off by `${` or ending in a dot passes if at least one known key starts with it.
      // A whole key needs a text of its own, and an empty one counts as missing.
      const isWhole = end !== '${' && !key.endsWith('.');
      for (const { language, texts } of LANGUAGES) {
        const hasText = isWhole ? texts[key] : Object.keys(texts).some((known) => known.startsWith(key));
        if (!hasText) yield `${key} (${language}) in ${path}`;
      }
    }
  }
}

test('every text that the application asks for exists in every language', () => {
  expect([...missingTexts()]).toEqual([]);
});

test('learners see a name for every type of activity', () => {
  const keys = Object.keys(activityTypeTable).map((id) => learnersTypeLabel(id as ActivityTypeId));
  const nameless = LANGUAGES.flatMap(({ language, texts }) =>
    keys.filter((key) => !texts[key]).map((key) => `${key} (${language})`),
  );
  expect(nameless).toEqual([]);
});

test('every built-in text is in the file in which its key is looked up', () => {
  const misplaced = Object.entries(builtIn).flatMap(([path, table]) => {
    // For example, `/src/data/labels/admin/en-US.json` gives the name `admin/en-US` and the
    // language `en-US`.
    const name = path.replace('/src/data/labels/', '').replace('.json', '');
    const language = name.replace(/.*\//, '') as LanguageId;
    return Object.keys(table).flatMap((key) => (tableOf(key, language) === name ? [] : `${key} in ${path}`));
  });
  expect(misplaced).toEqual([]);
});
