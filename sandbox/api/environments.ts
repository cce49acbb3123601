import { type Call, Created, type Family } from '../kit/family';
import { listOf, pageOf } from '../kit/lists';
import { nothingFound } from '../kit/refusal';
import { findActivity } from '../world/activities';
import type { Environment, EnvironmentRecord, MenuItem } from '../world/environments';
import type { Instance } from '../world/instance';
import { newEnvironment } from '../world/newEnvironment';
import { changeSetting, findSetting, type SettingChange } from '../world/settings';
import { findEnvironment, memberOf } from '../world/standings';
import { copyTrack, type Track } from '../world/tracks';
import { nextId } from '../world/world';

type Asked = { instance: Instance; param(name: string): string };

const named = ({ instance, param }: Asked): Environment => findEnvironment(instance, param('competitionId'));

function duplicate(call: Call) {
  const { record, ...rest } = structuredClone(named(call));
  const competition_id = nextId(call.world);
  const copy = { ...record, competition_id, name: `${record.name} (cópia)` };
  const tracks = rest.tracks.map((track) => copyTrack(call.world, track, competition_id));
  call.instance.environments.push({ ...rest, record: copy, tracks, members: [] });
  return new Created({ competition_id });
}

/** What a copy of the environment will hold. */
const duplicateDetails = (instance: Instance, { record, rounds }: Track) => ({
  track_id: record.track_id,
  track_description: record.description,
  rounds: rounds.map(({ round_id, name, activities }) => ({
    round_id,
    round_name: name,
    activities: activities.map(({ activity_id }) => {
      const { title, activity_type } = findActivity(instance, activity_id);
      return { activity_id, activity_title: title, ...activity_type };
    }),
  })),
});

/** Environments as records: what they are called, how they are set up and which menus they show. */
export const environments: Family = {
  people: {
    /** those that the person may edit */
    'GET /api/:customerId/competitions': ({ instance, person, query }) => {
      const managed = instance.environments.filter(
        (environment) =>
          person.profile_adm_id === 1 || memberOf(environment, person)?.competition_profile === 'gestor',
      );
      return pageOf(
        managed.map(({ record }) => record),
        query,
        ['name', 'description'],
      );
    },

    'GET /api/:customerId/competitions/:competitionId': (call) => ({ result: named(call).record }),
    'GET /api/:customerId/competitions/:competitionId/settings': (call) => listOf(named(call).settings),
    'GET /api/:customerId/competitions/:competitionId/settings/:settingId': (call) => {
      const setting = findSetting(named(call).settings, call.param('settingId'));
      if (!setting) throw nothingFound();
      return { result: setting };
    },
    'GET /api/:customerId/competitions/:competitionId/menu/items': (call) => listOf(named(call).menu_items),
    'GET /api/:customerId/competitions/:competitionId/backgroundUrl': (call) => ({
      result: named(call).background_url,
    }),
    'GET /api/:customerId/complementarymaterials/competitions/:competitionId': (call) =>
      listOf(named(call).complementary_materials),
  },

  editors: {
    'competition/edit': {
      'POST /api/:customerId/competitions': ({ world, instance, clock, body }) => {
        const competition_id = nextId(world);
        const record = { ...body<Partial<EnvironmentRecord>>(), competition_id };
        instance.environments.push(newEnvironment(record, clock.now()));
        return new Created({ competition_id });
      },

      'PUT /api/:customerId/competitions/:competitionId': (call) => {
        const { record } = named(call);
        Object.assign(record, call.body<Partial<EnvironmentRecord>>(), {
          competition_id: record.competition_id,
        });
        return record;
      },

      'POST /api/:customerId/competitions/:competitionId/duplicate': duplicate,
      'POST /api/:customerId/competitions/:competitionId/duplicate/details': (call) => ({
        result: { tracks: named(call).tracks.map((track) => duplicateDetails(call.instance, track)) },
      }),

      'PUT /api/:customerId/competitions/:competitionId/settings/:settingId': (call) =>
        changeSetting(named(call).settings, call.param('settingId'), call.body<SettingChange>()),

      'PUT /api/:customerId/competitions/:competitionId/menu/items': (call) => {
        named(call).menu_items = call.body<MenuItem[]>();
      },
    },
  },
};
