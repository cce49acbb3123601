import type { Family } from '../kit/family';
import { pageOf } from '../kit/lists';
import type { Round } from '../world/rounds';

function missionType({ link, goal }: Round) {
  if (link) return 'link';
  return goal ? 'recorrente' : 'nao_recorrente';
}

/** Modules, as the administration lists them. */
export const moduleLists: Family = {
  administrators: {
    'GET /api/:customerId/allRounds': ({ instance, query }) => {
      const isAsked = (name: string, id: number) => !query.get(name) || query.get(name) === String(id);
      const rows = instance.environments
        .filter(({ record }) => isAsked('competitionId', record.competition_id))
        .flatMap(({ tracks }) => tracks)
        .filter(({ record }) => isAsked('trackId', record.track_id))
        .flatMap(({ record, rounds }) =>
          rounds.map((round) => ({
            round_id: round.round_id,
            track_id: record.track_id,
            track_name: record.description,
            order: round.order,
            name: round.name,
            mission_type: missionType(round),
            status: round.status,
            points: round.points,
            start_date: round.start_date,
            end_date: round.end_date,
            total_of_activities_per_round: round.activities.length,
          })),
        );
      return pageOf(rows, query, ['round_id', 'name']);
    },
  },
};
