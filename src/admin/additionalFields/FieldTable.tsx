/*
 * Draws the table in which administrators tick categories and fields and open their editors. It
 * keeps no ticks itself: the parent passes `ticked`, the functions from `./ticks` work out the
 * next list from it, and `onTick` hands that list back. Each category gets a table body of its own
 * with its row first and its fields after it. The buttons in a row depend on the screens offered
 * to the administrator, and the parameters they pass are the ones that the editors read.
 */
import { sortBy } from 'es-toolkit';
import { useAppSelector } from '~/core/store/store';
import { selectTextLanguage, useTranslate } from '~/core/translation/translate';
import { type AdditionalFieldItem, nameIn } from '~/core/user/attributes';
import { Button } from '~/shell/ui/buttons/Button';
import { IconClickable } from '~/shell/ui/buttons/IconClickable';
import { classNames } from '~/shell/ui/display/classNames';
import { TickBox } from '~/shell/ui/inputs/TickBox';
import '~/shell/ui/table/Table.css';
import { useEditorRoute } from '~/shell/routes/useEditorRoute';
import { isScreenOffered } from '../rights';
import type { FieldCategory } from './additionalFields';
import './FieldTable.css';
import { FIELD_TYPES } from './fieldTypes';
import { categoryKey, fieldKey, isAllTicked, type Ticked, tickAll, tickCategory, tickField } from './ticks';

interface FieldTableProps {
  /**
   * shown in the order given; only the fields inside them are sorted here
   */
  categories: FieldCategory[];
  /**
   * keys of categories and fields together, made by `categoryKey` and `fieldKey`
   */
  ticked: Ticked;
  /**
   * receives the complete new list, not just the key that changed
   */
  onTick: (ticked: Ticked) => void;
}

/** A table of categories, each followed by its fields. */
export function FieldTable({ categories, ticked, onTick }: FieldTableProps) {
  const t = useTranslate();
  const language = useAppSelector(selectTextLanguage);
  // Fields with the same order are sorted by their name in the reader's language, so they move
  // when the language changes.
  const inOrder = (items: AdditionalFieldItem[]) =>
    sortBy(items, ['order', ({ attribute }) => nameIn(attribute, language)]);
  // One `tbody` for each category makes the category's `th` with `scope="rowgroup"` a heading for
  // its fields. The rows are keyed by the ID of the field's entry in the category, while ticks go
  // by the ID of the field itself.
  return (
    <div className="FieldTable Table__container">
      <table>
        <thead>
          <tr>
            <TickCell
              id="#"
              label={t('vyx.admin.Table.SelectAll')}
              isTicked={isAllTicked(ticked, categories)}
              onTick={() => onTick(tickAll(ticked, categories))}
            />
            <th>{t('vyx.admin.TreeviewAttributes.TableName')}</th>
            <th>{t('vyx.admin.TreeviewAttributes.TableOrder')}</th>
            <th>{t('vyx.admin.TreeviewAttributes.Status')}</th>
            <th>{t('vyx.admin.TreeviewAttributes.TableExternalCode')}</th>
            <th>{t('vyx.admin.AttributeForm.Type')}</th>
            <td />
          </tr>
        </thead>
        {categories.map((category) => (
          <tbody key={category.attributeGroupId}>
            <CategoryRow
              category={category}
              isTicked={ticked.includes(categoryKey(category))}
              onTick={() => onTick(tickCategory(ticked, category))}
            />
            {inOrder(category.items).map((item) => (
              <FieldRow
                key={item.attributeGroupItemId}
                {...{ item, category }}
                isTicked={ticked.includes(fieldKey(item.attribute.attributeId))}
                onTick={() => onTick(tickField(ticked, category, item.attribute.attributeId))}
              />
            ))}
          </tbody>
        ))}
      </table>
    </div>
  );
}

/**
 * Shared by the header and both kinds of row. `onTick` takes no argument, because the table has
 * already bound it to the row and the current ticks.
 */
interface Tickable {
  isTicked: boolean;
  onTick: () => void;
}

/**
 * Shows the ID beside the box. The header has no ID and passes `#`, which serves as the column's
 * heading.
 */
const TickCell = ({ id, label, isTicked, onTick }: Tickable & { id: number | string; label: string }) => (
  <td>
    <div className="FieldTable__tick">
      <TickBox label={label} checked={isTicked} onChange={onTick} />
      {id}
    </div>
  </td>
);

/**
 * Returns a translation key, not a text, so the result still has to go through `t`.
 */
const STATUS = (isActive: boolean) =>
  isActive ? 'vyx.admin.TreeviewAttributes.Active' : 'vyx.admin.TreeviewAttributes.Inactive';

interface RowProps extends Tickable {
  category: FieldCategory;
}

function CategoryRow({ category, isTicked, onTick }: RowProps) {
  const t = useTranslate();
  const openEditor = useEditorRoute();
  const mayAdd = useAppSelector((state) => isScreenOffered(state, 'attributes/add'));
  const mayEdit = useAppSelector((state) => isScreenOffered(state, 'attributesGroups/edit'));
  const { attributeGroupId, order, status, name: code } = category;
  // A category without a name for the reader is shown under its code, which also appears in a
  // column of its own.
  const name = nameIn(category, useAppSelector(selectTextLanguage)) ?? code;
  // The label of the tick box starts with the ID, which tells apart categories of the same name.
  // The empty cell stands in the type column, which applies only to fields. The button for a new
  // field passes the category as `id`, from which the field editor takes the category and the next
  // order.
  return (
    <tr className={classNames('TreeViewRow__WithBorder', !status && 'TreeviewAttribute_Inactive')}>
      <TickCell id={attributeGroupId} label={`${attributeGroupId} ${name}`} {...{ isTicked, onTick }} />
      <th scope="rowgroup">{name}</th>
      <td data-title={t('vyx.admin.TreeviewAttributes.TableOrder')}>{order}</td>
      <td data-title={t('vyx.admin.TreeviewAttributes.Status')}>{t(STATUS(status))}</td>
      <td data-title={t('vyx.admin.TreeviewAttributes.TableExternalCode')}>{code}</td>
      <td />
      <td>
        <div className="FieldTable__actions">
          {mayAdd && (
            <Button
              look="plain"
              size="tiny"
              clickHandler={() => openEditor('attributes/add', { id: attributeGroupId })}
            >
              {t('vyx.admin.TreeviewAttributes.AdditionalFields')}
            </Button>
          )}
          {mayEdit && (
            <IconClickable
              icon="pen"
              label={`${t('vyx.ui.edit')} ${name}`}
              onClick={() => openEditor('attributesGroups/edit', { attributeGroupId })}
            />
          )}
        </div>
      </td>
    </tr>
  );
}

function FieldRow({ item, category, isTicked, onTick }: RowProps & { item: AdditionalFieldItem }) {
  const t = useTranslate();
  const openEditor = useEditorRoute();
  const mayEdit = useAppSelector((state) => isScreenOffered(state, 'attributes/edit'));
  // `order` and `status` come from the field's entry in this category, while the name, code and
  // type come from the field itself.
  const { attribute, order, status } = item;
  const { attributeId, attributeType, name: code } = attribute;
  const { attributeGroupId } = category;
  const name = nameIn(attribute, useAppSelector(selectTextLanguage)) ?? code;
  // The pen is left out if both the field and its category are inactive; one active of the two is
  // enough. The editor gets the category as well as the field, because it reads the order and the
  // mandatory flag from the field's entry in that category.
  return (
    <tr className={classNames('TreeViewRow__WithMarginLeft', !status && 'TreeviewAttribute_Inactive')}>
      <TickCell id={attributeId} label={`${attributeId} ${name}`} {...{ isTicked, onTick }} />
      <td>{name}</td>
      <td data-title={t('vyx.admin.TreeviewAttributes.TableOrder')}>{order}</td>
      <td data-title={t('vyx.admin.TreeviewAttributes.Status')}>{t(STATUS(status))}</td>
      <td data-title={t('vyx.admin.TreeviewAttributes.TableExternalCode')}>{code}</td>
      <td data-title={t('vyx.admin.AttributeForm.Type')}>
        {t(FIELD_TYPES[attributeType.attributeTypeId] ?? '')}
      </td>
      <td>
        <div className="FieldTable__actions">
          {mayEdit && (status || category.status) && (
            <IconClickable
              icon="pen"
              label={`${t('vyx.ui.edit')} ${name}`}
              onClick={() => openEditor('attributes/edit', { attributeId, attributeGroupId })}
            />
          )}
        </div>
      </td>
    </tr>
  );
}
