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
 * What changes for learners with the switches for gamification and rankings, beyond the switches themselves.
 * `elements` are the form's, which names the switches.
 */
export function changesOfGame(
  values: EnvironmentValues,
  { state, isNew }: SaveContext,
  elements: object[],
): Message[] {
  if (isNew) return [];
  const stored: Partial<EnvironmentValues> = selectCompetitionSettingsFormValues(state);
  const settled = sanitizeCompetition(values, state);
  const changes: Message[] = [];

  const isGameOff = settled.enable_gamification_itens__enabled === false;
  const ended = PARTS_OF_GAME.filter((name) => isGameOff && stored[name] && values[name]);
  if (ended.length > 0) {
    const names = namesOfFields(elements as AnyElement[], ended, {}, selectTranslate(state));
    const list = names.map((name) => `“${name}”`).join(', ');
    changes.push(['vyx.admin.CompetitionFormV2.OffWithGamification', { names: list }]);
  }

  const [before, now] = [rankingsSeenBy(stored), rankingsSeenBy(settled)];
  if (before && !now) changes.push('vyx.admin.CompetitionFormV2.RankingLoss');
  if (now && now !== before) changes.push(RANKING_SEEN_BY[now]);
  return changes;
}
