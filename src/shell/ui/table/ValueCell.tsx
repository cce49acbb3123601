import { isValidElement, type MouseEvent, type ReactNode } from 'react';
import { useFormatDate } from '~/core/translation/dates';
import { useFormatNumber } from '~/core/translation/numbers';
import { Placeholder } from '~/core/translation/Placeholder';
import { classNames } from '../display/classNames';
import { Icon } from '../display/Icon';
import { NamedPart, OfPart } from '../display/PartName';
import { isOff, resolveRule } from './cellRules';
import { columnOf } from './columnKeys';
import { valueAt } from './listRows';
import type { RowExtras, TableProps } from './types';

interface ValueCellProps<Row extends object> {
  table: TableProps<Row>;
  row: Row;
  columnKey: string;
  /** name of the row, for the accessible names of its actions */
  name: string;
}

/** Shows a value, or a button if the column defines an action. */
export function ValueCell<Row extends object>({ table, row, columnKey, name }: ValueCellProps<Row>) {
  const column = columnOf(table.columns, columnKey) ?? {};
  const formatDate = useFormatDate();
  const formatNumber = useFormatNumber();
  const value = valueAt(row, columnKey);
  const { helpInRow, onAddBtn }: RowExtras = row;

  const isFieldOff = (rule: typeof column.iconType) => {
    const field = resolveRule(rule, value);
    return field !== undefined && isOff(valueAt(row, field));
  };
  const isDisabled = isFieldOff(column.disableDependence);
  const icon = resolveRule(column.iconType, value);
  const customClass = resolveRule(column.customClass, value);
  const tooltip = resolveRule(isDisabled ? column.tooltipOff : column.tooltipOn, value);
  // Accessible name and tooltip of an icon: the action and the row's name.
  const purpose = icon && `${tooltip ?? textOf(column.label) ?? icon} ${name}`;
  const isHidden = isFieldOff(column.visibilityDependence);
  const isAction = !isHidden && Boolean(icon || resolveRule(column.enableAction, value));

  const act = (event: MouseEvent) => {
    event.stopPropagation();
    // After the first click of a double click, another row may be in this place.
    if (isDisabled || event.detail > 1) return;
    const action = icon === 'trash-alt' ? table.deletePermanentlyAction : table.genericAction;
    (action ?? table.onAddChild)?.(event, row, columnKey);
  };

  const hasValue = value !== undefined && value !== null && value !== '';
  const addButton = hasValue && onAddBtn && (
    <button type="button" className={onAddBtn.className} onClick={onAddBtn.onClick}>
      {onAddBtn.label}
      <OfPart />
    </button>
  );
  const shown =
    column.date && typeof value === 'string'
      ? formatDate(value, column.date === 'day' ? 'day' : undefined)
      : shownValue(value, formatNumber);
  const isText = ['string', 'number'].includes(typeof value);

  return (
    <div className={classNames('TableRow__value', onAddBtn && 'row__OnAddBtn')}>
      {helpInRow?.colKey === columnKey && (
        // biome-ignore lint/a11y: a press on the help doesn't open the row
        <span onClick={(event) => event.stopPropagation()}>{helpInRow.help}</span>
      )}
      {isHidden ? (
        <div className="TableRow__header__cell">
          <div className="flex-center-y">{shown}</div>
        </div>
      ) : isAction ? (
        <span className={customClass}>
          <button
            type="button"
            className={classNames(
              icon ? 'TableRow__generic-icon icon-button' : 'TableRow__action',
              isDisabled && 'Button--disabled',
            )}
            title={purpose ?? tooltip}
            aria-disabled={isDisabled || undefined}
            onClick={act}
          >
            {icon ? <Icon name={icon} label={purpose} /> : shown}
            {!icon && (
              <NamedPart name={column.label}>
                <OfPart />
              </NamedPart>
            )}
          </button>
        </span>
      ) : (
        // biome-ignore lint/a11y/noStaticElementInteractions: only sets the tooltip of a text that is cut
        <span className={classNames(customClass, isText && 'TableRow__text')} onMouseEnter={tellWhole}>
          <Placeholder>{shown}</Placeholder>
        </span>
      )}
      {addButton}
    </div>
  );
}

/** Sets a tooltip with the full text if the text is cut. */
function tellWhole({ currentTarget: text }: MouseEvent<HTMLElement>) {
  text.title = text.scrollHeight > text.clientHeight ? (text.textContent ?? '') : '';
}

/**
 * Objects can't be rendered, so they are left out. Whole numbers stay as they are, because many of them are
 * ids.
 */
function shownValue(value: unknown, formatNumber: (value: number) => string): ReactNode {
  if (Array.isArray(value)) return value.map((one) => shownValue(one, formatNumber));
  if (typeof value === 'number' && !Number.isInteger(value)) return formatNumber(value);
  return typeof value === 'object' && !isValidElement(value) ? null : (value as ReactNode);
}

const textOf = (label: ReactNode) => (typeof label === 'string' && label ? label : undefined);
