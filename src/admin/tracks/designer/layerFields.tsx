import { getLayerAttr, setLayerAttr } from '~/admin/tracks/designer/layerList';
import { useTranslate } from '~/core/translation/translate';
import { Checkbox } from '~/shell/ui/inputs/Checkbox';
import { InputNumber } from '~/shell/ui/inputs/InputNumber';
import { InputText } from '~/shell/ui/inputs/InputText';
import { Select, type SelectOption } from '~/shell/ui/inputs/Select';
import { useDesign, useLayerChange } from './design';

/** Reads and changes an attribute of the selected layer by its path, such as "action.trackId". */
export function useAttribute(path: string) {
  const { selected } = useDesign();
  const change = useLayerChange(selected?.layerId ?? '');
  return {
    value: selected && getLayerAttr(selected, path),
    set: (value: unknown) => change((layer) => setLayerAttr(layer, path, value)),
  };
}

interface LayerFieldProps {
  path: string;
  /** translation key */
  label: string;
  help?: string;
  placeholder?: string;
  disabled?: boolean;
}

/** Translated props for the field of an attribute. */
function useLayerField({ path, label, help, placeholder, disabled }: LayerFieldProps) {
  const t = useTranslate();
  const { value, set } = useAttribute(path);
  const texts = { label: t(label), help: help && t(help), placeholder: placeholder && t(placeholder) };
  return { value, set, field: { id: path, disabled, ...texts } };
}

/** A field for a number, which is stored as the typed text. */
export function NumberOfLayer(props: LayerFieldProps) {
  const { value, set, field } = useLayerField(props);
  return (
    <InputNumber
      {...field}
      value={(value as string | number | undefined) ?? ''}
      onChange={({ target }) => set(target.value)}
    />
  );
}

export function TextOfLayer(props: LayerFieldProps) {
  const { value, set, field } = useLayerField(props);
  return <InputText {...field} value={String(value ?? '')} onChange={({ target }) => set(target.value)} />;
}

export function SwitchOfLayer(props: LayerFieldProps) {
  const { value, set, field } = useLayerField(props);
  return <Checkbox {...field} checked={value === true} onChange={({ target }) => set(target.checked)} />;
}

/** A field with a list of choices for an attribute of the layer. Labels of `options` are translation keys. */
export function ChoiceOfLayer({ options, ...props }: LayerFieldProps & { options: SelectOption[] }) {
  const t = useTranslate();
  const { value, set, field } = useLayerField(props);
  return (
    <Select
      {...field}
      value={String(value)}
      options={options.map((option) => ({ ...option, label: t(option.label) }))}
      onChange={({ target }) => set(target.value)}
    />
  );
}
