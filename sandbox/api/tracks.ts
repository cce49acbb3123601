/*
 * Serves tracks to visitors, learners and editors, and lets editors create, change, copy and
 * remove them. Tracks live inside the environments of an instance, so the calls reach them through
 * `findEnvironment` or `findTrack` and change the stored records in place. The two form uploads
 * first turn their texts into a typed body, then run the same `create` or `change` as the plain
 * calls, and finally store the unpacked package. Learner calls combine a person's profiles, the
 * rounds still counted for a track and the status of each round.
 */
import { type Call, Created, type Family } from '../kit/family';
import { idsIn, listOf, pageOf } from '../kit/lists';
import { dateText, readDateText } from '../kit/serviceDates';
import { unpacked } from '../kit/unpacked';
import { TRACK_LIBRARY } from '../maps/demoMaps';
import { catalogue } from '../world/catalogue';
import { type EnvironmentRecord, isOpen, memberOf } from '../world/environments';
import type { Instance } from '../world/instance';
import { newTrack } from '../world/newTrack';
import { ownRecord } from '../world/people';
import { progressIn, roundsToDo } from '../world/results';
import { openingOf, timeOf } from '../world/rounds';
import { findEnvironment } from '../world/standings';
import { profilesIn, type TrackProfile } from '../world/trackProfiles';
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

const LEARNER_PROFILES = { 1: 'Obrigatório', 2: 'Participa', 3: 'Gestor' };

/**
 * Builds one row per round of a track. The facts about the track are the same in every row, and
 * only the round and its status differ.
 */
function learnerRows(
  instance: Instance,
  { competition_id, name }: EnvironmentRecord,
  track: Track,
  { user_id, game_profile_id }: { user_id: number } & Pick<TrackProfile, 'game_profile_id'>,
  now: Date,
) {
  const { track_id, description } = track.record;
  const rounds = roundsToDo(instance, track);
  // Without this return, `Math.max` would get no numbers and yield minus infinity, from which no
  // valid date can be made.
  if (rounds.length === 0) return [];
  // The end that applies to this person goes before the general end date of the round.
  const ends = rounds.map((round) =>
    (timeOf(instance, round, user_id, now)?.end ?? readDateText(round.end_date)).getTime(),
  );
  // The track expires with its latest round. If two rounds end on 10 and 20 March, both rows show
  // 20 March.
  const ofTrack = {
    track_id,
    competition_id,
    description,
    competition_name: name,
    game_track_profile: LEARNER_PROFILES[game_profile_id],
    track_expiration_date: dateText(new Date(Math.max(...ends))),
  };
  return rounds.map((round) => {
    const status = roundStatus(instance, round, user_id);
    // A round counts as missed only if it is over and the person hasn't finished it. Any status
    // other than these two is passed on unchanged, even after the end.
    const isMissed =
      ['nao_iniciado', 'em_andamento'].includes(status) &&
      openingOf(instance, round, user_id, now) === 'over';
    return { ...ofTrack, round_id: round.round_id, status_id: isMissed ? 'nao_realizado' : status };
  });
}

/**
 * The environment is looked up before the record is built. `sent` is spread first, so a `track_id`
 * in the request can't replace the new id.
 */
function create({ world, instance, body }: Call) {
  const { competition_id = 0, description = '', ...sent } = body<Partial<TrackRecord>>();
  const { tracks } = findEnvironment(instance, competition_id);
  const record = newTrack({
    ...sent,
    track_id: nextId(world),
    competition_id: Number(competition_id),
    description,
  });
  tracks.push({ record, rounds: [] });
  return new Created(record);
}

/** Changes a track. Keeps its picture if the request has none. */
function change({ instance, param, body }: Call) {
  // The fields sent are written onto the stored record itself, so other holders of that record see
  // the change.
  const { record } = findTrack(instance, param('trackId'));
  // These values are read from the stored record and applied last. A request therefore can't give
  // the track another id or move it to another environment.
  const { track_id, competition_id, file } = record;
  const sent = body<Partial<TrackRecord>>();
  return Object.assign(record, sent, { track_id, competition_id, file: sent.file ?? file });
}

const WORDS = new Map<unknown, boolean | null>([
  ['true', true],
  ['false', false],
  ['null', null],
]);

/** Turns a text from a form into a boolean, null or a number. */
function fromForm(name: string, value: unknown) {
  // Asks `has` first because `false` and `null` are valid results, which a test of the value from
  // `get` would mistake for a missing word.
  if (WORDS.has(value)) return WORDS.get(value);
  // Only `order` and names that end in `_id` become numbers, and only from plain digits. `order`
  // with "3" gives 3, but a `description` of "2024" stays a text.
  return /^order$|_id$/.test(name) && /^\d+$/.test(String(value)) ? Number(value) : value;
}

/**
 * Reads a form in which all values are texts. Unpacks the archive before anything is stored, because the
 * archive may be refused.
 */
async function fromPageForm(call: Call) {
  // The archive is taken out here so that it doesn't end up as a field of the track record.
  const { UploadedImage: archive, ...sent } = call.body<
    Record<string, unknown> & { UploadedImage?: File | string }
  >();
  const record = Object.fromEntries(
    Object.entries(sent).map(([name, value]) => [name, fromForm(name, value)]),
  );
  // A missing archive or a text in its place means that no package was sent. The empty list then
  // leaves the track's page as it is.
  const contents = archive && typeof archive !== 'string' ? await unpacked(archive) : [];
  // The copied call answers `body` with the converted record, so `create` and `change` need not
  // know that the request was a form.
  return { contents, call: { ...call, body: <Fields>() => record as Fields } };
}

/** Saves a package in the track's folder and makes its first page the track's page. */
function keepPackage(
  { instance, files }: Call,
  track: TrackRecord,
  contents: Awaited<ReturnType<typeof unpacked>>,
) {
  // The folder contains the track's id, so the track must have its id before its package can be
  // kept.
  const folder = `${instance.customer_id}/trilhas/trilha${track.track_id}`;
  for (const { name, bytes } of contents) files.save(`${folder}/${name}`, bytes);
  const names = contents.map(({ name }) => name);
  // An `index.html` at the top of the archive wins. Otherwise the first name that ends in `.html`
  // is taken, so `a.css`, `intro.html`, `end.html` gives `intro.html`.
  const page = names.find((name) => name === 'index.html') ?? names.find((name) => name.endsWith('.html'));
  // Without a page, `Object.assign` gets `undefined`, which it ignores, and the track keeps the
  // `file` it had.
  return Object.assign(track, page && { file: `{origin}/files/${folder}/${page}` });
}

export const tracks: Family = {
  visitors: {
    'GET /api/:customerId/competitions/:competitionId/tracks': ({ instance, param }) =>
      listOf(tracksOf([findEnvironment(instance, param('competitionId'))])),
  },

  people: {
    'GET /api/:customerId/tracks/v2': ({ instance, query }) => {
      const id = query.get('competitionId');
      // A missing or unknown status gives `undefined`, which switches the filter below off instead
      // of hiding everything.
      const isAsked = { active: true, inactive: false }[query.get('competitionStatus') ?? ''];
      const environments = (id ? [findEnvironment(instance, id)] : instance.environments).filter(
        ({ record }) => isAsked === undefined || record.available === isAsked,
      );
      return pageOf(tracksOf(environments), query, ['description']);
    },

    'GET /api/:customerId/tracks/templates': ({ clock, query }) =>
      pageOf(
        catalogue(clock.now()).map(({ record }) => record),
        query,
        ['description'],
      ),

    /** Sends a row for each module. */
    'GET /api/:customerId/tracks/allTracksByUser': (call) => {
      const { instance, clock } = call;
      const learner = ownRecord(call, call.query.get('userId'));
      return listOf(
        instance.environments.flatMap((environment) => {
          // Closed environments add no rows. `flatMap` drops the empty lists returned here and
          // below.
          if (!isOpen(environment)) return [];
          return profilesIn(environment, learner.user_id).flatMap(({ track_id, game_profile_id }) => {
            const track = findTrack(instance, String(track_id));
            // Tracks that are inactive or hidden are left out even if the person has a profile in
            // them.
            if (!track.record.status || !track.record.is_visible) return [];
            const { user_id } = learner;
            return learnerRows(
              instance,
              environment.record,
              track,
              { user_id, game_profile_id },
              clock.now(),
            );
          });
        }),
      );
    },

    'GET /api/:customerId/tracks/:trackId': ({ instance, param }) => ({
      result: findTrack(instance, param('trackId')).record,
    }),

    'GET /api/:customerId/competitions/:competitionId/tracks/:trackId/users/:userId/trackStatus': (call) => {
      const { instance, param } = call;
      const rounds = roundsToDo(instance, findTrack(instance, param('trackId')));
      // Someone who isn't a member of the environment gets an empty list, not a refusal.
      const member = memberOf(findEnvironment(instance, param('competitionId')), ownRecord(call));
      return listOf(
        member ? rounds.map((round) => ({ status: roundStatus(instance, round, member.user_id) })) : [],
      );
    },

    /** A person's progress in each track. `json_data` holds the links to other tracks. */
    'GET /api/:customerId/competitions/trackStatus/:userId': (call) => {
      const { instance } = call;
      const learner = ownRecord(call);
      // Progress is reported only for environments in which the person is a member, but there for
      // all tracks, whether or not the person has a profile in them.
      const theirs = instance.environments.filter((environment) => memberOf(environment, learner));
      return listOf(
        theirs.flatMap(({ tracks }) =>
          tracks.map((track) => ({
            track_id: track.record.track_id,
            percentual: progressIn(instance, roundsToDo(instance, track), learner.user_id),
            json_data: track.record.json_data ?? '',
          })),
        ),
      );
    },

    'GET /api/:customerId/tracks/libraries': () => listOf(TRACK_LIBRARY),
  },

  editors: {
    'track/edit': {
      'POST /api/:customerId/tracks': create,
      'PUT /api/:customerId/tracks/:trackId': change,
      'POST /api/:customerId/tracks/html': async (asked) => {
        const { contents, call } = await fromPageForm(asked);
        // Creating comes first because the package folder needs the new id. `keepPackage` then
        // changes the record that is already in the answer, so the answer includes the page.
        const created = create(call);
        keepPackage(call, created.body as TrackRecord, contents);
        return created;
      },
      'PUT /api/:customerId/tracks/html/:trackId': async (asked) => {
        const { contents, call } = await fromPageForm(asked);
        // `change` is an argument and so runs before the package is stored. A page found in the
        // archive therefore replaces a `file` sent in the form.
        return keepPackage(call, change(call), contents);
      },
      'DELETE /api/:customerId/tracks/:trackId': ({ instance, param }) =>
        removeTrack(instance, param('trackId')),
      'DELETE /api/:customerId/tracks': ({ instance, query }) => {
        for (const id of idsIn(query, 'trackIds')) removeTrack(instance, id);
      },

      /** Copies tracks into the chosen environments, or into their own if none is chosen. */
      'POST /api/:customerId/tracks/duplicate': ({ world, instance, clock, query }) => {
        // Ready-made tracks can be copied too. They are searched before the tracks of the
        // instance, so they win if an id is in both.
        const readyMade = catalogue(clock.now());
        // Makes one copy for each pair of track and target. Two tracks and three environments give
        // six copies.
        const copies = idsIn(query, 'trackIds').flatMap((id) => {
          const track =
            readyMade.find(({ record }) => String(record.track_id) === id) ?? findTrack(instance, id);
          const named = idsIn(query, 'competitionIds');
          const targets = named.length ? named : [track.record.competition_id];
          return targets.map((target) => copyTrack(world, track, Number(target)));
        });
        // The copies are added only after all of them have been made, so a track that can't be
        // found stops the request before any environment has changed.
        for (const copy of copies) findEnvironment(instance, copy.record.competition_id).tracks.push(copy);
        return new Created({ track_ids: copies.map(({ record }) => record.track_id) });
      },
    },
  },
};
