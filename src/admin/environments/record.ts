import { isEqual, omit, unionBy } from 'es-toolkit';
import { type UseFormReturn, useWatch } from 'react-hook-form';
import { type CompetitionRecord, loadCompetition, selectCompetition } from '~/core/environment/environment';
import { loadCompetitionSettings } from '~/core/environment/settings';
import { FILE_PATIENCE_MS } from '~/core/http/httpClients';
import type { SaveNotices } from '~/core/requests/saves';
import { selectCompetitionSettingsFormValues } from '~/core/settings';
import { selectResults } from '~/core/store/entities';
import { type AppThunk, type StoreState, useAppSelector } from '~/core/store/store';
import { loadEditedTracks } from '~/core/tracks/trackLists';
import { MAX_TAKE } from '~/data/listConstants';
import type { Message } from '../kit/editors/askFirst';
import type { SaveContext } from '../kit/editors/saveRecordOf';
import type { PartLoad, SideLoad } from '../kit/editors/useRecordLoads';
import { loadGroups } from '../people/groups';
import { loadAllRounds } from '../rounds/rounds';
import { saveSettings } from '../settings/saveSettings';
import { changedSettings } from '../settings/settingChanges';
import { postOrPutCompetitionAsync } from './environmentSaves';
import {
  type EnvironmentValues,
  type LinkedGroup,
  loadCompetitionGroups,
  loadCompetitions,
  putCompetitionGroupsAsyncV2,
} from './environments';
import { linkRecord } from './groups/groupLinks';
import { loadForNewEnvironment, needsCertificates } from './newEnvironment';
import { loadThemes } from './themes';

/** Describes data to load together with a stored environment. For a new environment, nothing is loaded. */
export const ofStored = <Start extends ReturnType<SideLoad['load']>>(
  entity: SideLoad['entity'],
  load: (customerId: string, id: string) => Start,
) => ({
  entity,
  load: (customerId: string, { competitionId }: Record<string, string>) =>
    competitionId ? load(customerId, competitionId) : undefined,
});

export const settingsOfEnvironment = ofStored('competitionSettings__inEditor', (customerId, id) =>
  loadCompetitionSettings(customerId, id, true),
);

/** The common description of all environment editors: how to load, read and save the record. */
export const environmentRow = {
  entity: 'competition__inEditor',
  load: (customerId: string, id: string) => loadCompetition(customerId, id, true),
  param: 'competitionId',
  path: 'competitions',
  id: 'competition_id',
  findNew: { by: 'name', list: (customerId: string) => loadCompetitions(customerId, '', 'all') },
  store: (
    record: Partial<CompetitionRecord> & { customerId: string },
    { competition_id }: EnvironmentValues,
    _: SaveContext,
    notices: SaveNotices,
  ) =>
    postOrPutCompetitionAsync(record, competition_id ? notices : { ...notices, timeout: FILE_PATIENCE_MS }),
  reload: [
    'userCompetition',
    'userCompetitions',
    'competition',
    'competitionCustomBackground',
    'competitionMenuItems',
    'userRelated',
  ],
} as const;

/**
 * The settings and groups that `EnvironmentForm` and `EnvironmentFormV2` save besides the environment's
 * record.
 */
export const partsOfEnvironment: PartLoad[] = [
  settingsOfEnvironment,
  ofStored('competitionGroups', loadCompetitionGroups),
];

/**
 * The lists that `EnvironmentForm` and `EnvironmentFormV2` load besides the environment itself, such as
 * groups and themes to choose from.
 */
export const needsOfEnvironment: SideLoad[] = [
  // Load inactive groups as well: linked groups that are not in the response are not the administrator's.
  ofStored('groups', (customerId) => loadGroups(customerId, { status: 'all' })),
  ofStored('themes', (customerId) => loadThemes(customerId)),
  // Load the tracks and modules, because their tabs show how many there are.
  ofStored('tracks__inEditor', (customerId, competitionId) =>
    loadEditedTracks({ customerId, competitionId, skip: 0, take: MAX_TAKE }),
  ),
  ofStored('roundsAll', (customerId, competitionId) => loadAllRounds(customerId, { competitionId })),
  {
    entity: 'competitions',
    load: (customerId, { competitionId }) => (competitionId ? undefined : loadForNewEnvironment(customerId)),
  },
  {
    ...needsCertificates,
    load: (customerId, ids) => (ids.competitionId ? undefined : needsCertificates.load(customerId, ids)),
  },
];

/** The form values from the record, the settings and the groups. */
export const readEnvironment = (_: CompetitionRecord, state: StoreState) =>
  ({
    ...selectCompetition(state, true),
    ...selectCompetitionSettingsFormValues(state),
    group_ids: selectResults(state, 'competitionGroups').map(({ group_id }) => group_id),
  }) as EnvironmentValues;

/**
 * Environments from the classic editor lack this setting, but their avatars, achievements and store work. The
 * V2 editor therefore shows it as on.
 */
const ON_UNTIL_STORED = { enable_gamification_itens__enabled: true };
/** Learners see coins and rankings only once `enable_gamification_itens` is stored as on. */
const NEED_GAMIFICATION = ['enable_coins', 'enable_ranking'];

/** The form values for the V2 editor, `EnvironmentFormV2`. */
export const readEnvironmentV2 = (record: CompetitionRecord, state: StoreState): EnvironmentValues => ({
  ...ON_UNTIL_STORED,
  ...readEnvironment(record, state),
});

/** The record to send, without the groups, which the service stores separately. */
export const recordOf = (settled: EnvironmentValues, { userId }: SaveContext) => ({
  ...omit(settled, ['group_ids']),
  modifiedBy: userId,
});

/** Tells how many groups leave the environment, whose people may lose access. */
export function lossByGroups({ group_ids }: EnvironmentValues, { state, isNew }: SaveContext): Message[] {
  const kept = new Set(group_ids);
  const count = selectResults(state, 'competitionGroups').filter(
    ({ group_id }) => !kept.has(group_id),
  ).length;
  return count && !isNew ? [['vyx.admin.CompetitionFormGroups.RemovalLoss', { count }]] : [];
}

/**
 * Saves which groups take part in the environment, if that has changed. The service needs the full record of
 * each group.
 */
const saveGroups =
  (
    { competition_id, group_ids }: EnvironmentValues,
    { state, customerId, userId }: SaveContext,
  ): AppThunk<Promise<void>> =>
  async (dispatch) => {
    const linked = selectResults(state, 'competitionGroups');
    const before = linked.map(({ group_id }) => group_id);
    if (isEqual(new Set(before), new Set(group_ids))) return;
    const chosen = new Set(group_ids);
    const links = unionBy<LinkedGroup, number>(linked, selectResults(state, 'groups'), (one) => one.group_id)
      .filter(({ group_id }) => chosen.has(group_id))
      .map((group) => linkRecord(group, competition_id, userId));
    await dispatch(putCompetitionGroupsAsyncV2(customerId, competition_id, links));
    dispatch(loadCompetitionGroups(customerId, competition_id));
  };

/**
 * Saves changed settings. Switching on coins or rankings also stores `enable_gamification_itens`, which
 * environments from the classic editor lack.
 */
export function saveSettingsOf(settled: EnvironmentValues, { state }: SaveContext) {
  const stored = selectCompetitionSettingsFormValues(state);
  const changes = changedSettings({ ...ON_UNTIL_STORED, ...stored }, { ...settled });
  const needsGame = changes.some(
    ({ setting_id, enabled }) => enabled && NEED_GAMIFICATION.includes(setting_id),
  );
  return saveSettings(needsGame ? changedSettings(stored, { ...settled }) : changes, settled.competition_id);
}

/** Saves everything besides the record: settings and groups. */
export const saveBesideRecord = (settled: EnvironmentValues, context: SaveContext) => [
  saveSettingsOf(settled, context),
  saveGroups(settled, context),
];

/** Shows the number of groups and tracks in their tabs, and marks a tab with none. */
export function useEnvironmentTabs({ control }: UseFormReturn<EnvironmentValues>) {
  const groups = useWatch({ control, name: 'group_ids' })?.length ?? 0;
  const rounds = useAppSelector((state) => selectResults(state, 'roundsAll').length);
  const tracks = useAppSelector((state) => selectResults(state, 'tracks__inEditor').length);
  return {
    groups: { count: groups, alert: groups === 0 },
    tracks: { count: tracks, alert: tracks === 0 },
    modules: { count: rounds, alert: rounds === 0 },
  };
}
