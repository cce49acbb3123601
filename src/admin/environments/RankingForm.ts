/*
 * Edits just the ranking fields of an environment, with its settings as the only extra part to
 * load.
 */
import { recordEditor } from '../kit/editors/recordEditor';
import { sanitizeCompetitionForRankingForm } from './cleaning';
import type { EnvironmentValues } from './environments';
import { rankingElements } from './rankingElements';
import { environmentRow, readEnvironment, recordOf, saveSettingsOf, settingsOfEnvironment } from './record';

export default recordEditor({
  ...environmentRow,
  form: 'editorRankingForm',
  block: 'RankingForm',
  parts: [settingsOfEnvironment],
  read: readEnvironment,
  start: {},
  elements: rankingElements,
  send: (values: EnvironmentValues, context) => recordOf(sanitizeCompetitionForRankingForm(values), context),
  // Cleans the values the same way as send, so the record and the settings are saved from equal
  // values.
  also: (values, context) => [saveSettingsOf(sanitizeCompetitionForRankingForm(values), context)],
  opens: 'competitionV2/edit',
});
