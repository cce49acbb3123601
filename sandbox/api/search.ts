/*
 * Answers a person's text search with places in the platform that they can open. It first builds a
 * flat list of items from the open environments where the person is a member, then filters the
 * list by text and cuts out one page. Each item carries the route to open, and its type decides
 * which of its texts are searched.
 */
import { uniq } from 'es-toolkit';
import { containsIgnoringAccents } from '../../src/core/texts/texts';
import type { SearchItem } from '../../src/core/user/search';
import type { Family } from '../kit/family';
import { type Environment, isOpen, memberOf } from '../world/environments';
import { ownRecord } from '../world/people';
import { tracksShownTo } from '../world/results';
import type { Round } from '../world/rounds';

/**
 * Tags become spaces rather than nothing, so that words on both sides of a tag stay apart:
 * `<p>a</p><p>b</p>` gives `a  b`, not `ab`.
 */
const item = (
  entity_type_id: SearchItem['entity_type_id'],
  { name, description = '' }: { name: string; description?: string },
  route_navigation: string,
): SearchItem => ({
  name,
  description: description.replace(/<[^>]*>/g, ' ').trim(),
  entity_type_id,
  route_navigation,
});

/** An environment with the tracks that the person takes, their modules, and the activities of each module. */
function itemsIn(environment: Environment, userId: number, titles: Map<number, string>): SearchItem[] {
  const { record } = environment;
  const at = `/competition/${record.competition_id}`;
  const tracks = tracksShownTo(environment, userId);
  // Activities have no route of their own here, so their items lead to the module.
  const itemsOf = (round: Round) => {
    const route = `${at}/round/${round.round_id}`;
    // An activity without a known title yields an empty list and drops out. Activities of one
    // module that share a title give a single item, since their route would be the same.
    const names = uniq(round.activities.flatMap(({ activity_id }) => titles.get(activity_id) ?? []));
    return [
      item('RD', round, route),
      ...names.map((name) => item('AT', { name, description: round.name }, route)),
    ];
  };
  return [
    item('CP', record, `/menu/${record.competition_id}`),
    ...tracks.flatMap((track) => [
      item('TR', { name: track.record.description }, `${at}/track/${track.record.track_id}`),
      ...track.rounds.filter(({ status, visible }) => status && visible).flatMap(itemsOf),
    ]),
  ];
}

/** Activities are found by their titles alone, because their descriptions name the module. */
const searchedIn = ({ entity_type_id, name, description }: SearchItem) =>
  entity_type_id === 'AT' ? name : `${name} ${description}`;

export const search: Family = {
  people: {
    'POST /api/:customerId/search/user/:userId': (call) => {
      const { instance, query } = call;
      const person = ownRecord(call);
      // Environments refer to activities by id alone, so this map supplies the titles for all of
      // them.
      const titles = new Map(instance.activities.map(({ activity_id, title }) => [activity_id, title]));
      const text = (query.get('search') ?? '').trim();
      const found = instance.environments
        .filter((environment) => isOpen(environment) && memberOf(environment, person))
        .flatMap((environment) => itemsIn(environment, person.user_id, titles))
        .filter((one) => containsIgnoringAccents(searchedIn(one), text));
      // Paging comes after the filter, so `skip` counts matches: `skip=20&take=10` returns matches
      // 20 to 29, counted from 0. A missing `skip` becomes 0, and a missing or zero `take` becomes
      // 999.
      const start = Number(query.get('skip'));
      return found.slice(start, start + (Number(query.get('take')) || 999));
    },
  },
};
