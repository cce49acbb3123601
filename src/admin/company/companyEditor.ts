import { pick } from 'es-toolkit';
import type { FieldValues } from 'react-hook-form';
import { selectInstanceSettingsFormValues } from '~/core/settings';
import { selectEntity, selectResults } from '~/core/store/entities';
import type { AppThunk, StoreState } from '~/core/store/store';
import type { EditorCommand } from '~/data/editorCommands';
import { recordEditor } from '../kit/editors/recordEditor';
import type { SaveContext } from '../kit/editors/saveRecordOf';
import type { PartLoad } from '../kit/editors/useRecordLoads';
import type { FormTab } from '../kit/form/elements';
import { isSame } from '../kit/form/isSame';
import { saveAll } from '../kit/saveAll';
import { loadEditedSettings } from '../settings/editedSettings';
import { saveSettings } from '../settings/saveSettings';
import { changedSettings } from '../settings/settingChanges';
import { arrange, type CompanyTab, type PlacedElement } from './placed';
import { elementsOfSetting, type Generation } from './settingElements';
import { missingApprovers, settle } from './settle';

/**
 * Data in a settings editor that the service stores apart from the settings, such as the company's languages.
 * `save` runs only if a value from `read` has changed.
 */
export interface CompanyPart extends PartLoad {
  read: (state: StoreState) => FieldValues;
  /** must show no notice, because the editor shows one for all requests together */
  save(values: FieldValues, context: SaveContext): AppThunk<Promise<unknown>>;
}

interface CompanyEditor {
  command: EditorCommand;
  /** style class of the whole screen */
  block: string;
  generation: Generation;
  /** in the order shown */
  tabs: Partial<Record<CompanyTab, FormTab>>;
  parts: CompanyPart[];
  /** elements that aren't settings, such as pictures, each with its position among the settings */
  elements: PlacedElement[];
  /** switches off settings that depend on others */
  follow?: (values: FieldValues) => FieldValues;
  check?: (values: FieldValues, context: SaveContext) => string | undefined;
}

/** An editor for the company's settings and related data. It stays open after a save. */
export function companyEditor({ command, generation, parts, follow, ...own }: CompanyEditor) {
  const tabs = Object.keys(own.tabs) as CompanyTab[];
  const read = (state: StoreState): FieldValues =>
    Object.assign({}, selectInstanceSettingsFormValues(state), ...parts.map((part) => part.read(state)));

  /** The requests for a save, only for values that have changed. */
  function savesOf(values: FieldValues, context: SaveContext) {
    const stored = selectInstanceSettingsFormValues(context.state);
    // If nobody has changed anything, save nothing, though `settle` would correct some of the stored
    // settings.
    const isTouched = context.tried !== undefined || !isSame(values, read(context.state));
    const settled = isTouched ? settle(follow?.(values) ?? values, stored) : values;
    const settings = changedSettings(stored, settled);
    const changed = parts.filter(({ read }) => {
      const before = read(context.state);
      return !isSame(before, pick(values, Object.keys(before)));
    });
    return [
      ...(settings.length > 0 ? [saveSettings(settings)] : []),
      ...changed.map((part) => part.save(values, context)),
    ];
  }

  return recordEditor<'instanceSettings__inEditor', FieldValues, CompanyTab>({
    form: 'editorInstanceForm',
    block: own.block,
    entity: 'instanceSettings__inEditor',
    load: loadEditedSettings,
    find: (state) => selectEntity(state, 'instanceSettings__inEditor'),
    path: 'infos/settings',
    parts,
    read: (_, state) => read(state),
    start: {},
    tabs: own.tabs as Record<CompanyTab, FormTab>,
    elements(state) {
      const settings = selectResults(state, 'instanceSettings__inEditor');
      const isStored = (id: string) => settings.some(({ settingId }) => settingId === id);
      const shown = settings.flatMap((setting) => elementsOfSetting(setting, generation, isStored));
      return arrange([...shown, ...own.elements], tabs);
    },
    check: (values, context) =>
      missingApprovers(values, selectInstanceSettingsFormValues(context.state)) ??
      own.check?.(values, context),
    store: (_, values, context) => saveAll(savesOf(values, context)),
    opens: command,
    reload: ['userRelated'],
  });
}
