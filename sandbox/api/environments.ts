/*
 * Creates, copies, lists and changes a company's environments. New ones come from an empty form,
 * from an existing environment or from a template; each takes its id from the world and is added
 * to `instance.environments` only when it is complete. The other handlers find an environment with
 * `named` and change it in place. Settings are kept apart from the record, so requests that mix
 * both go through `splitSettings`.
 */
import { uniq } from 'es-toolkit';
import { changeBy, creationBy } from '../kit/authors';
import { type Call, Created, type Family } from '../kit/family';
import { listOf, pageOf } from '../kit/lists';
import { nothingFound } from '../kit/refusal';
import { templateEnvironment } from '../seed/templates/templates';
import { findActivity } from '../world/activities';
import { linkedGroups, linkGroups, newMember } from '../world/environmentGroups';
import { type Environment, type Member, type MenuItem, memberOf } from '../world/environments';
import { checkFrameAddresses } from '../world/frameAddresses';
import { branchOf } from '../world/groups';
import type { Instance } from '../world/instance';
import { copyMaps } from '../world/mapCopies';
import { copyMaterial } from '../world/materials';
import { environmentFrom, splitSettings } from '../world/newEnvironment';
import { reachOf } from '../world/reach';
import { changeSetting, findSetting, type SettingChange } from '../world/settings';
import { findEnvironment } from '../world/standings';
import { copyTrack } from '../world/tracks';
import { nextId } from '../world/world';

/**
 * Names only the two parts of a call that the lookup needs.
 */
type Asked = { instance: Instance; param(name: string): string };

const named = ({ instance, param }: Asked): Environment => findEnvironment(instance, param('competitionId'));

/** The administrator who creates an environment becomes a manager in it. */
const makerOf = ({ person }: Call): Member => ({ ...newMember(person), competition_profile: 'gestor' });

function duplicate(call: Call) {
  const source = named(call);
  // A deep copy, so that later changes to the duplicate don't reach the source. `source` itself is
  // still needed below to copy the materials.
  const { record, ...rest } = structuredClone(source);
  const competition_id = nextId(call.world);
  // The new id, name and creation data come after the copied record and replace the old values.
  const copy = { ...record, competition_id, name: `${record.name} (cópia)`, ...creationBy(call) };
  const tracks = rest.tracks.map((track) => copyTrack(call.world, track, competition_id));
  // Receives the old and the new tracks as two lists in the same order, because `map` made one
  // from the other.
  copyMaps(call.files, rest.tracks, tracks);
  const environment = { ...rest, record: copy, tracks };
  // `members`, `group_ids` and `group_links` replace the copied values: the duplicate starts with
  // its maker as the only member and without groups. The environment is put together before this
  // step because `copyMaterial` needs the new one as well as the source.
  call.instance.environments.push({
    ...environment,
    complementary_materials: rest.complementary_materials.map((material) =>
      copyMaterial(call, material, source, environment),
    ),
    members: [makerOf(call)],
    group_ids: [],
    group_links: {},
  });
  return new Created({ competition_id });
}

/** Copies a ready-made environment. The administrator becomes a learner there, to try it at once. */
function copyTemplate(call: Call) {
  const { world, instance, person, clock, query } = call;
  const competition_id = nextId(world);
  // The template's activities get the ids that follow the environment's own.
  const ids = { competition_id, activity_id: competition_id + 1 };
  const copy = templateEnvironment(query.get('sourceCompetitionId') ?? '', clock.now(), ids);
  // An unknown or missing template ends the request before anything is stored.
  if (!copy) throw nothingFound();
  const { environment, activities } = copy;
  // Counts the ids that the activities have used. With the environment at 500 and three
  // activities, 501 to 503 are taken, so the counter must move by three before `copyTrack` works
  // with `world`.
  world.last_id += activities.length;
  instance.activities.push(...activities);
  instance.environments.push({
    ...environment,
    record: { ...environment.record, ...creationBy(call) },
    tracks: environment.tracks.map((track) => copyTrack(world, track, competition_id)),
    members: [newMember(person)],
  });
  return new Created({ competition_id });
}

/** Entries that menus can contain: the platform's pages, and three links for the company's own addresses. */
const MENU_CATALOGUE = Object.entries({
  mission: 'Missões',
  track: 'Trilhas',
  ranking: 'Ranking',
  achievement: 'Conquistas',
  store_items: 'Loja de Items',
  blog: 'Blog',
  direct_channel: 'Canal Direto',
  best_practice_channel: 'Boas práticas',
  complementary_material: 'Material Complementar',
  profile: 'Perfis',
  avatar: 'Avatar',
  competition: 'Ambientes',
  help: 'Ajuda',
  trial_send_invitations: 'Enviar convites',
  custom_menu_item_1: 'Botão personalizado 1',
  custom_menu_item_2: 'Botão personalizado 2',
  custom_menu_item_3: 'Botão personalizado 3',
}).map(([competition_menu_item_id, name]) => ({ competition_menu_item_id, name }));

/**
 * `create` adds this very object to environments, so treat it as read-only: a change in place
 * would show in all of them.
 */
const INVITATIONS: MenuItem = {
  menu_group_id: 'top_menu',
  menu_item_id: 'trial_send_invitations',
  menu_item_name: 'Enviar convites',
  status: true,
  attributes: [
    { key: 'type', value: 'none' },
    { key: 'order', value: '1' },
  ],
};

/**
 * Creates an environment and makes the administrator its manager. A company's first environment
 * (`initial_competition`) is open to all default groups, and its menu offers to invite people.
 */
function create(call: Call) {
  const { world, instance, person, clock } = call;
  // Comes first, so that a refused address leaves nothing behind. The list of present settings is
  // empty because the environment doesn't exist yet.
  checkFrameAddresses(call, [], splitSettings(call.body()).settings);
  const competition_id = nextId(world);
  const environment = environmentFrom(call.body(), competition_id, clock.now());
  // Written after the request's fields, so the creation data can't come from the request.
  Object.assign(environment.record, creationBy(call));
  environment.members.push(makerOf(call));
  if (environment.record.initial_competition) {
    environment.menu_items.push(INVITATIONS);
    const defaults = instance.groups.filter((group) => group.is_default);
    const ids = defaults.flatMap(({ group_id }) => branchOf(instance.groups, group_id));
    // `uniq` is needed because a default group can lie in the branch of another one and would then
    // be listed twice.
    linkGroups(instance, environment, uniq(ids), { person, now: clock.now() });
  }
  instance.environments.push(environment);
  return new Created({ competition_id });
}

/**
 * Saves the menu items of an environment. Keeps the item for invitations if the request lacks it, because the
 * assistant for new environments doesn't know this item.
 */
function changeMenus(call: Call) {
  const environment = named(call);
  const sent = call.body<MenuItem[]>();
  const isSent = sent.some(({ menu_item_id }) => menu_item_id === INVITATIONS.menu_item_id);
  const own = environment.menu_items.filter(({ menu_item_id }) => menu_item_id === INVITATIONS.menu_item_id);
  // The sent list replaces the stored one, so any other item that the request lacks is removed. If
  // the environment has no item for invitations, `own` is empty and nothing is added.
  environment.menu_items = isSent ? sent : [...sent, ...own];
}

/** An environment's record in the format of the service. */
const rowOf = ({ record }: Environment) => ({ ...record, status: record.available });

function changeOwnSetting(call: Call) {
  const { settings } = named(call);
  const id = call.param('settingId');
  const change = call.body<SettingChange>();
  // Must run before the change. It gets the present settings and the new one, keyed by its id.
  checkFrameAddresses(call, settings, { [id]: change });
  changeSetting(settings, id, change);
}

/**
 * Changes an environment's record, but neither its id nor its settings. Separate requests change the
 * settings.
 */
function changeRecord(call: Call, { status, ...change }: Record<string, unknown>) {
  // `status` is dropped from the change because `rowOf` derives it from `available`. A client that
  // sends back a row it has read would otherwise store it in the record.
  const { record } = named(call);
  // The arguments are evaluated before `Object.assign` writes, so `record.competition_id` still
  // has the old value here and overrides an id in the request.
  return Object.assign(record, change, {
    competition_id: record.competition_id,
    ...changeBy(call),
  });
}

/** Content that a copy of an environment will have. */
function duplicateDetails(call: Call) {
  const { instance, param, clock } = call;
  // The id can name a template or an environment of the company; `named` runs only if no template
  // matches. Both results have `environment` and `activities`, so the code below needn't tell them
  // apart.
  const source = templateEnvironment(param('competitionId'), clock.now()) ?? {
    environment: named(call),
    activities: instance.activities,
  };
  const { record, tracks } = source.environment;
  return {
    competition_thumbnail: record.competition_thumbnail_url,
    competition_name: record.name,
    competition_description: record.description,
    tracks: tracks.map((track) => ({
      track_id: track.record.track_id,
      track_description: track.record.description,
      rounds: track.rounds.map(({ round_id, name, activities }) => ({
        round_id,
        round_name: name,
        activities: activities.map(({ activity_id }) => {
          // Searches the activities of `source`, because those of a template aren't part of the
          // company's instance.
          const { title, activity_type } = findActivity(source, activity_id);
          return { activity_id, activity_title: title, ...activity_type };
        }),
      })),
    })),
  };
}

export const environments: Family = {
  people: {
    /** Environments that the person manages or has created. */
    'GET /api/:customerId/competitions': ({ instance, person, query }) => {
      // Any one of the three conditions is enough. Deactivated environments are listed as well,
      // with a false `status`.
      const managed = instance.environments.filter(
        (environment) =>
          person.profile_adm_id === 1 ||
          memberOf(environment, person)?.competition_profile === 'gestor' ||
          environment.record.createdby === person.user_id,
      );
      return pageOf(managed.map(rowOf), query, ['competition_id', 'name', 'description']);
    },

    'GET /api/:customerId/competitions/:competitionId': (call) => ({ result: rowOf(named(call)) }),
    'GET /api/:customerId/competitions/:competitionId/settings': (call) => listOf(named(call).settings),
    'GET /api/:customerId/competitions/:competitionId/settings/:settingId': (call) => {
      const setting = findSetting(named(call).settings, call.param('settingId'));
      if (!setting) throw nothingFound();
      return { result: setting };
    },
    'GET /api/:customerId/competitions/:competitionId/menu/items': (call) => listOf(named(call).menu_items),
    'GET /api/:customerId/competitions/:competitionId/backgroundUrl': (call) => ({
      result: named(call).record.competition_background_url ?? '',
    }),
  },

  administrators: {
    'GET /api/:customerId/competitions/:competitionId/groups': (call) =>
      listOf(linkedGroups(call.instance, named(call))),
  },

  editors: {
    'competition/addTemplate': { 'POST /api/:customerId/copyCompetitionTemplate': copyTemplate },

    'competition/edit': {
      'POST /api/:customerId/competitions': create,

      'PUT /api/:customerId/competitions/:competitionId': (call) =>
        changeRecord(call, splitSettings(call.body()).record),
      /** Deactivates the environment and keeps all of its data. */
      'DELETE /api/:customerId/competitions/:competitionId': (call) => {
        // `rowOf` reports `available` as `status`, so clients see the environment as inactive from
        // now on.
        changeRecord(call, { available: false });
      },

      'PUT /api/:customerId/competitions/:competitionId/competitionGroups': (call) => {
        const sent = call.body<{ group_id: number }[]>().map(({ group_id }) => group_id);
        const reaches = reachOf(call.instance, call.person);
        // Administrators change only the groups that they manage.
        const unseen = named(call).group_ids.filter((group_id) => !reaches([{ group_id }]));
        const ids = uniq([...unseen, ...sent]);
        linkGroups(call.instance, named(call), ids, { person: call.person, now: call.clock.now() });
      },

      'POST /api/:customerId/competitions/:competitionId/duplicate': duplicate,
      'POST /api/:customerId/competitions/:competitionId/duplicate/details': (call) => ({
        result: duplicateDetails(call),
      }),

      'PUT /api/:customerId/competitions/:competitionId/settings/:settingId': changeOwnSetting,

      'GET /api/:customerId/competitions/menu/items': () => listOf(MENU_CATALOGUE),
      'PUT /api/:customerId/competitions/:competitionId/menu/items': changeMenus,
    },
  },
};
