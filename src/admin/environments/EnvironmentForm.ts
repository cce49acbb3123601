/*
 * Defines the classic editor of an environment, with eight tabs, by handing recordEditor the
 * functions for reading, showing and saving. The elements on offer depend on whether
 * competition__inEditor has a result in the store. On saving, the form's values are cleaned and
 * then split: send builds the record itself, and also handles everything kept beside it.
 */
import type { UseFormReturn } from 'react-hook-form';
import { selectResult, selectResults } from '~/core/store/entities';
import { type StoreState, useAppSelector } from '~/core/store/store';
import { recordEditor } from '../kit/editors/recordEditor';
import { MaterialsOfEnvironment } from '../materials/MaterialList';
import { loadEditedMaterials } from '../materials/materials';
import { RoundsOfEnvironment } from '../rounds/RoundList';
import { trackList } from '../tracks/trackListScreen';
import { advancedElements } from './classic/advanced';
import { appearanceElements } from './classic/appearance';
import { settingElementsOf } from './classic/settings';
import type { ClassicElement } from './classic/tabs';
import { sanitizeClassicCompetition } from './cleaning';
import type { EnvironmentValues } from './environments';
import { FirstGroupsTab } from './groups/GroupsTab';
import { classicContents, classicEnvironment } from './newEnvironment';
import {
  environmentRow,
  lossByGroups,
  needsOfEnvironment,
  ofStored,
  partsOfEnvironment,
  readEnvironment,
  recordOf,
  saveBesideRecord,
  useEnvironmentTabs,
} from './record';

/**
 * The redirect leads back to this classic editor, while the V2 editor has a track list of its own
 * with V2 commands.
 */
const TrackList = trackList({
  command: 'track/all',
  add: 'track/add',
  edit: 'track/edit',
  redirect: 'competition/edit',
});

/**
 * These tabs hold whole list components instead of form fields, so they have no name under which
 * the form could keep a value.
 */
const lists: ClassicElement[] = [
  { tab: 'groups', component: FirstGroupsTab },
  { tab: 'tracks', component: TrackList },
  { tab: 'modules', component: RoundsOfEnvironment },
  { tab: 'materials', component: MaterialsOfEnvironment },
];

/** A new environment shows only its name and its rankings. All other fields appear after the first save. */
const elements = (state: StoreState): ClassicElement[] =>
  selectResult(state, 'competition__inEditor')
    ? [...advancedElements, ...lists, ...settingElementsOf(state), ...appearanceElements]
    : advancedElements;

/**
 * Extends the shared tab details with those of the materials tab. Three materials give a count of
 * 3 and no alert, and none gives a count of 0 with an alert.
 */
function useClassicTabs(form: UseFormReturn<EnvironmentValues>) {
  const count = useAppSelector((state) => selectResults(state, 'complementaryMaterials__inEditor').length);
  return { ...useEnvironmentTabs(form), materials: { count, alert: count === 0 } };
}

/**
 * environmentRow is spread first, so a property written below it wins over one of the same name.
 */
export default recordEditor({
  ...environmentRow,
  form: 'editorCompetitionForm',
  block: 'CompetitionForm',
  parts: partsOfEnvironment,
  needs: [...needsOfEnvironment, ofStored('complementaryMaterials__inEditor', loadEditedMaterials)],
  read: readEnvironment,
  start: classicEnvironment,
  elements,
  tabs: {
    basic: { label: 'vyx.admin.CompetitionForm.TabBasic' },
    advanced: { label: 'vyx.admin.CompetitionForm.TabAdvanced' },
    groups: { label: 'vyx.admin.CompetitionForm.TabGroup' },
    tracks: { label: 'vyx.admin.CompetitionForm.TabTracks' },
    modules: { label: 'vyx.admin.CompetitionForm.TabMissions' },
    materials: { label: 'vyx.admin.CompetitionForm.TabComplementaryMaterial' },
    settings: { label: 'vyx.admin.CompetitionForm.TabSettings' },
    appearance: { label: 'vyx.admin.CompetitionForm.TabAppearance' },
  },
  useTabs: useClassicTabs,
  losses: lossByGroups,
  // The values are cleaned here and again in the also step for a stored environment. Both must use
  // the same function, or the record and its settings could be saved from different values.
  send: (values: EnvironmentValues, context) =>
    recordOf(sanitizeClassicCompetition(values, context.state), context),
  // A new environment gets its first contents, while a stored one has the parts beside its record
  // saved.
  also: (values, context) =>
    context.isNew
      ? classicContents(values, context)
      : saveBesideRecord(sanitizeClassicCompetition(values, context.state), context),
  opens: 'competition/edit',
});
