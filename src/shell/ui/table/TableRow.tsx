/*
 * Draws one table row: `columnKeys` gives the order of the cells, and `content` picks a tick box,
 * an icon, the row's own custom content or a value for each key. The row element has one click
 * handler, which either opens the editor or selects the row, and clicks in the cells bubble up to
 * it. Cells and buttons that act on a click themselves therefore stop the event on its way. The
 * row holds no state: selection, dragging and measuring come in through the props.
 */
import type { MouseEvent, SyntheticEvent } from 'react';
import { useTranslate } from '~/core/translation/translate';
import { IconClickable } from '../buttons/IconClickable';
import { classNames } from '../display/classNames';
import { NamedPart } from '../display/PartName';
import { TickBox } from '../inputs/TickBox';
import { ComponentCell } from './ComponentCell';
import { cellProps, titleOf } from './cellProps';
import { CHECKBOX_COLUMNS, columnKeys, columnOf } from './columnKeys';
import { MoveButtons } from './MoveButtons';
import { isSelectable } from './rowKeys';
import { rowName } from './rowName';
import './TableRow.css';
import type { RowExtras, TableProps } from './types';
import { ValueCell } from './ValueCell';

interface TableRowProps<Row extends object> {
  table: TableProps<Row>;
  row: Row;
  /** shared name of the rows' radio buttons */
  choiceName: string;
  isSelected: boolean;
  /**
   * Gets the new state, not the old one: the tick box passes its `checked`, a click on the text
   * the opposite of `isSelected`.
   */
  onSelect: (isSelected: boolean) => void;
  onChoose: () => void;
  onEdit: (event: SyntheticEvent) => void;
  /** people have just come back from this row's editor */
  isReturnedTo?: boolean;
  /** moves the row by one place; undefined while the list is sorted */
  onStep?: (direction: -1 | 1) => void;
  /**
   * Spread after the row's own attributes, as `measure` is, so a property with the same name in
   * here replaces the row's, `onClick` included.
   */
  dragProps: object;
  isDragOver: boolean;
  /** attributes for long lists, which measure their rows and render only the visible ones */
  measure?: { ref: (element: HTMLElement | null) => void; 'data-index': number; 'aria-rowindex': number };
}

/** Focuses the edit button, unless people have already focused another element. */
function takeFocus(cell: HTMLElement | null) {
  // While nothing has the focus, the active element is the body, which contains the cell. A
  // focused text field doesn't contain it and keeps the focus. React also calls this ref with null
  // when the cell is removed.
  if (!cell || !document.activeElement?.contains(cell)) return;
  cell.querySelector<HTMLElement>('[tabindex]')?.focus({ preventScroll: true });
}

/**
 * Only ends the bubbling. The browser's default action still happens, so a tick box in the cell
 * changes as usual.
 */
const stop = (event: SyntheticEvent) => event.stopPropagation();

export function TableRow<Row extends object>(props: TableRowProps<Row>) {
  const { table, row, isSelected, onEdit } = props;
  const extras: RowExtras = row;
  const testId = `${table.testId ?? ''}__TableRow`;
  const t = useTranslate();
  const name = rowName(row, table);
  // `columnKeys` adds the custom column only if it gets a row.
  const keys = columnKeys(table, extras);

  const content = (key: string) => {
    // The special keys are tested before the column's settings, so a data column called
    // `Dispensado` gets a tick box even if it defines a component. Rows that can't be selected
    // still get the cell, only without the box, so the columns stay aligned.
    if (CHECKBOX_COLUMNS.includes(key))
      return (
        <div className="TableRow__checkbox" data-testid={`${testId}__Checkbox`}>
          {isSelectable(extras) && (
            <TickBox
              label={name}
              checked={isSelected}
              onChange={(event) => props.onSelect(event.target.checked)}
            />
          )}
        </div>
      );
    if (key === 'radio')
      return (
        <div className="TableRow__checkbox">
          <TickBox
            type="radio"
            name={props.choiceName}
            label={name}
            checked={isSelected}
            onChange={props.onChoose}
          />
        </div>
      );
    if (key === 'editButton')
      return (
        <div
          ref={props.isReturnedTo ? takeFocus : undefined}
          className="TableRow__edit-icon"
          title={t('vyx.admin.TableRow.Edit')}
        >
          {/* Needs no click handler, because the click also reaches the row, which opens its editor. */}
          <IconClickable icon="pen" label={t('vyx.admin.TableRow.Edit')} />
        </div>
      );
    if (key === 'addButton') return <AddButton table={table} row={row} />;
    if (key === 'custom') return extras.custom;
    const column = columnOf(table.columns, key);
    return column?.component ? (
      <ComponentCell column={column} row={row} />
    ) : (
      <ValueCell table={table} row={row} columnKey={key} name={name} />
    );
  };

  /** Clicks on controls must not open the row's editor. */
  const keepsClicks = (key: string) =>
    ['radio', ...CHECKBOX_COLUMNS].includes(key) || Boolean(columnOf(table.columns, key)?.component);

  // A radio button can only be chosen, while a checkbox row toggles: a click on a selected row
  // passes false. With both settings, the radio button wins.
  const choose = table.hasRadio ? props.onChoose : () => props.onSelect(!isSelected);
  /** A click on the row's text selects the row, unless people select text or hit a control. */
  function chooseByText({ target, currentTarget }: MouseEvent<HTMLElement>) {
    // `closest` also searches above the row, so it can find a focusable element around the whole
    // table. The next line counts a match as a control only if it is inside the row.
    const pressed = (target as Element).closest('a, button, input, label, [tabindex]');
    const isText = !pressed || !currentTarget.contains(pressed);
    // Dragging over text to select it ends with a click too. The selection isn't empty then, and
    // the row stays as it is.
    if (isText && !window.getSelection()?.toString()) choose();
  }
  const canChoose = (table.hasCheckbox || table.hasRadio) && isSelectable(extras);
  // Editing goes before selecting: with an edit button, a click on the text opens the editor and
  // only the tick box selects. Without a handler the row also loses its pointer cursor.
  const act = table.hasEditButton ? onEdit : canChoose ? chooseByText : undefined;

  return (
    <tr
      data-testid={testId}
      className={classNames(
        'TableRow text-noselect text-md',
        extras.colapseParent && 'TableRow__SubLine',
        'TableRow--body',
        isSelected && 'TableRow--selected',
        props.isDragOver && 'TableRow--dragover',
        act && 'pointer',
      )}
      onClick={act}
      {...props.dragProps}
      {...props.measure}
    >
      {keys.map((key, place) => {
        const cell = cellProps(table, keys, key);
        // Only an explicit false cuts the text; a column without this setting wraps.
        const isTruncated = columnOf(table.columns, key)?.wrap === false;
        return (
          // biome-ignore lint/a11y/useKeyWithClickEvents: only keeps clicks from the row
          <td
            key={key}
            data-testid={`${testId}__${key}`}
            data-column={key}
            data-title={titleOf(table, key, row)}
            className={classNames(cell.className, isTruncated && 'TableRow--truncate')}
            style={cell.style}
            onClick={keepsClicks(key) ? stop : undefined}
          >
            <NamedPart name={name}>
              {place === 0 && props.onStep ? (
                <div className="TableRow__movable">
                  <MoveButtons name={name} onStep={props.onStep} />
                  {content(key)}
                </div>
              ) : (
                content(key)
              )}
            </NamedPart>
          </td>
        );
      })}
    </tr>
  );
}

function AddButton<Row extends object>({ table, row }: { table: TableProps<Row>; row: Row }) {
  const { titleOnAddChild = '', onAddChild } = table;
  // Rows of this type take no children, but keep an empty cell for the column.
  if ((row as RowExtras).roundType === 'link') return <div />;
  return (
    <div className="TableRow__add-icon" title={titleOnAddChild}>
      <IconClickable
        icon="plus"
        label={titleOnAddChild || undefined}
        onClick={(event) => {
          // Without this, the click would also reach the row and open its editor or change its
          // selection.
          event.stopPropagation();
          onAddChild?.(event, row);
        }}
      />
    </div>
  );
}
