import { enteredFields, withEntered } from '~/core/user/additionalValues';
import { type AdditionalFieldGroup, nameIn, type UserAttributeValue } from '~/core/user/attributes';
import { classNames } from '../ui/display/classNames';
import { AdditionalFieldInput, type ChoicesLook } from './AdditionalFieldInput';
import './AdditionalFields.css';

export interface AdditionalFieldsProps extends ChoicesLook {
  groups: AdditionalFieldGroup[];
  values: UserAttributeValue[];
  onChange: (values: UserAttributeValue[]) => void;
  /** the person's group; some choices are for certain groups only */
  groupId?: string | number;
  /** language of the captions, if the company has translated them */
  language: string;
  /** style class of a field's container, by the field's type */
  classOf?: (typeId: number) => string;
  /** marks required fields that are still empty */
  showsMissing?: boolean;
}

/** Fields that a company has added to the records of its people. */
export function AdditionalFields(props: AdditionalFieldsProps) {
  const { groups, values, onChange, groupId, language, classOf, showsMissing, ...look } = props;
  const fields = enteredFields(groups, values, groupId);
  const nameOf = (one: Pick<AdditionalFieldGroup, 'name' | 'languages'>) => nameIn(one, language) ?? one.name;

  return groups.map((group) => (
    <fieldset key={group.attributeGroupId} className="AttributeGroup">
      <legend className="AttributeGroupTitle">{nameOf(group)}</legend>
      {fields
        .filter(({ item }) => group.items.includes(item))
        .map((field) => (
          <div
            key={field.item.attributeGroupItemId}
            className={classNames(
              'AttributeItem',
              classOf?.(field.item.attribute.attributeType.attributeTypeId),
            )}
          >
            <AdditionalFieldInput
              {...look}
              field={field}
              label={nameOf(field.item.attribute)}
              showsMissing={showsMissing}
              onEnter={(value, option) => onChange(withEntered(values, field.item.attribute, value, option))}
            />
          </div>
        ))}
    </fieldset>
  ));
}
