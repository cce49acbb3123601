/*
 * Draws a list as a table and, if it is paged, shows ten rows at a time, with page controls once
 * there are more. The page and the selection belong to the parent and change through its
 * callbacks. A row moves by a typed place, a step past the page's edge or dragging; each way works
 * out a new order of all rows, not just the visible ones, and hands it to `onReorder`.
 */
import { mapValues } from 'es-toolkit';
import { useMemo } from 'react';
import { useTranslate } from '~/core/translation/translate';
import { Button } from '~/shell/ui/buttons/Button';
import { Pagination } from '~/shell/ui/table/Pagination';
import { Table } from '~/shell/ui/table/Table';
import type { SelectedRow, TableColumn, TableColumns } from '~/shell/ui/table/types';
import { placesAround } from '../places';
import { translateProps } from '../texts';
import { PlaceCell } from './PlaceCell';
import type { EditorListProps } from './types';
import { idsOf, type ListFilters } from './useListFilters';

export const PAGE_SIZE = 10;

interface ListRowsProps<Row extends object> {
  list: EditorListProps<Row>;
  rows: Row[];
  page: number;
  onPageChange: (page: number) => void;
  selected: SelectedRow<Row>[];
  onSelect: (rows: SelectedRow<Row>[]) => void;
  filters: ListFilters;
  onLoadAll?: () => void;
}

/** The table with its pagination and the number of rows shown. */
export function ListRows<Row extends object>(props: ListRowsProps<Row>) {
  const { list, rows, page, filters, onLoadAll } = props;
  const { columns, id, name, edit, isPaged, onReorder, bulkActions, command, ...handedOn } = list;
  const t = useTranslate();
  const named = useMemo(
    () => mapValues(columns as Record<string, TableColumn>, (column) => translateProps(t, column)),
    [columns, t],
  );

  // Index of the page's first row, as pages count from 1: page 3 starts at 20.
  const first = isPaged ? (page - 1) * PAGE_SIZE : 0;
  const hasPages = isPaged && rows.length > PAGE_SIZE;
  const canMove = Boolean(onReorder);
  const shown = useMemo(() => {
    const listed = isPaged ? rows.slice(first, first + PAGE_SIZE) : rows;
    // The copies carry their place in the whole list, so the third row of page 2 gets 13 whatever
    // its stored `order` is. `rows` stays unchanged.
    return isPaged && canMove ? listed.map((row, place) => ({ ...row, order: first + place + 1 })) : listed;
  }, [rows, first, isPaged, canMove]);

  /** Moves a row to another place, and opens the page where the row is now. */
  function moveTo(row: Row, place: number) {
    // Stepping up from the list's first row asks for place 0, and down from its last for one past
    // the end; both do nothing.
    if (place < 1 || place > rows.length) return;
    // Ids are compared because `row` can be a copy from `shown`. It is taken out before it is put
    // in, so `place` counts in the final order.
    onReorder?.(rows.filter((other) => other[id] !== row[id]).toSpliced(place - 1, 0, row));
    // Place 20 is still on page 2, place 21 on page 3.
    const next = Math.ceil(place / PAGE_SIZE);
    if (next !== page) props.onPageChange(next);
  }
  // Replaces the `order` column only if rows can be moved and fill more than one page.
  const placeColumn = {
    ...named.order,
    component: PlaceCell,
    title: named.order?.label,
    count: rows.length,
    onMove: moveTo,
  };
  // With 23 rows, page 3 reads "21 - 23".
  const range = isPaged ? `${first + 1} - ${first + shown.length}` : shown.length;
  return (
    <>
      <Table<Row>
        {...handedOn}
        data={shown}
        columns={(onReorder && hasPages ? { ...named, order: placeColumn } : named) as TableColumns<Row>}
        keyField={id}
        nameField={name}
        hasCheckbox={Boolean(bulkActions?.length)}
        rowsChecked={props.selected}
        onSelectedChange={props.onSelect}
        allowDragDrop={canMove}
        onStepOut={(row, direction) => moveTo(row, direction < 0 ? first : first + shown.length + 1)}
        onDragDrop={(moved) => onReorder?.(rows.toSpliced(first, moved.length, ...moved))}
        {...(edit && {
          hasEditButton: true,
          editCmd: edit.command,
          editParams: { ...placesAround(edit.command, idsOf(filters)), ...edit.params },
          clickHandler: edit.onOpen,
        })}
      />
      {hasPages && (
        <Pagination
          currentPage={page}
          totalPages={Math.ceil(rows.length / PAGE_SIZE)}
          onPageChange={props.onPageChange}
        />
      )}
      <p className="EditorDefaultList__list__count">
        {t('vyx.admin.EditorDefaultList.EditorDefaultListDisplay')} {range}{' '}
        {t('vyx.admin.EditorDefaultList.EditorDefaultListRegister')}
      </p>
      {onLoadAll && (
        <Button look="outlined" size="small" clickHandler={onLoadAll}>
          {t('vyx.admin.EditorDefaultList.BtnLoadAll')}
        </Button>
      )}
    </>
  );
}
