import type { Family } from '../kit/family';
import { listOf, pageOf } from '../kit/lists';
import { ownRecord } from '../world/people';
import { findEnvironment, memberOf } from '../world/standings';
import { findTrack, roundStatus, tracksOf } from '../world/tracks';

const TRACK_PROFILES = { jogador: 'Participa', gestor: 'Gestor' };

/** Tracks and the certificates that end them, as lists and records. */
export const tracks: Family = {
  visitors: {
    'GET /api/:customerId/competitions/:competitionId/tracks': ({ instance, param }) =>
      listOf(tracksOf([findEnvironment(instance, param('competitionId'))])),
  },

  people: {
    'GET /api/:customerId/tracks/v2': ({ instance, query }) => {
      const id = query.get('competitionId');
      const isAsked = { active: true, inactive: false }[query.get('competitionStatus') ?? ''];
      const environments = (id ? [findEnvironment(instance, id)] : instance.environments).filter(
        ({ record }) => isAsked === undefined || record.status === isAsked,
      );
      return pageOf(tracksOf(environments), query, ['description']);
    },

    'GET /api/:customerId/tracks/templates': ({ query }) => pageOf([], query, []),

    /** one row for each module */
    'GET /api/:customerId/tracks/allTracksByUser': (call) => {
      const { instance } = call;
      const learner = ownRecord(call, call.query.get('userId'));
      return listOf(
        instance.environments.flatMap((environment) => {
          const member = memberOf(environment, learner);
          if (!member || !environment.record.status) return [];
          return tracksOf([environment]).flatMap((track) =>
            findTrack(instance, String(track.track_id)).rounds.map((round) => ({
              ...track,
              game_track_profile: TRACK_PROFILES[member.competition_profile],
              track_expiration_date: null,
              round_id: round.round_id,
              status_id: roundStatus(instance, round, learner.user_id),
            })),
          );
        }),
      );
    },

    'GET /api/:customerId/tracks/:trackId': ({ instance, param }) => ({
      result: findTrack(instance, param('trackId')).record,
    }),

    'GET /api/:customerId/competitions/:competitionId/tracks/:trackId/users/:userId/trackStatus': (call) => {
      const { instance, param } = call;
      const { rounds } = findTrack(instance, param('trackId'));
      const member = memberOf(findEnvironment(instance, param('competitionId')), ownRecord(call));
      return listOf(
        member ? rounds.map((round) => ({ status: roundStatus(instance, round, member.user_id) })) : [],
      );
    },

    'GET /api/:customerId/competitions/trackStatus/:trackId': ({ instance, param }) =>
      listOf([{ json_data: findTrack(instance, param('trackId')).record.json_data ?? '' }]),

    'GET /api/:customerId/certificates': ({ instance, query }) =>
      pageOf(instance.certificates, query, ['name', 'title']),
  },
};
