/*
 * Turns a competition's settings, the learner's role and the company's custom rankings into the
 * list of rankings on offer. The other functions work on that list or its entries: one picks the
 * ranking to open, one makes keys, one tells people from groups.
 */
import type { CustomGroupRanking } from '~/core/environment/customRankings';
import { sameId } from '~/core/legacy';
import type { SettingsMap } from '~/core/settings';
import type { CompetitionSettingId } from '~/data/settingIds';

/** Rankings of groups or of people, either standard or custom ones made by the company. */
type RankingKind = 'group' | 'individual' | 'custom_group' | 'custom_user';

export interface RankingChoice {
  kind: RankingKind;
  /** Set only if `kind` is "custom_group" or "custom_user". */
  custom?: CustomGroupRanking;
}

interface RankingFacts {
  competitionId: string;
  settings: SettingsMap<CompetitionSettingId>;
  isManager: boolean;
  customRankings: CustomGroupRanking[];
}

/** The rankings that a learner may see, in the order of the menu. */
export function rankingChoices(facts: RankingFacts): RankingChoice[] {
  const { settings, isManager } = facts;
  // The switch for everybody is enough for managers too; the one for managers counts only if
  // `isManager` is set.
  const mayAll = (forAll: CompetitionSettingId, forManagers: CompetitionSettingId) =>
    Boolean(settings[forAll]?.enabled || (isManager && settings[forManagers]?.enabled));

  const choices: RankingChoice[] = [];
  if (mayAll('enable_group_ranking', 'enable_ranking_only_to_manager')) choices.push({ kind: 'group' });
  if (mayAll('enable_user_ranking', 'enable_user_ranking_only_to_manager')) {
    choices.push({ kind: 'individual' });
  }
  for (const custom of facts.customRankings) {
    // Custom rankings of other competitions are left out.
    if (!sameId(custom.competition_id, facts.competitionId)) continue;
    choices.push({ kind: custom.ranking_type === 'user' ? 'custom_user' : 'custom_group', custom });
  }
  return choices;
}

/**
 * Order of preference for opening, which differs from the menu: custom rankings of people precede
 * those of groups, wherever they are listed.
 */
const FIRST: RankingKind[] = ['group', 'individual', 'custom_user', 'custom_group'];

/**
 * Takes the first match of the most preferred kind present, or undefined if there are no choices.
 */
export const firstChoice = (choices: RankingChoice[]): RankingChoice | undefined =>
  FIRST.flatMap((kind) => choices.find((choice) => choice.kind === kind) ?? [])[0];

/**
 * The id keeps several custom rankings of one kind apart, as in "custom_user 2".
 */
export const keyOf = ({ kind, custom }: RankingChoice) => `${kind} ${custom?.custom_group_ranking_id ?? ''}`;

export const isOfPeople = ({ kind }: RankingChoice) => kind === 'individual' || kind === 'custom_user';
