import { type ChangeEvent, useState } from 'react';
import { useTranslate } from '~/core/translation/translate';
import { type EnteredField, isNumberField, ONE_CHOICE, SEVERAL_CHOICES } from '~/core/user/additionalValues';
import type { AdditionalFieldItem, AttributeOption } from '~/core/user/attributes';
import { Checkbox } from '../ui/inputs/Checkbox';
import { FieldFrame } from '../ui/inputs/FieldFrame';
import { InputDate } from '../ui/inputs/InputDate';
import { InputMask } from '../ui/inputs/InputMask';
import { InputNumber } from '../ui/inputs/InputNumber';
import { InputText } from '../ui/inputs/InputText';
import { isLocalPhone, PHONE_MASK } from '../ui/inputs/masks';
import { typedNumber } from '../ui/inputs/numberFault';
import { Select } from '../ui/inputs/Select';
import { useField } from '../ui/inputs/useField';

/** Texts and style classes of fields with options, which differ between screens. */
export interface ChoicesLook {
  /** text of the select box while nothing is chosen */
  prompt?: string;
  /** style class of the caption above a group of checkboxes */
  choicesCaption?: string;
  /** id and label of an option's checkbox */
  boxOf?: (option: AttributeOption, item: AdditionalFieldItem) => { id: string; label: string };
}

interface AdditionalFieldInputProps extends ChoicesLook {
  field: EnteredField;
  label: string;
  showsMissing?: boolean;
  onEnter: (value: string, option?: { id: number; isTicked: boolean }) => void;
}

/** Foreign phone numbers are shown without a mask. */
function PhoneInput(props: Parameters<typeof InputText>[0]) {
  const [isLocal] = useState(() => isLocalPhone(String(props.value ?? '')));
  return isLocal ? (
    // With a `maxLength`, the browser would cut off pasted numbers before the mask has formatted them.
    <InputMask {...props} isNumeric mask={PHONE_MASK} {...{ maxLength: undefined }} />
  ) : (
    <InputText {...props} type="tel" />
  );
}

/** Kinds of date inputs by the id of the field's type. */
const DATES: Record<number, 'date' | 'time'> = { 4: 'date', 5: 'time' };

/** Inputs for texts, numbers and phone numbers, by the id of the field's type. */
const LINES: Record<number, typeof InputText> = {
  1: InputText,
  2: (props) => <InputNumber {...props} isWhole maxLength={undefined} />,
  3: (props) => <InputNumber {...props} maxLength={undefined} />,
  8: PhoneInput,
};

export function AdditionalFieldInput(props: AdditionalFieldInputProps) {
  const { field, label, showsMissing, onEnter, prompt = '', choicesCaption, boxOf } = props;
  const t = useTranslate();
  const { item, options, value, isMissing } = field;
  const type = item.attribute.attributeType.attributeTypeId;
  const shared = {
    id: String(item.attributeGroupItemId),
    label,
    required: item.required,
    // Companies' style sheets can highlight missing fields by this class, also before the form is submitted.
    customClass: isMissing ? 'orvane-required-error' : undefined,
    meta: { touched: showsMissing && isMissing, error: t('vyx.admin.FormEngine.MessageAlertRequired') },
  };
  if (type === SEVERAL_CHOICES)
    return <SeveralChoices {...shared} {...{ field, onEnter, choicesCaption, boxOf }} />;

  const enter = ({ target }: ChangeEvent<{ value: string } & Element>) => onEnter(target.value);
  if (type === ONE_CHOICE) {
    const choices = options.map((option) => ({ value: option.attributeValueId, label: option.value }));
    return (
      <Select
        {...shared}
        options={[{ value: '', label: prompt }, ...choices]}
        value={value}
        onChange={enter}
      />
    );
  }
  const date = DATES[type];
  if (date) return <InputDate {...shared} type={date} value={value} onChange={(typed) => onEnter(typed)} />;
  const Line = LINES[type] ?? InputText;
  const enterLine = ({ target }: ChangeEvent<HTMLInputElement>) =>
    onEnter(isNumberField(type) ? typedNumber(target) : target.value);
  return <Line {...shared} value={value} onChange={enterLine} maxLength={item.length ?? undefined} />;
}

type SeveralChoicesProps = Pick<AdditionalFieldInputProps, 'field' | 'onEnter' | 'choicesCaption' | 'boxOf'> &
  Parameters<typeof useField>[0];

const ownBox = (
  { attributeValueId, value }: AttributeOption,
  { attributeGroupItemId }: AdditionalFieldItem,
) => ({
  id: `${attributeGroupItemId}_${attributeValueId}`,
  label: value,
});

function SeveralChoices(props: SeveralChoicesProps) {
  const { field, onEnter, choicesCaption = 'orvane-multiple-title', boxOf = ownBox, ...shared } = props;
  const { item, options, ticked } = field;
  const frame = useField(shared);
  const boxes = options.map((option) => ({ ...boxOf(option, item), value: option.attributeValueId }));
  boxes.sort((one, other) => one.label.localeCompare(other.label));
  return (
    <FieldFrame {...shared} field={frame} block="orvane-multiple" captionClass={choicesCaption} isGroup>
      {/* biome-ignore lint/a11y/useSemanticElements: the frame has its caption */}
      <div role="group" aria-labelledby={frame.captionId} className="AttributeItem__options">
        {boxes.map(({ value, ...box }) => (
          <Checkbox
            key={value}
            {...box}
            checked={ticked.includes(value)}
            onChange={({ target }) => onEnter('', { id: value, isTicked: target.checked })}
          />
        ))}
      </div>
    </FieldFrame>
  );
}
