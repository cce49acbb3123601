import { useTranslate } from '~/core/translation/translate';
import { nameIn, type UserAttributeValue } from '~/core/user/attributes';
import { AdditionalFields, type AdditionalFieldsProps } from '~/shell/additionalFields/AdditionalFields';
import { MessageAlert } from '~/shell/ui/display/MessageAlert';
import './UserFormAttributes.css';

export interface UserFormAttributesProps
  extends Pick<AdditionalFieldsProps, 'groups' | 'groupId' | 'language'> {
  value: UserAttributeValue[];
  onChange: (values: UserAttributeValue[]) => void;
  /** `error` is set when a required field was left empty */
  meta?: { error?: string };
}

/** Style classes by type of field. Types that are missing here are texts. */
const CLASSES: Partial<Record<number, string>> = {
  2: 'UserFormAttributes__attribute_Integer',
  4: 'UserFormAttributes__attribute_Date',
  6: 'UserFormAttributes__attribute_Select',
  7: 'UserFormAttributes__attribute_Checkbox',
};
const classOf = (typeId: number) => CLASSES[typeId] ?? 'UserFormAttributes__attribute_Text';

/** The company's additional fields about a person, as a single field of the form. */
export function UserFormAttributes({ value, onChange, meta, ...fields }: UserFormAttributesProps) {
  const t = useTranslate();
  return (
    <div className="UserFormAttributes">
      {meta?.error && <MessageAlert type="danger">{meta.error}</MessageAlert>}
      <AdditionalFields
        groups={fields.groups}
        groupId={fields.groupId}
        language={fields.language}
        values={value}
        onChange={onChange}
        classOf={classOf}
        prompt={t('vyx.admin.UserFormAttributes.Select')}
        choicesCaption="UserFormAttributes__attribute_Checkbox_title"
        boxOf={(option) => ({
          id: String(option.attributeValueId),
          label: nameIn(option, fields.language) ?? option.value,
        })}
        showsMissing={Boolean(meta?.error)}
      />
    </div>
  );
}
