/*
 * Checks which rankings are offered, and which one opens first, for combinations of settings, role
 * and custom rankings. Each case runs through `rankingChoices` and then `firstChoice`, and the
 * results are compared as short names such as "custom_user 2".
 */
import { expect, test } from 'vitest';
import type { CustomGroupRanking } from '~/core/environment/customRankings';
import { bySettingId } from '~/core/settings';
import type { CompetitionSettingId } from '~/data/settingIds';
import { firstChoice, rankingChoices } from './rankingChoices';

/**
 * Belongs to competition 7 unless told otherwise, which is the competition that the test asks for.
 */
const ofCompany = (
  custom_group_ranking_id: number,
  ranking_type: 'user' | 'group',
  competition_id = 7,
): CustomGroupRanking => ({
  custom_group_ranking_id,
  ranking_type,
  competition_id,
  name: '',
  display_top_users_on_ranking: null,
});

const GROUPS = 'enable_group_ranking';
const GROUPS_FOR_MANAGERS = 'enable_ranking_only_to_manager';
const PEOPLE = 'enable_user_ranking';
const PEOPLE_FOR_MANAGERS = 'enable_user_ranking_only_to_manager';

/**
 * `first` is left out where nothing is offered.
 */
type Case = [
  switches: CompetitionSettingId[],
  isManager: boolean,
  custom: CustomGroupRanking[],
  offered: string[],
  first?: string,
];

// The fourth case shows that switches for managers give others nothing. In the last one, ranking 3
// is dropped because it belongs to competition 8, and ranking 2 opens first although ranking 1
// precedes it in the menu.
test.each<Case>([
  [[], true, [], []],
  [[PEOPLE], false, [], ['individual'], 'individual'],
  [[PEOPLE, GROUPS], false, [], ['group', 'individual'], 'group'],
  [[PEOPLE_FOR_MANAGERS, GROUPS_FOR_MANAGERS], false, [], []],
  [[PEOPLE, GROUPS_FOR_MANAGERS], true, [], ['group', 'individual'], 'group'],
  [[PEOPLE], false, [ofCompany(1, 'user')], ['individual', 'custom_user 1'], 'individual'],
  [
    [],
    false,
    [ofCompany(1, 'group'), ofCompany(2, 'user'), ofCompany(3, 'user', 8)],
    ['custom_group 1', 'custom_user 2'],
    'custom_user 2',
  ],
])(
  'with %j, as a manager: %s, and %j there are %j',
  (switches, isManager, customRankings, offered, first) => {
    const settings = bySettingId<CompetitionSettingId>(
      switches.map((settingId) => ({ settingId, enabled: true, value: '' })),
    );
    const nameOf = ({ kind, custom }: ReturnType<typeof rankingChoices>[number]) =>
      custom ? `${kind} ${custom.custom_group_ranking_id}` : kind;
    // The id is a string here but a number in the custom rankings, so the cases also cover the
    // comparison of both forms.
    const choices = rankingChoices({ competitionId: '7', settings, isManager, customRankings });
    const opened = firstChoice(choices);
    expect(choices.map(nameOf)).toEqual(offered);
    // With no choices, `opened` is undefined, which matches the omitted `first`.
    expect(opened && nameOf(opened)).toBe(first);
  },
);
