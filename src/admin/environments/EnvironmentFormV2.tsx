/*
 * Defines the V2 editor of an environment for recordEditor, with fields whose group, order and
 * help text can be set by the service. Rows are declared with a default position, made conditional
 * on the state, and arranged with the environment's settings each time the elements are asked for.
 * Saving cleans the values and splits them into the record and what is stored beside it.
 */
import { selectCompetitionSettings } from '~/core/settings';
import { selectEntity, selectResult } from '~/core/store/entities';
import type { StoreState } from '~/core/store/store';
import { recordEditor } from '../kit/editors/recordEditor';
import { offeredIf } from '../kit/form/elements';
import { isBlank } from '../kit/form/isSame';
import { RoundsOfEnvironment } from '../rounds/RoundList';
import { trackList } from '../tracks/trackListScreen';
import { appearanceRows } from './appearance';
import { arrange, type PlacedRow } from './arrangement';
import { sanitizeCompetition } from './cleaning';
import type { EnvironmentValues } from './environments';
import { loadBestPracticesPostsExists } from './environments';
import { changesOfGame } from './gameChanges';
import { accessRows, nameRows } from './general';
import { GroupsTab } from './groups/GroupsTab';
import { newContents, newEnvironment } from './newEnvironment';
import {
  environmentRow,
  lossByGroups,
  needsOfEnvironment,
  partsOfEnvironment,
  readEnvironmentV2,
  recordOf,
  saveBesideRecord,
  useEnvironmentTabs,
} from './record';
import { bestPracticesRows, resourceRows } from './resources';

const TrackList = trackList({
  command: 'trackV2/all',
  add: 'trackV2/add',
  edit: 'trackV2/edit',
  isV2: true,
  redirect: 'competitionV2/edit',
});

/**
 * The first number alone sets the order of these rows, since they give no place within the group
 * and arrange treats a missing place as last.
 */
const listRows: PlacedRow[] = [
  { at: [1], element: { tab: 'groups', component: GroupsTab } },
  { at: [2], element: { tab: 'tracks', component: TrackList } },
  { at: [3], element: { tab: 'modules', component: RoundsOfEnvironment } },
];

/**
 * Tells a stored environment from a new one, for which the store has no result yet.
 */
const isStored = (state: StoreState) => Boolean(selectResult(state, 'competition__inEditor'));

/** The service returns a flag, a list or `{ result }`. */
const hasBestPractices = (state: StoreState) => !isBlank(selectEntity(state, 'blogPostsBestPractices'));

/**
 * Makes copies with a conditional element and keeps the position and group, so the imported rows
 * stay unchanged. Calls can be nested: the best practices rows need both their own condition and a
 * stored environment.
 */
const shownIf = (holds: (state: StoreState) => boolean, rows: PlacedRow[]) =>
  rows.map((row) => ({ ...row, element: offeredIf(holds, row.element) }));

/** A new environment shows only its name and position. All other fields appear after the first save. */
const rows = [
  [...nameRows, ...shownIf(isStored, accessRows)],
  ...[listRows, appearanceRows, resourceRows, shownIf(hasBestPractices, bestPracticesRows)].map((later) =>
    shownIf(isStored, later),
  ),
];
/**
 * Each set of rows is arranged on its own, because the position numbers start again in each.
 * Sorted together, a group 1 of the appearance tab would mix with the group 1 of another set.
 */
const elements = (state: StoreState) =>
  rows.flatMap((ofTab) => arrange(ofTab, selectCompetitionSettings(state, true)));

export default recordEditor({
  ...environmentRow,
  form: 'editorCompetitionForm',
  block: 'CompetitionFormV2',
  parts: partsOfEnvironment,
  needs: [
    ...needsOfEnvironment,
    { entity: 'blogPostsBestPractices', load: (customerId) => loadBestPracticesPostsExists(customerId) },
  ],
  read: readEnvironmentV2,
  start: newEnvironment,
  elements,
  tabs: {
    general: { label: 'vyx.admin.CompetitionFormV2.TabGeneral' },
    groups: { label: 'vyx.admin.CompetitionFormV2.TabGroups' },
    tracks: { label: 'vyx.admin.CompetitionFormV2.TabTracks' },
    modules: { label: 'vyx.admin.CompetitionFormV2.TabModules' },
    appearance: { label: 'vyx.admin.CompetitionFormV2.TabAppearance' },
    resources: { label: 'vyx.admin.CompetitionFormV2.TabResources' },
  },
  useTabs: useEnvironmentTabs,
  // Adds the losses from changes to the game to those from the groups. The elements are worked out
  // again from the current state, so the comparison uses the same fields that the form offers.
  losses: (values: EnvironmentValues, context) => [
    ...lossByGroups(values, context),
    ...changesOfGame(values, context, elements(context.state)),
  ],
  // Uses the V2 cleaning, which has to match the one in the also step so that the record and the
  // parts beside it agree.
  send: (values: EnvironmentValues, context) => recordOf(sanitizeCompetition(values, context.state), context),
  // Only a stored environment has parts to update. A new one gets its initial contents instead.
  also: (values, context) =>
    context.isNew
      ? newContents(values, context)
      : saveBesideRecord(sanitizeCompetition(values, context.state), context),
  opens: 'competitionV2/edit',
});
