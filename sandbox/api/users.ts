/*
 * Answers questions about one person, such as profile, history, tracks and standings, and takes a
 * few small changes to language, e-mail and first visits. Each call gets its person from
 * `ownRecord` and then gathers what belongs to them from the account, the groups or the
 * environments of the instance. The changes are made directly on the stored person or member, so
 * later calls see them.
 */
import { LANGUAGE_IDS, type LanguageId } from '../../src/core/translation/languages';
import type { Family } from '../kit/family';
import { listOf, pageOf } from '../kit/lists';
import { nothingFound, refuse } from '../kit/refusal';
import { memberOf } from '../world/environments';
import { historyOf } from '../world/history';
import { accountOf, ownRecord } from '../world/people';
import { findEnvironment, standingIn, standingsOf } from '../world/standings';
import { profilesIn } from '../world/trackProfiles';
import { findTrack } from '../world/tracks';

/** Names of the roles that people can have in a track. */
const GAME_PROFILES = { 1: 'Obrigatório', 2: 'Jogador', 3: 'Gestor' };

/**
 * Compares with the values of `LANGUAGE_IDS`, not its keys. It accepts anything, so a missing id
 * is simply no language, and after the test the id can be stored without a cast.
 */
const isLanguage = (id: unknown): id is LanguageId => Object.values<unknown>(LANGUAGE_IDS).includes(id);

export const users: Family = {
  people: {
    'GET /api/:customerId/users/:userId': (call) => ({ result: ownRecord(call) }),

    'GET /api/:customerId/users/:userId/related': (call) => {
      const person = ownRecord(call);
      const account = accountOf(call.instance, person);
      const { user_id, name, gender, language_id, thumb } = person;
      const { groups } = call.instance;
      // Only the person's first group counts. Someone without groups gets no match here or in the
      // next search, and so an empty parent name.
      const own = groups.find(({ group_id }) => group_id === person.groups[0]?.group_id);
      const above = groups.find(({ group_id }) => group_id === own?.parent_group_id);
      // The gender of the avatar goes before that of the person. A stored "M" is sent as "m", and
      // an empty text stands for neither. `is_first_access` stays true up to and including the
      // first sign-in.
      return {
        result: {
          user_id,
          name,
          avatar: thumb,
          gender: account.avatar?.gender ?? gender?.toLowerCase() ?? '',
          gender_description: account.avatar?.gender_description ?? '',
          has_avatar: Boolean(thumb),
          coins: account.coins,
          language_id,
          group_parent_name: above?.name ?? '',
          is_first_access: account.sign_ins <= 1,
          aceite_aceito: person.acceptance_term,
        },
      };
    },

    'PATCH /api/:customerId/users/:userId/language': (call) => {
      const { language_id } = call.body<{ language_id?: string }>();
      // The language is checked before the record is touched, so a refused request changes
      // nothing.
      if (!isLanguage(language_id)) throw refuse(400, 'Idioma desconhecido.');
      const person = ownRecord(call);
      person.language_id = language_id;
      return { result: person };
    },

    'PUT /api/:customerId/users/:userId/confirmEmail': (call) => {
      const person = ownRecord(call);
      const { email, language_id } = call.body<{ email?: string; language_id?: string }>();
      if (!email) throw refuse(400, 'Informe o e-mail.');
      if (!isLanguage(language_id)) throw refuse(400, 'Idioma desconhecido.');
      // Changes the stored person and returns that same object, so the answer shows the new
      // address as confirmed.
      return { result: Object.assign(person, { email, is_email_confirmed: true }) };
    },

    'GET /api/:customerId/users/:userId/history/summaryDetails': (call) =>
      historyOf(call.instance, ownRecord(call), call.clock.now()),

    'GET /api/:customerId/users/:userId/tracks': (call) => {
      const { user_id } = ownRecord(call);
      const tracks = call.instance.environments.flatMap((environment) => {
        const { competition_id, name: competition_name } = environment.record;
        const competition = { competition_id, competition_name };
        // Gives one row per profile, so a person with two tracks in one environment gets two rows
        // that share the same `competition`. The remaining fields of the profile, gathered in
        // `change`, are added at the top level of the row.
        return profilesIn(environment, user_id).map(({ track_id, game_profile_id, ...change }) => ({
          track: { ...findTrack(call.instance, String(track_id)).record, competition_tracks: [competition] },
          competition,
          profile: { game_profile_id, name: GAME_PROFILES[game_profile_id] },
          ...change,
        }));
      });
      return pageOf(tracks, call.query, []);
    },

    'GET /api/:customerId/users/:userId/competitions': (call) =>
      listOf(standingsOf(call.instance, ownRecord(call), call.clock.now())),

    'GET /api/:customerId/users/:userId/competitions/:competitionId': (call) => {
      const environment = findEnvironment(call.instance, call.param('competitionId'));
      // A single standing is still sent as a list, in the same form as the call for all
      // environments.
      return listOf([standingIn(call.instance, environment, ownRecord(call), call.clock.now())]);
    },

    'POST /api/:customerId/users/:userId/competitions/:competitionId/markasvisited': (call) => {
      const member = memberOf(findEnvironment(call.instance, call.param('competitionId')), ownRecord(call));
      // Only members have a first visit to mark, so for anyone else the call is refused as not
      // found.
      if (!member) throw nothingFound();
      member.is_first_access = false;
      return {};
    },
  },
};
