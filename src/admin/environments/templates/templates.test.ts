/*
 * Checks against a test world that copying a template yields the content its preview promised, and
 * that a company's own templates are left out of the offer.
 */
import { expect, test } from 'vitest';
import { startWorld } from '../../../../tests/world';
import { copyCompetitionTemplate, loadCompetitionDuplicateDetailsAsync, offeredTemplates } from './templates';

test('every ready-made environment contains the tracks and modules of its preview, with activities in each module', async () => {
  const world = await startWorld();
  world.signIn('aurora', 'otavio');
  // Reduces the details to module names and activity titles. Ids are left out, so a copy can equal
  // its template even if its parts have new ids.
  const contentsOf = async (id: number) => {
    const { result } = await world.store.dispatch(loadCompetitionDuplicateDetailsAsync('aurora', id));
    return result.tracks.flatMap((track) =>
      track.rounds.map(({ round_name, activities }) => [
        round_name,
        activities.map((one) => one.activity_title),
      ]),
    );
  };
  for (const { value, label } of offeredTemplates('competition/all', [])) {
    const promised = await contentsOf(Number(value));
    // Without this check an empty preview would pass, as the loop below would have nothing to
    // test.
    expect(promised, label).not.toEqual([]);
    for (const [, titles] of promised) expect(titles, label).not.toEqual([]);
    const { competition_id } = await world.store.dispatch(copyCompetitionTemplate('aurora', value));
    expect(await contentsOf(competition_id), label).toEqual(promised);
  }
  world.close();
});

test('a company is not offered the templates that it has made itself', () => {
  // This id is in the list that both screens share, so 22 templates become 21 and 20 become 19.
  const own = [{ competitionId: 12623 }];
  expect(offeredTemplates('competition/all', own)).toHaveLength(21);
  expect(offeredTemplates('competitionV2/all', own)).toHaveLength(19);
});
