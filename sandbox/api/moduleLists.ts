/*
 * Lists modules for administrators as flat rows. Each request walks from environments through
 * tracks to rounds, joins every round with its track in rowOf, and hands the rows to pageOf. Rows
 * are built anew per request, so they show the current data.
 */
import type { Call, Family } from '../kit/family';
import { pageOf } from '../kit/lists';
import { kindOf, type Round, type RoundKind } from '../world/rounds';
import type { Track } from '../world/tracks';

/**
 * These labels are also what listOfKind filters by, so two kinds with the same label would appear
 * in each other's lists.
 */
const MISSION_TYPES: Record<RoundKind, string> = {
  notRecurrents: 'nao_recorrente',
  recurrents: 'recorrente',
  feedbacks: 'feedback',
  acknowledgements: 'reconhecimento',
  link: 'link',
};

/**
 * A round with a link gets null points and empty dates, whatever the round itself holds.
 */
const rowOf = ({ record }: Track, round: Round) => ({
  round_id: round.round_id,
  track_id: record.track_id,
  track_name: record.description,
  order: round.order,
  name: round.name,
  mission_type: MISSION_TYPES[kindOf(round)],
  status: round.status,
  points: round.link ? null : round.points,
  start_date: round.link ? '' : round.start_date,
  end_date: round.link ? '' : round.end_date,
  total_of_activities_per_round: round.activities.length,
  created_by: round.createdby,
  created_by_name: round.created_by_name,
  registration_date: round.registration_date,
  updated_by: round.updated_by,
  updated_by_name: round.updated_by_name,
  last_update_date: round.last_update,
});

/** Modules, filtered by environment and track if the query names them. */
function rowsFor({ instance, query }: Call) {
  // A missing or empty parameter lets everything through. With trackId=7, only the track whose id
  // prints as "7" stays.
  const isAsked = (name: string, id: number) => !query.get(name) || query.get(name) === String(id);
  return instance.environments
    .filter(({ record }) => isAsked('competitionId', record.competition_id))
    .flatMap(({ tracks }) => tracks)
    .filter(({ record }) => isAsked('trackId', record.track_id))
    .flatMap((track) => track.rounds.map((round) => rowOf(track, round)));
}

/**
 * Filters before paging, so pageOf receives only rows of the wanted kind.
 */
const listOfKind = (kind: RoundKind) => (call: Call) => {
  const rows = rowsFor(call).filter((row) => row.mission_type === MISSION_TYPES[kind]);
  return pageOf(rows, call.query, ['round_id', 'name']);
};

/** Modules for the lists of the administration. */
export const moduleLists: Family = {
  administrators: {
    'GET /api/:customerId/allRounds': (call) => pageOf(rowsFor(call), call.query, ['round_id', 'name']),
    'GET /api/:customerId/rounds/notRecurrents': listOfKind('notRecurrents'),
    'GET /api/:customerId/rounds/acknowledgements/': listOfKind('acknowledgements'),
  },
};
