/*
 * Checks how environment values are corrected before a save, by passing variations of one minimal
 * environment to three sanitizers. The table test covers the number that decides whose names a
 * ranking shows, and needs no store. The other test covers switches that turn further ones off; it
 * needs a store state, so it starts a world and closes it at the end.
 */
import { expect, test } from 'vitest';
import type { StoreState } from '~/core/store/store';
import { startWorld } from '../../../tests/world';
import {
  sanitizeClassicCompetition,
  sanitizeCompetition,
  sanitizeCompetitionForRankingForm,
} from './cleaning';
import type { EnvironmentValues } from './environments';

const environment: EnvironmentValues = { competition_id: 1, name: 'Loja', group_ids: [] };
const names = (criteria: 'todos' | 'parcial' | null, bound?: number | string | null) =>
  ({
    show_name_in_ranking_above_score__checked: true,
    show_name_in_ranking_above_score__criteria: criteria,
    show_name_in_ranking_above_score__lowerThan: bound,
    show_group_name_in_ranking_above_score__checked: true,
    show_group_name_in_ranking_above_score__criteria: criteria,
    show_group_name_in_ranking_above_score__lowerThan: bound,
  }) as Partial<EnvironmentValues>;

// The last two columns are the limits for people and for groups. Only an empty bound separates
// them: '' gives -2 for people but 0 for groups, because settleRankings passes an extra `true` for
// groups.
test.each([
  ['none', {}, -1, -1],
  ['everybody’s', names('todos', 5), -2, -2],
  ['everybody’s as long as nobody chooses whose', names(null), -2, -2],
  ['those above a score', names('parcial', 5), 5, 5],
  ['those above nothing, which groups without points are not', names('parcial', ''), -2, 0],
  ['those above an unknown score', names('parcial'), null, null],
])('the stored limit for names in rankings: %s', (_, values, ofPeople, ofGroups) => {
  const sent = sanitizeCompetitionForRankingForm({ ...environment, ...values });
  expect(sent.show_name_in_ranking_above_score).toBe(ofPeople);
  expect(sent.show_group_name_in_ranking_above_score).toBe(ofGroups);
});

test('switching off a feature also switches off its parts, and leaves settings without a value alone', async () => {
  const world = await startWorld();
  const state: StoreState = world.store.getState();
  const on = {
    enable_gamification_itens__enabled: false,
    enable_coins__enabled: true,
    enable_user_coins__enabled: true,
    enable_ranking__enabled: true,
    enable_group_ranking__enabled: true,
    enable_blog__enabled: true,
    enable_upload_image_and_comments_in_blog__enabled: true,
  };
  // Coins go off with gamification, and the later entry for coins then takes user coins along. The
  // blog is on, so its part stays.
  const settled = sanitizeCompetition({ ...environment, ...on }, state);
  // Only truthy switches are set to false, so an absent one isn't added.
  expect(settled).not.toHaveProperty('force_avatar__enabled');
  expect(settled).toMatchObject({
    enable_coins__enabled: false,
    enable_user_coins__enabled: false,
    enable_ranking__enabled: false,
    enable_group_ranking__enabled: false,
    enable_upload_image_and_comments_in_blog__enabled: true,
  });
  expect(sanitizeClassicCompetition({ ...environment, ...on }, state)).toMatchObject(on);

  // Environments from the classic editor have rankings, but no switch for them.
  const older = { enable_gamification_itens__enabled: false, enable_user_ranking__enabled: true };
  // With the ranking switch absent, the user ranking goes off only because gamification being off
  // first sets that switch to false.
  expect(sanitizeCompetition({ ...environment, ...older }, state)).toMatchObject({
    enable_ranking__enabled: false,
    enable_user_ranking__enabled: false,
  });

  const neighbours = { number_of_participantes_displayed_below_and_above_current_user: 3 };
  const showsAll = { visualization_of_ranking_participants_type_id: 'all_participants_of_the_competition' };
  // Showing everybody empties the number of neighbours, but sanitizeCompetition puts the 3 back
  // afterwards.
  expect(sanitizeCompetition({ ...environment, ...neighbours, ...showsAll }, state)).toMatchObject(
    neighbours,
  );
  world.close();
});
