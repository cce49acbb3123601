import type { UserAttributeValue } from '~/core/user/attributes';
import { AdditionalFields, type AdditionalFieldsProps } from '~/shell/additionalFields/AdditionalFields';
import { MessageAlert } from '~/shell/ui/MessageAlert';
import './UserFormAttributes.css';

export interface UserFormAttributesProps
  extends Pick<AdditionalFieldsProps, 'groups' | 'groupId' | 'language'> {
  value: UserAttributeValue[];
  onChange: (values: UserAttributeValue[]) => void;
  /** with an error once something required is found missing */
  meta?: { error?: string };
}

/** What the company wants to know of its people beside their record, as one field of a form. */
export function UserFormAttributes({ value, onChange, meta, ...fields }: UserFormAttributesProps) {
  return (
    <div className="UserFormAttributes">
      {meta?.error && <MessageAlert type="danger">{meta.error}</MessageAlert>}
      <AdditionalFields
        groups={fields.groups}
        groupId={fields.groupId}
        language={fields.language}
        values={value}
        onChange={onChange}
        showsMissing={Boolean(meta?.error)}
      />
    </div>
  );
}
