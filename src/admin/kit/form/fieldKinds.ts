import type { ChangeEvent, ComponentProps, ComponentType } from 'react';
import { dateFault } from '~/core/time/dateFault';
import { lazyScreen } from '~/shell/loading/lazyScreen';
import { Autocomplete } from '~/shell/ui/inputs/Autocomplete';
import { Checkbox } from '~/shell/ui/inputs/Checkbox';
import type { FileUploaderProps } from '~/shell/ui/inputs/FileUploader';
import { InputAddress } from '~/shell/ui/inputs/InputAddress';
import { InputColor } from '~/shell/ui/inputs/InputColor';
import { InputDateTime } from '~/shell/ui/inputs/InputDateTime';
import { InputMask } from '~/shell/ui/inputs/InputMask';
import { InputNumber } from '~/shell/ui/inputs/InputNumber';
import { InputPassword } from '~/shell/ui/inputs/InputPassword';
import { InputText } from '~/shell/ui/inputs/InputText';
import { numberFault, typedNumber } from '~/shell/ui/inputs/numberFault';
import { RadioGroup } from '~/shell/ui/inputs/RadioGroup';
import { Select } from '~/shell/ui/inputs/Select';
import { SelectDynamic } from '~/shell/ui/inputs/SelectDynamic';
import { TextArea } from '~/shell/ui/inputs/TextArea';
import { ToggleSwitch } from '~/shell/ui/inputs/ToggleSwitch';
import { RichText } from '~/shell/ui/richtext/RichText';
import { RecordMultiSelect } from '../choices/RecordMultiSelect';
import { RecordSelect } from '../choices/RecordSelect';
import { FileUploaderSimple } from '../fields/FileUploaderSimple';
import type { InputMediaLibraryProps } from '../fields/InputMediaLibrary';
import type { InputTextLanguageProps } from '../fields/InputTextLanguage';
import type { InputThumbProps } from '../fields/InputThumb';
import { TextLines } from '../fields/TextLines';
import type { UserFormAttributesProps } from '../fields/UserFormAttributes';
import { addressFault, emailFault, hoursFault, linesFault, markupFault, textFault } from './limits';

const AdditionalFields = lazyScreen<'UserFormAttributes', UserFormAttributesProps>(
  () => import('../fields/UserFormAttributes'),
  'UserFormAttributes',
);
const FileUploader = lazyScreen<'FileUploader', FileUploaderProps>(
  () => import('~/shell/ui/inputs/FileUploader'),
  'FileUploader',
);
const InputMediaLibrary = lazyScreen<'InputMediaLibrary', InputMediaLibraryProps>(
  () => import('../fields/InputMediaLibrary'),
  'InputMediaLibrary',
);
const InputTextLanguage = lazyScreen<'InputTextLanguage', InputTextLanguageProps>(
  () => import('../fields/InputTextLanguage'),
  'InputTextLanguage',
);
const InputThumb = lazyScreen<'InputThumb', InputThumbProps>(
  () => import('../fields/InputThumb'),
  'InputThumb',
);

interface BoundField {
  /** typed `never` so that it fits the `value` of every control */
  value: never;
  change: (value: unknown) => void;
  /** the value when the form was opened */
  startValue: unknown;
}

interface KindRules<Props> {
  /** the value of an untouched field; undefined by default */
  blank?: '' | false;
  /** the value of the entry for "none", which counts as empty */
  none?: number;
  /** returns the translation key of an error if the value breaks a limit among the control's props */
  faultOf?: (value: unknown, props: Props) => string | undefined;
}

/** A kind of field; `bind` maps the form's value and `change` to the control's props. */
const kind = <Props extends object>(
  control: ComponentType<Props>,
  bind: (field: BoundField, props: Props) => Partial<Props>,
  rules: KindRules<Props> = {},
) => ({ control, bind, rules });

const SWITCH = { blank: false } as const;
const TEXT = { blank: '', faultOf: textFault } as const;

type Typed = ChangeEvent<{ value: string } & Element>;

const bindText = ({ value, change }: BoundField) => ({
  value,
  onChange: ({ target }: Typed) => change(target.value),
});

/** Browsers return the chosen value as text, so the option's own value is looked up. */
const bindChoice = ({ value, change }: BoundField, options: { value: unknown }[]) => ({
  value,
  onChange: ({ target }: Typed) =>
    change(options.find((option) => String(option.value) === target.value)?.value ?? null),
});

/** A disabled switch shows "off", but the form keeps its value for when the switch is enabled again. */
const shownSwitch = (value: never, disabled: boolean | undefined) => (disabled ? false : (value ?? false));

/** Settings store numbers as text, so a value that began as text stays text. */
const numberOf = (entered: string, startValue: unknown) => {
  if (typeof startValue === 'string' || numberFault(entered, {})) return entered;
  return entered === '' ? null : Number(entered);
};

/**
 * Every kind of field. Controls that few forms need use `lazyScreen`, so that other forms do not load them.
 */
export const fieldKinds = {
  AdditionalFields: kind(AdditionalFields, ({ value, change }) => ({ value, onChange: change })),
  Autocomplete: kind(Autocomplete, ({ value, change }) => ({
    value: value ?? null,
    onSuggestionSelected: ({ id, label }) => change(id ?? label),
    onClear: () => change(null),
  })),
  Checkbox: kind(
    Checkbox,
    ({ value, change }, { disabled }) => ({
      checked: shownSwitch(value, disabled),
      onChange: ({ target }) => change(target.checked),
    }),
    SWITCH,
  ),
  FileUploader: kind(FileUploader, ({ value, change }) => ({ value, onUploadSuccess: change })),
  FileUploaderSimple: kind(FileUploaderSimple, ({ value, change }) => ({ file: value, onChange: change })),
  InputAddress: kind(InputAddress, bindText, { blank: '', faultOf: addressFault }),
  InputColor: kind(InputColor, ({ value, change }) => ({
    value,
    onChange: (_, color) => change(color.value),
  })),
  InputDateTime: kind(InputDateTime, ({ value, change }) => ({ value, onChange: change }), {
    faultOf: dateFault,
  }),
  // type="email" makes browsers trim spaces around the address.
  InputEmail: kind(InputText, (field) => ({ ...bindText(field), type: 'email' }), {
    blank: '',
    faultOf: emailFault,
  }),
  InputHours: kind(InputText, bindText, { blank: '', faultOf: hoursFault }),
  InputMask: kind(InputMask, bindText, { blank: '' }),
  InputMediaLibrary: kind(InputMediaLibrary, ({ value, change }) => ({ value, onChange: change })),
  InputNumber: kind(
    InputNumber,
    ({ value, change, startValue }) => ({
      value,
      onChange: ({ target }) => change(numberOf(typedNumber(target), startValue)),
    }),
    { faultOf: numberFault },
  ),
  InputPassword: kind(InputPassword, bindText, TEXT),
  InputText: kind(InputText, bindText, TEXT),
  InputTextLanguage: kind(InputTextLanguage, ({ value, change }) => ({
    value: value ?? { languages: [] },
    // The control returns only the texts, so keep the other properties of the stored value, such as its key.
    onChange: ({ target }) => change({ ...(value as object | undefined), ...target.value }),
  })),
  InputThumb: kind(InputThumb, ({ value, change }) => ({ value, onChange: (chosen) => change(chosen) })),
  RadioGroup: kind(RadioGroup, (field, { options }) => bindChoice(field, options)),
  RecordMultiSelect: kind(RecordMultiSelect, ({ value, change }) => ({ value, onChange: change })),
  RecordSelect: kind(RecordSelect, ({ value, change }) => ({ value, onChange: change }), { none: 0 }),
  RichText: kind(
    RichText,
    // Without `ignoreInitializeValueRule`, the field would not show a text that another administrator has
    // saved meanwhile.
    ({ value, change }) => ({ value, onBlur: change, ignoreInitializeValueRule: true }),
    {
      blank: '',
      faultOf: markupFault,
    },
  ),
  Select: kind(Select, (field, { options }) => bindChoice(field, options)),
  SelectDynamic: kind(SelectDynamic, (field, { options }) => bindChoice(field, options), { none: 0 }),
  TextArea: kind(TextArea, bindText, TEXT),
  TextLines: kind(TextLines, ({ value, change }) => ({ value, onChange: change }), { faultOf: linesFault }),
  ToggleSwitch: kind(
    ToggleSwitch,
    ({ value, change }, { disabled }) => ({
      checked: shownSwitch(value, disabled),
      onChange: change,
    }),
    SWITCH,
  ),
};

export type FieldKind = keyof typeof fieldKinds;

export type PropsOfKind<Kind extends FieldKind> = ComponentProps<(typeof fieldKinds)[Kind]['control']>;
