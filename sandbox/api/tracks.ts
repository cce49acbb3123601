import { Created, type Family } from '../kit/family';
import { listOf, pageOf } from '../kit/lists';
import { dateText, readDateText } from '../kit/serviceDates';
import type { EnvironmentRecord, Member } from '../world/environments';
import type { Instance } from '../world/instance';
import { newTrack } from '../world/newTrack';
import { ownRecord } from '../world/people';
import { ownRounds } from '../world/results';
import { findEnvironment, memberOf } from '../world/standings';
import {
  copyTrack,
  findTrack,
  removeTrack,
  roundStatus,
  type Track,
  type TrackRecord,
  tracksOf,
} from '../world/tracks';
import { nextId } from '../world/world';

function learnerRows(
  instance: Instance,
  { competition_id, name }: EnvironmentRecord,
  track: Track,
  { user_id, competition_profile }: Member,
  now: Date,
) {
  const { track_id, description, is_mandatory } = track.record;
  const rounds = ownRounds({ tracks: [track] });
  const ends = rounds.map(({ end_date }) => readDateText(end_date).getTime());
  const ofTrack = {
    track_id,
    competition_id,
    description,
    competition_name: name,
    game_track_profile:
      competition_profile === 'gestor' ? 'Gestor' : is_mandatory ? 'Obrigatório' : 'Participa',
    track_expiration_date: dateText(new Date(Math.max(...ends))),
  };
  return rounds.map((round, index) => {
    const status = roundStatus(instance, round, user_id);
    const isMissed = ends[index]! < now.getTime() && ['nao_iniciado', 'em_andamento'].includes(status);
    return { ...ofTrack, round_id: round.round_id, status_id: isMissed ? 'nao_realizado' : status };
  });
}

/** Tracks as lists and records. */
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
      const { instance, clock } = call;
      const learner = ownRecord(call, call.query.get('userId'));
      return listOf(
        instance.environments.flatMap(({ record, members, tracks }) => {
          const member = members.find(({ user_id }) => user_id === learner.user_id);
          if (!member || !record.status) return [];
          return tracks.flatMap((track) => learnerRows(instance, record, track, member, clock.now()));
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
  },

  administrators: {
    'POST /api/:customerId/tracks': ({ world, instance, body }) => {
      const { competition_id = 0, description = '', ...sent } = body<Partial<TrackRecord>>();
      const { tracks } = findEnvironment(instance, competition_id);
      const record = newTrack({ ...sent, track_id: nextId(world), competition_id, description });
      tracks.push({ record, rounds: [] });
      return new Created(record);
    },
    'PUT /api/:customerId/tracks/:trackId': ({ instance, param, body }) => {
      const { record } = findTrack(instance, param('trackId'));
      const { track_id, competition_id } = record;
      return Object.assign(record, body<Partial<TrackRecord>>(), { track_id, competition_id });
    },
    'DELETE /api/:customerId/tracks/:trackId': ({ instance, param }) =>
      removeTrack(instance, param('trackId')),
    'DELETE /api/:customerId/tracks': ({ instance, query }) => {
      for (const id of query.getAll('trackIds')) removeTrack(instance, id);
    },

    /** into each environment that is named, or where the track stands */
    'POST /api/:customerId/tracks/duplicate': ({ world, instance, query }) => {
      const copies = query.getAll('trackIds').flatMap((id) => {
        const track = findTrack(instance, id);
        const named = query.getAll('competitionIds');
        const targets = named.length ? named : [track.record.competition_id];
        return targets.map((target) => copyTrack(world, track, Number(target)));
      });
      for (const copy of copies) findEnvironment(instance, copy.record.competition_id).tracks.push(copy);
      return new Created({ track_ids: copies.map(({ record }) => record.track_id) });
    },
  },
};
