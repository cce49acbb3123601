import type { SearchItem } from '../../src/core/user/search';
import type { Family } from '../kit/family';
import { isOpen, memberOf } from '../world/environments';
import { ownRecord } from '../world/people';

/** Finds environments, tracks and modules that are open to a learner. */
export const search: Family = {
  people: {
    'POST /api/:customerId/search/user/:userId': (call) => {
      const { instance, query } = call;
      const person = ownRecord(call);
      const items = instance.environments
        .filter((environment) => isOpen(environment) && memberOf(environment, person))
        .flatMap(({ record, tracks }): SearchItem[] => {
          const at = `/competition/${record.competition_id}`;
          return [
            item('CP', record, `/menu/${record.competition_id}`),
            ...tracks.flatMap((track) => [
              item('TR', { name: track.record.description }, `${at}/track/${track.record.track_id}`),
              ...track.rounds
                .filter(({ status, visible }) => status && visible)
                .map((round) => item('RD', round, `${at}/round/${round.round_id}`)),
            ]),
          ];
        });
      const text = (query.get('search') ?? '').toLowerCase();
      const found = items.filter(({ name, description }) =>
        `${name} ${description}`.toLowerCase().includes(text),
      );
      const start = Number(query.get('skip'));
      return found.slice(start, start + (Number(query.get('take')) || 999));
    },
  },
};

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
