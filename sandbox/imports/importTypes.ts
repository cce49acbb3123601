/*
 * Connects the import names of the queue with the objects that hold their columns and save their
 * rows, so that `importSheet` can look a name up and refuse it if it has no entry here.
 */
import { refuse } from '../kit/refusal';
import { type ImportType, importType } from './importType';
import * as people from './peopleImports';
import * as training from './trainingImports';

const LANGUAGES = ['pt-BR', 'en-US', 'es-ES'];

/** Import of texts with which the company replaces those of the interface. */
const labels = importType({
  columns: { key: 'Rótulo*', language: 'Idioma (pt-BR, en-US ou es-ES)', text: 'Texto*' },
  save({ key, language, text }, { ask }) {
    // An empty language passes this check and is sent on as an empty text.
    if (language && !LANGUAGES.includes(language)) throw refuse(400, `Não há idioma ${language}.`);
    // Encodes the key because it becomes part of the path: "a/b" must stay one segment, as
    // "a%2Fb".
    return ask(`PUT labels/${encodeURIComponent(key)}`, { languageId: language, text });
  },
});

/** All import types, keyed by their names in the import queue. */
export const IMPORT_TYPES: Record<string, ImportType> = {
  alternatives: training.alternatives,
  activities: training.activities,
  'attributes/values': people.attributeValues,
  exemptions: training.exemptions,
  groups: people.groups,
  answers: training.answers,
  rounds: training.rounds,
  'rounds/recurrents': training.recurrentRounds,
  roundsLink: training.roundLinks,
  labels,
  users: people.users,
  'users/importAttributes': people.userAttributes,
  'users/groups': people.userGroups,
  gameProfiles: people.gameProfiles,
  'rounds/roundActivities': training.roundActivities,
};
