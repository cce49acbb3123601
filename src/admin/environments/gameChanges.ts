/*
 * Works out the messages about gamification and rankings that a save of an environment calls for.
 * It compares the stored settings with the form's values after sanitizeCompetition, so that
 * switches turned off by others count too. The result is a list of translation keys, one of them
 * with names filled in, and is empty if nothing notable changes.
 */
import { selectCompetitionSettingsFormValues } from '~/core/settings';
import { selectTranslate } from '~/core/translation/translate';
import type { Message } from '../kit/editors/askFirst';
import { namesOfFields } from '../kit/editors/fieldNames';
import type { SaveContext } from '../kit/editors/saveRecordOf';
import type { AnyElement } from '../kit/form/elements';
import { PARTS_OF_GAME, rankingsSeenBy, sanitizeCompetition } from './cleaning';
import type { EnvironmentValues } from './environments';

const RANKING_SEEN_BY = {
  everybody: 'vyx.admin.CompetitionFormV2.RankingShownToAll',
  managers: 'vyx.admin.CompetitionFormV2.RankingShownToManagers',
};

/**
 * Names what goes off together with gamification or rankings, and who will see rankings that are switched on.
 * `elements` are the form's, whose labels name the switches.
 */
export function changesOfGame(
  values: EnvironmentValues,
  { state, isNew }: SaveContext,
  elements: object[],
): Message[] {
  // A new environment has no stored settings to lose.
  if (isNew) return [];
  const stored: Partial<EnvironmentValues> = selectCompetitionSettingsFormValues(state);
  const settled = sanitizeCompetition(values, state);
  const changes: Message[] = [];

  const isGameOff = settled.enable_gamification_itens__enabled === false;
  // Reads the raw `values`, because `settled` already has these switches off. Coins stored as on
  // and still on in the form are named; coins that the user switched off are not.
  const ended = PARTS_OF_GAME.filter((name) => isGameOff && stored[name] && values[name]);
  if (ended.length > 0) {
    const names = namesOfFields(elements as AnyElement[], ended, {}, selectTranslate(state));
    const list = names.map((name) => `“${name}”`).join(', ');
    changes.push(['vyx.admin.CompetitionFormV2.OffWithGamification', { names: list }]);
  }

  const viewers = rankingsSeenBy(settled);
  const isRankingNew = settled.enable_ranking__enabled && !stored.enable_ranking__enabled;
  if (!viewers && rankingsSeenBy(stored)) changes.push('vyx.admin.CompetitionFormV2.RankingLoss');
  if (viewers && isRankingNew) changes.push(RANKING_SEEN_BY[viewers]);
  return changes;
}
