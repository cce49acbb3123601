/*
 * Supplies the interface texts and lets editors reword them. The standard texts come from a table
 * with one column for each language, and an instance keeps just its own changes, laid over the
 * standard ones on each request.
 */
import { type LanguageId, PT_BR } from '../../src/core/translation/languages';
import type { Family } from '../kit/family';
import { legacyDocument } from '../kit/legacyDocument';
import texts from '../labels/server.json';

/**
 * Position of each language in the rows of `server.json`; the order must match that file.
 */
const COLUMNS: Record<LanguageId, number> = { 'pt-BR': 0, 'en-US': 1, 'es-ES': 2 };

const isLanguage = (id: unknown): id is LanguageId => typeof id === 'string' && id in COLUMNS;

function textsIn(language: LanguageId): Record<string, string> {
  const column = COLUMNS[language];
  // A missing translation becomes an empty text, so each key still reaches the client.
  return Object.fromEntries(Object.entries(texts).map(([key, row]) => [key, row[column] ?? '']));
}

export const labels: Family = {
  visitors: {
    'GET /ws/getLabels.aspx': ({ instance, person, query }) => {
      const asked = query.get('languageId');
      // The requested language comes first, then the person's, then Portuguese for visitors who
      // aren't signed in.
      const language = isLanguage(asked) ? asked : (person?.language_id ?? PT_BR);
      const worded = { ...textsIn(language), ...instance.labels[language] };
      return legacyDocument({
        LABELS: { LABEL: Object.entries(worded).map(([key, text]) => ({ key, text })) },
      });
    },
  },
  editors: {
    'label/edit': {
      'PUT /api/:customerId/labels/:labelId': ({ instance, param, body }) => {
        const { languageId, text = '' } = body<{ languageId?: string; text?: string }>();
        const language = isLanguage(languageId) ? languageId : PT_BR;
        // Copies the existing changes first, so the other labels of that language survive. This
        // also works before the first change, since spreading undefined adds nothing.
        instance.labels[language] = { ...instance.labels[language], [param('labelId')]: text };
      },
    },
  },
};
