import type { LanguageId } from './languages';
import { PT_BR } from './languages';

type LabelTable = Record<string, string>;

/** The built-in texts, one file a language, fetched when a text is first missing on the server. */
const loaders: Record<LanguageId, () => Promise<{ default: LabelTable }>> = {
  'pt-BR': () => import('~/data/labels/pt-BR.json'),
  'en-US': () => import('~/data/labels/en-US.json'),
  'es-ES': () => import('~/data/labels/es-ES.json'),
};

const tables = new Map<LanguageId, LabelTable>();
const loading = new Map<LanguageId, Promise<void>>();
const listeners = new Set<() => void>();

export function loadFallbackLabels(language: LanguageId): Promise<void> {
  const running = loading.get(language);
  if (running) return running;
  const load = loaders[language]()
    .then(({ default: table }) => {
      tables.set(language, table);
      for (const tell of listeners) tell();
    })
    .catch((error: unknown) => {
      loading.delete(language);
      console.warn('The built-in texts could not be loaded.', error);
    });
  loading.set(language, load);
  return load;
}

/** Calls back whenever another language's texts have arrived. */
export function subscribeToFallbackLabels(listener: () => void) {
  listeners.add(listener);
  return () => {
    listeners.delete(listener);
  };
}

export const fallbackLabelsVersion = () => tables.size;

export const hasFallbackLabels = (language: LanguageId) => tables.has(language);

export const fallbackLabel = (key: string, language: LanguageId = PT_BR): string | undefined =>
  tables.get(language)?.[key];
