/*
 * Lists, creates and changes a company's custom rankings, which lie in
 * `instance.custom_group_rankings`. Clients refer to a ranking by its id, and `named` finds it
 * among those not deleted. `KEPT` limits what creating and changing can write, and `rowOf` adds
 * the environment's name to what is sent.
 */
import { pick } from 'es-toolkit';
import type { CustomRankingRecord } from '../../src/admin/customRankings/customRankings';
import { type Call, Created, type Family } from '../kit/family';
import { pageOf } from '../kit/lists';
import { nothingFound } from '../kit/refusal';
import { findEnvironment } from '../world/standings';
import { nextId } from '../world/world';

/**
 * `status` is in this list, so a change with `status: false` is what deletes a ranking.
 * `ranking_type` and the id are not, so a change can't touch them.
 */
const KEPT = [
  ...(['name', 'competition_id', 'status', 'order', 'display_top_users_on_ranking'] as const),
  ...(['hide_name_of_participants_in_ranking', 'show_name_in_ranking_above_score'] as const),
  ...(['hide_group_name_in_ranking', 'show_group_name_in_ranking_above_score'] as const),
  ...(['show_score_as_percentage', 'group_ids', 'track_ids', 'round_ids'] as const),
];

function named({ instance, param }: Call): CustomRankingRecord {
  // The id in the address is text, hence the conversion before the comparison.
  const ranking = instance.custom_group_rankings.find(
    ({ custom_group_ranking_id: id, status }) => status && String(id) === param('rankingId'),
  );
  if (!ranking) throw nothingFound();
  return ranking;
}

/** A ranking with the name of its environment. */
const rowOf = ({ instance }: Pick<Call, 'instance'>, ranking: CustomRankingRecord) => ({
  ...ranking,
  competition: { name: findEnvironment(instance, ranking.competition_id).record.name },
});

function create(call: Call) {
  const sent = call.body<CustomRankingRecord>();
  // Looks up the environment before an id is taken or anything is stored, because `rowOf` needs it
  // whenever the ranking is sent.
  findEnvironment(call.instance, sent.competition_id);
  const custom_group_ranking_id = nextId(call.world);
  // `status` follows the picked fields, so a new ranking is active whatever the request says.
  // `ranking_type` is set here and stays fixed afterwards.
  call.instance.custom_group_rankings.push({
    ...pick(sent, KEPT),
    custom_group_ranking_id,
    ranking_type: sent.ranking_type,
    status: true,
  });
  return new Created({ custom_group_ranking_id });
}

/** Deleted rankings stay stored with `status: false`, but are never sent. */
export const customRankings: Family = {
  people: {
    'GET /api/:customerId/customGroupRankings': (call) => {
      const { instance, query } = call;
      const competitionId = query.get('competitionId');
      // Without a `rankingType`, each ranking is compared with its own type and passes. Sorting
      // works on the list that `filter` created, so the stored order stays as it is.
      const rankings = instance.custom_group_rankings
        .filter(
          ({ status, competition_id, ranking_type }) =>
            status &&
            (!competitionId || String(competition_id) === competitionId) &&
            ranking_type === (query.get('rankingType') ?? ranking_type),
        )
        .sort((one, other) => one.order - other.order);
      return pageOf(
        rankings.map((ranking) => rowOf(call, ranking)),
        query,
        ['name'],
      );
    },
  },
  editors: {
    'customGroupRanking/edit': {
      'GET /api/:customerId/customGroupRankings/:rankingId': (call) => ({ result: rowOf(call, named(call)) }),
      'POST /api/:customerId/customGroupRankings': create,
      'PUT /api/:customerId/customGroupRankings/:rankingId': (call) => {
        // Changes the stored ranking in place. Fields that the request lacks keep their values.
        Object.assign(named(call), pick(call.body<CustomRankingRecord>(), KEPT));
      },
    },
  },
};
