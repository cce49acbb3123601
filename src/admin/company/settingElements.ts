import { type FieldValues, type UseFormReturn, useWatch } from 'react-hook-form';
import { type InstanceSetting, selectInstanceSettingsFormValues } from '~/core/settings';
import type { StoreState } from '~/core/store/store';
import { type InstanceSettingDescriptor, instanceSettingsDescriptors } from '~/data/instanceSettings';
import type { InstanceSettingId } from '~/data/settingIds';
import { classNames } from '~/shell/ui/display/classNames';
import { SMALL_SWITCH } from '../kit/form/elements';
import { requiredValidator } from '../kit/form/requiredValidator';
import { isSettingChanged } from '../settings/settingChanges';
import type { CompanyElement, CompanyTab, Place, PlacedElement } from './placed';

/**
 * How a settings editor shows a setting. Each company uses either the classic editor or V2.
 */
export interface Generation {
  textsOf: (descriptor: InstanceSettingDescriptor) => Pick<InstanceSettingDescriptor, 'label' | 'help'>;
  /**
   * returns the tab and position that the service has chosen for a setting; without them, the setting is not
   * shown
   */
  placeOf: (setting: InstanceSetting) => Place | undefined;
  isShown: (descriptor: InstanceSettingDescriptor) => boolean;
  toggle: { type: 'Checkbox' } | typeof SMALL_SWITCH;
  /** false for settings that show only their value */
  hasSwitch: (descriptor: InstanceSettingDescriptor) => boolean;
  /** returns the settings without which this one has no effect */
  needsOf: (descriptor: InstanceSettingDescriptor) => InstanceSettingId[];
  /** true hides settings that have no effect, false disables them */
  hides: boolean;
  sizeOf: (descriptor: InstanceSettingDescriptor) => number | undefined;
  classOf: (descriptor: InstanceSettingDescriptor) => string;
  /** style class of a setting's switch if a field for the setting's value comes after the switch */
  classBefore: string;
}

const TABS: Record<number, CompanyTab> = { 1: 'general', 2: 'appearance', 3: 'security' };

export const CLASSIC: Generation = {
  textsOf: ({ label, help }) => ({ label, help }),
  placeOf: ({ group, groupOrder, order }) =>
    group ? { tab: 'general', group, at: [groupOrder, order] } : undefined,
  isShown: ({ label, showInEditor }) => label !== undefined && showInEditor,
  toggle: { type: 'Checkbox' },
  hasSwitch: () => true,
  needsOf: ({ conditionToDisable = [] }) => conditionToDisable,
  hides: false,
  sizeOf: () => undefined,
  classOf: () => '',
  classBefore: 'InstanceForm__checkbox-then-input',
};

export const V2: Generation = {
  textsOf: ({ label, labelConfig = label, help, helpConfig = help }) => ({
    label: labelConfig,
    help: helpConfig,
  }),
  placeOf({ tabConfig = 0, groupConfig, orderGroupConfig, groupOrder, orderConfig, order }) {
    const tab = TABS[tabConfig];
    if (!tab || !groupConfig) return;
    return { tab, group: groupConfig, at: [orderGroupConfig ?? groupOrder, orderConfig ?? order] };
  },
  isShown: ({ showInEditor, showInEditorConfig }) => showInEditor && showInEditorConfig !== false,
  toggle: SMALL_SWITCH,
  hasSwitch: ({ showInput }) => showInput !== false,
  needsOf: ({ conditionToDisable = [], conditionToDisableConfig = [] }) => [
    ...new Set([...conditionToDisable, ...conditionToDisableConfig]),
  ],
  hides: true,
  sizeOf: ({ gridSize }) => gridSize,
  classOf: ({ customClass, showInput }) =>
    classNames(
      showInput === false ? 'InstanceFormV2__Hidden_Toggle_Switch' : 'InstanceFormV2__toggleSwitch',
      customClass,
    ),
  classBefore: 'InstanceFormV2__toggleSwitch-then-input',
};

const switchOf = (id: string) => `${id}__enabled`;

/** Hides or disables an element while a setting that it needs is off. */
function dependingOn(needed: string[], { hides }: Generation): Partial<CompanyElement> {
  if (needed.length === 0) return {};
  if (hides) return { prerequisites: needed.map((field) => ({ field, value: true })) };
  // biome-ignore lint/correctness/noComponentHookFactories: each row of a form is made once
  const useProps = () => ({ disabled: useWatch({ name: needed }).some((isOn) => isOn !== true) });
  return { useProps } as Partial<CompanyElement>;
}

function switchElement(id: string, descriptor: InstanceSettingDescriptor, generation: Generation) {
  const name = switchOf(id);
  const { classBefore, hides, toggle } = generation;
  const customClass = generation.classOf(descriptor);
  if (!descriptor.canEditValue) return { ...toggle, name, customClass };
  if (!hides) return { ...toggle, name, customClass: classBefore };
  const before = classNames(classBefore, descriptor.customClass);
  // biome-ignore lint/correctness/noComponentHookFactories: each row of a form is made once
  const useProps = () => ({ customClass: useWatch({ name }) === true ? before : customClass });
  return { ...toggle, name, useProps };
}

const isNoSize = (value: unknown) => Number(value) < 1;

/**
 * Returns the error for values that would make an active setting useless or harmful: with a file size of 0,
 * for example, nobody could upload files.
 */
const FAULTS: Partial<Record<string, (value: unknown) => string | undefined>> = {
  enable_auto_register_on_login_page: (value) =>
    requiredValidator(value) && 'vyx.admin.FormEngine.NoWebAddress',
  maximum_file_size: (value) => (isNoSize(value) ? 'vyx.admin.InstanceForm.MsgErrorFileSize' : undefined),
  maximum_file_size_image: (value) =>
    isNoSize(value) ? 'vyx.admin.InstanceForm.MsgErrorFileSizeImage' : undefined,
  max_login_tries: requiredValidator,
  days_to_expired_passsword: requiredValidator,
  default_password: requiredValidator,
};

/** Checks an active setting that people have changed. A stored fault must not block other changes. */
function faultOf(id: string, values: FieldValues, state: StoreState) {
  const stored = selectInstanceSettingsFormValues(state);
  if (!values[switchOf(id)] || !isSettingChanged(id, values, stored)) return;
  return FAULTS[id]?.(values[`${id}__value`]);
}

/**
 * The field for a setting's value. If the setting has no switch of its own, entering a value switches it on.
 */
function valueElement(id: string, descriptor: InstanceSettingDescriptor, generation: Generation) {
  const { type, options, min, placeholder } = descriptor;
  const hasSwitch = generation.hasSwitch(descriptor);
  return {
    type: type ?? (options ? 'Select' : 'InputText'),
    name: `${id}__value`,
    customClass: generation.classOf(descriptor),
    gridSize: generation.sizeOf(descriptor),
    min,
    placeholder,
    ...(options && { options }),
    // The switch above shows the label already, so the label of this field is only for screen readers.
    ...(hasSwitch && { help: undefined, isCaptionHidden: true }),
    ...(!hasSwitch && {
      onChange: (value: unknown, form: UseFormReturn) => form.setValue(switchOf(id), Boolean(value)),
    }),
    check: (values: FieldValues, state: StoreState) => faultOf(id, values, state),
  };
}

/**
 * The switch of a setting, and the field for its value. Settings without an entry in
 * `instanceSettingsDescriptors`, or without a position from the service, are not shown and stay unchanged.
 */
export function elementsOfSetting(
  setting: InstanceSetting,
  generation: Generation,
  isStored: (id: string) => boolean,
): PlacedElement[] {
  const id = setting.settingId;
  const descriptor = (instanceSettingsDescriptors as Partial<Record<string, InstanceSettingDescriptor>>)[id];
  const place = generation.placeOf(setting);
  if (!descriptor || !place || !generation.isShown(descriptor)) return [];

  const { tab, ...at } = place;
  const needed = generation.needsOf(descriptor).filter(isStored).map(switchOf);
  const { label, help } = generation.textsOf(descriptor);
  const own = {
    tab,
    label,
    help: setting.help || help,
    helperTitle: descriptor.helperTitle,
  };
  const elements: object[] = [];
  if (generation.hasSwitch(descriptor)) {
    const toggle = switchElement(id, descriptor, generation);
    elements.push({ ...own, ...toggle, ...dependingOn(needed, generation) });
  }
  if (descriptor.canEditValue) {
    const value = valueElement(id, descriptor, generation);
    const behind = generation.hasSwitch(descriptor) ? [...needed, switchOf(id)] : needed;
    elements.push({ ...own, ...value, ...dependingOn(behind, generation) });
  }
  return elements.map((element) => ({ ...at, element: element as CompanyElement }));
}
