import { type ChangeEvent, useState } from 'react';
import { useTranslate } from '~/core/translation/translate';
import { type EnteredField, isNumberField, ONE_CHOICE, SEVERAL_CHOICES } from '~/core/user/additionalValues';
import { Checkbox } from '../ui/Checkbox';
import { FieldFrame } from '../ui/FieldFrame';
import { InputMask } from '../ui/InputMask';
import { InputNumber } from '../ui/InputNumber';
import { InputText } from '../ui/InputText';
import { isLocalPhone, PHONE_MASK } from '../ui/masks';
import { typedNumber } from '../ui/numberFault';
import { Select } from '../ui/Select';
import { useField } from '../ui/useField';

interface AdditionalFieldInputProps {
  field: EnteredField;
  label: string;
  showsMissing?: boolean;
  onEnter: (value: string, option?: { id: number; isTicked: boolean }) => void;
}

/** A number from abroad stays as it is. */
function PhoneInput(props: Parameters<typeof InputText>[0]) {
  const [isLocal] = useState(() => isLocalPhone(String(props.value ?? '')));
  return isLocal ? (
    // The browser would cut off a pasted number before the mask sees it.
    <InputMask {...props} isNumeric mask={PHONE_MASK} {...{ maxLength: undefined }} />
  ) : (
    <InputText {...props} type="tel" />
  );
}

/** What each type of one line is entered with. */
const LINES: Record<number, typeof InputText> = {
  1: InputText,
  2: (props) => <InputNumber {...props} isWhole maxLength={undefined} />,
  3: (props) => <InputNumber {...props} maxLength={undefined} />,
  4: (props) => <InputText {...props} type="date" />,
  5: (props) => <InputText {...props} type="time" />,
  8: PhoneInput,
};

export function AdditionalFieldInput({ field, label, showsMissing, onEnter }: AdditionalFieldInputProps) {
  const t = useTranslate();
  const { item, options, value, isMissing } = field;
  const type = item.attribute.attributeType.attributeTypeId;
  const shared = {
    id: String(item.attributeGroupItemId),
    label,
    required: item.required,
    customClass: showsMissing && isMissing ? 'orvane-required-error' : undefined,
    meta: { touched: showsMissing && isMissing, error: t('vyx.admin.FormEngine.MessageAlertRequired') },
  };
  if (type === SEVERAL_CHOICES) return <SeveralChoices {...shared} field={field} onEnter={onEnter} />;

  const enter = ({ target }: ChangeEvent<{ value: string } & Element>) => onEnter(target.value);
  if (type === ONE_CHOICE) {
    const choices = options.map((option) => ({ value: option.attributeValueId, label: option.value }));
    return <Select {...shared} options={choices} value={value} onChange={enter} initClear />;
  }
  const Line = LINES[type] ?? InputText;
  const enterLine = ({ target }: ChangeEvent<HTMLInputElement>) =>
    onEnter(isNumberField(type) ? typedNumber(target) : target.value);
  return <Line {...shared} value={value} onChange={enterLine} maxLength={item.length ?? undefined} />;
}

type SeveralChoicesProps = Pick<AdditionalFieldInputProps, 'field' | 'onEnter'> &
  Parameters<typeof useField>[0];

function SeveralChoices({ field: { item, options, ticked }, onEnter, ...shared }: SeveralChoicesProps) {
  const frame = useField(shared);
  const sorted = options.toSorted((one, other) => one.value.localeCompare(other.value));
  return (
    <FieldFrame
      {...shared}
      field={frame}
      block="orvane-multiple"
      captionClass="orvane-multiple-title"
      isGroup
    >
      {/* biome-ignore lint/a11y/useSemanticElements: the frame has its caption */}
      <div role="group" aria-labelledby={frame.captionId} className="AttributeItem__options">
        {sorted.map(({ attributeValueId, value }) => (
          <Checkbox
            key={attributeValueId}
            id={`${item.attributeGroupItemId}_${attributeValueId}`}
            label={value}
            checked={ticked.includes(attributeValueId)}
            onChange={({ target }) => onEnter('', { id: attributeValueId, isTicked: target.checked })}
          />
        ))}
      </div>
    </FieldFrame>
  );
}
