import { isEqual, omit, unionBy } from 'es-toolkit';
import { type UseFormReturn, useWatch } from 'react-hook-form';
import { type CompetitionRecord, loadCompetition, selectCompetition } from '~/core/environment/environment';
import { loadCompetitionSettings } from '~/core/environment/settings';
import { FILE_PATIENCE_MS } from '~/core/http/httpClients';
import type { SaveNotices } from '~/core/http/saves';
import { ReloadKey } from '~/core/loads/reloadKeys';
import { selectCompetitionSettingsFormValues } from '~/core/settings';
import { selectResults } from '~/core/store/entities';
import { type AppThunk, type StoreState, useAppSelector } from '~/core/store/store';
import { loadEditedTracks } from '~/core/tracks/trackLists';
import { MAX_TAKE } from '~/data/listConstants';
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

/** A load that only a stored environment has a use for. */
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

/** How every editor of an environment loads, reads and saves it; each adds its fields and what it settles. */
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
    ReloadKey.userCompetition,
    ReloadKey.userCompetitions,
    ReloadKey.competition,
    ReloadKey.competitionCustomBackground,
    ReloadKey.competitionMenuItems,
    ReloadKey.userRelated,
  ] as ReloadKey[],
} as const;

/** What the two editors of the whole environment edit beside its record. */
export const partsOfEnvironment: PartLoad[] = [
  settingsOfEnvironment,
  ofStored('competitionGroups', loadCompetitionGroups),
];

/** What they need besides. */
export const needsOfEnvironment: SideLoad[] = [
  ofStored('groups', (customerId) => loadGroups(customerId, { status: true })),
  ofStored('themes', (customerId) => loadThemes(customerId)),
  // Their tabs tell how many there are.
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

/** The record with its settings and its groups. */
export const readEnvironment = (_: CompetitionRecord, state: StoreState) =>
  ({
    ...selectCompetition(state, true),
    ...selectCompetitionSettingsFormValues(state),
    group_ids: selectResults(state, 'competitionGroups').map(({ group_id }) => group_id),
  }) as EnvironmentValues;

/** The first editor does not have these settings. They count as on until they are stored. */
const ON_UNTIL_STORED = {
  enable_gamification_itens__enabled: true,
  enable_coins__enabled: true,
  enable_ranking__enabled: true,
};

/** The same for the newer editor, which shows them so. */
export const readNewerEnvironment = (record: CompetitionRecord, state: StoreState): EnvironmentValues => ({
  ...ON_UNTIL_STORED,
  ...readEnvironment(record, state),
});

/** The environment as the service takes it, where its groups have a place of their own. */
export const recordOf = (settled: EnvironmentValues, { userId }: SaveContext) => ({
  ...omit(settled, ['group_ids']),
  modifiedBy: userId,
});

/** Sets the groups that take part, each with its whole record, when they are others than before. */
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

/** Saves the settings of a stored environment that were changed, and with them those that only count as on. */
export function saveSettingsOf(settled: EnvironmentValues, { state }: SaveContext) {
  const stored = selectCompetitionSettingsFormValues(state);
  const isChanged = changedSettings({ ...ON_UNTIL_STORED, ...stored }, { ...settled }).length > 0;
  return saveSettings(isChanged ? changedSettings(stored, { ...settled }) : [], settled.competition_id);
}

/** The same with the groups that take part. */
export const saveBesideRecord = (settled: EnvironmentValues, context: SaveContext) => [
  saveSettingsOf(settled, context),
  saveGroups(settled, context),
];

/** How many groups and tracks there are; a tab without any needs attention. */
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
