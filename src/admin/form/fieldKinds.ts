import type { ChangeEvent, ComponentProps, ComponentType } from 'react';
import { lazyScreen } from '~/shell/lazyScreen';
import { AnimatedMultiSelect } from '~/shell/ui/AnimatedMultiSelect';
import { Autocomplete } from '~/shell/ui/Autocomplete';
import { Checkbox } from '~/shell/ui/Checkbox';
import type { FileUploaderProps } from '~/shell/ui/FileUploader';
import { InputAddress } from '~/shell/ui/InputAddress';
import { InputColor } from '~/shell/ui/InputColor';
import { InputDateTime } from '~/shell/ui/InputDateTime';
import { InputMask } from '~/shell/ui/InputMask';
import { InputNumber } from '~/shell/ui/InputNumber';
import { InputPassword } from '~/shell/ui/InputPassword';
import { InputText } from '~/shell/ui/InputText';
import { numberFault, typedNumber } from '~/shell/ui/numberFault';
import { RadioGroup } from '~/shell/ui/RadioGroup';
import { RichText } from '~/shell/ui/richtext/RichText';
import { Select } from '~/shell/ui/Select';
import { SelectDynamic } from '~/shell/ui/SelectDynamic';
import { TextArea } from '~/shell/ui/TextArea';
import { ToggleSwitch } from '~/shell/ui/ToggleSwitch';
import { RecordSelect } from '../choices/RecordSelect';
import { FileUploaderSimple } from '../files/FileUploaderSimple';
import type { InputMediaLibraryProps } from '../files/InputMediaLibrary';
import type { InputThumbProps } from '../files/InputThumb';
import type { UserFormAttributesProps } from '../people/editor/UserFormAttributes';
import type { InputTextLanguageProps } from '../store/InputTextLanguage';
import { addressFault, emailFault, hoursFault, linesFault, markupFault, textFault } from './limits';
import { TextLines } from './TextLines';

const AdditionalFields = lazyScreen<'UserFormAttributes', UserFormAttributesProps>(
  () => import('../people/editor/UserFormAttributes'),
  'UserFormAttributes',
);
const FileUploader = lazyScreen<'FileUploader', FileUploaderProps>(
  () => import('~/shell/ui/FileUploader'),
  'FileUploader',
);
const InputMediaLibrary = lazyScreen<'InputMediaLibrary', InputMediaLibraryProps>(
  () => import('../files/InputMediaLibrary'),
  'InputMediaLibrary',
);
const InputTextLanguage = lazyScreen<'InputTextLanguage', InputTextLanguageProps>(
  () => import('../store/InputTextLanguage'),
  'InputTextLanguage',
);
const InputThumb = lazyScreen<'InputThumb', InputThumbProps>(
  () => import('../files/InputThumb'),
  'InputThumb',
);

/** A field of the form, as a kind binds its control to it. */
interface BoundField {
  /** of the type that the control takes */
  value: never;
  change: (value: unknown) => void;
  /** what the form opened with */
  startValue: unknown;
}

interface KindRules<Props> {
  /** the value of an untouched field; undefined without it */
  blank?: '' | false;
  /** the value of an entry that stands for none */
  none?: number;
  /** key of what is wrong with a value by the limits among the control's inputs */
  faultOf?: (value: unknown, props: Props) => string | undefined;
}

/** `bind` gives the control its value, and says how a change becomes the form's. */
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

/** Browsers hand back a text, whatever the option's own value is. */
const bindChoice = ({ value, change }: BoundField, options: { value: unknown }[]) => ({
  value,
  onChange: ({ target }: Typed) =>
    change(options.find((option) => String(option.value) === target.value)?.value ?? null),
});

/** What cannot be switched on is off; the form keeps the choice for when it can. */
const shownSwitch = (value: never, disabled: boolean | undefined) => (disabled ? false : (value ?? false));

/** Settings keep their numbers as text, and get them back so. */
const numberOf = (entered: string, startValue: unknown) => {
  if (typeof startValue === 'string' || numberFault(entered, {})) return entered;
  return entered === '' ? null : Number(entered);
};

/**
 * Every kind of field. A new one is a row here; a control that few forms have comes by `lazyScreen`, so that the others
 * do not load it.
 */
export const fieldKinds = {
  AdditionalFields: kind(AdditionalFields, ({ value, change }) => ({ value, onChange: change })),
  AnimatedMultiSelect: kind(AnimatedMultiSelect, ({ value, change }, { options }) => ({
    value: options.filter((option) => ((value ?? []) as unknown[]).includes(option.value)),
    changeHandler: (chosen) => change(chosen.map((option) => option.value)),
  })),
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
  InputDateTime: kind(InputDateTime, ({ value, change }) => ({ value, onChange: change })),
  // Browsers leave out blanks around an address.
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
    // Texts are known by a key of their own.
    onChange: ({ target }) => change({ ...(value as object | undefined), ...target.value }),
  })),
  InputThumb: kind(InputThumb, ({ value, change }) => ({ value, onChange: (chosen) => change(chosen) })),
  RadioGroup: kind(RadioGroup, (field, { options }) => bindChoice(field, options)),
  RecordSelect: kind(RecordSelect, ({ value, change }) => ({ value, onChange: change }), { none: 0 }),
  RichText: kind(
    RichText,
    // A save may take over another administrator's text.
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

/** The inputs of a kind's control. */
export type PropsOfKind<Kind extends FieldKind> = ComponentProps<(typeof fieldKinds)[Kind]['control']>;
