/*
 * Turns the owner's rows into the visible ones in a fixed sequence: stored order, sort and column
 * filters, search text, page, and finally child rows whose parent is selected. Sort, filters and
 * page are state of the table, while hooks handle selection, order, editing and focus. All of them
 * identify a row by its key, which is looked up by the row object itself, so the steps must pass
 * on the same objects and not copies. Header and rows only report what people do, and the table
 * computes the list anew.
 */
import { type SyntheticEvent, useEffect, useEffectEvent, useId, useMemo, useRef, useState } from 'react';
import { fillPlaceholders } from '~/core/translation/placeholders';
import { useTranslate } from '~/core/translation/translate';
import { classNames } from '../display/classNames';
import { holdColumnWidths, releaseColumnWidths } from './columnWidths';
import { createLister, nextSort, searchRows } from './listRows';
import { isSelectable, rowKeys } from './rowKeys';
import './Table.css';
import './TableCards.css';
import { useFoundCount } from '../behaviour/useFoundCount';
import { useReachableScroller } from '../behaviour/useReachableScroller';
import { TableHeader } from './TableHeader';
import { TablePagination } from './TablePagination';
import { TableRow } from './TableRow';
import type { FilterState, RowExtras, SortState, TableProps } from './types';
import { useRowEditor } from './useRowEditor';
import { useRowFocus } from './useRowFocus';
import { useRowOrder } from './useRowOrder';
import { useRowSelection } from './useRowSelection';
import { type RowMeasure, WindowedRows } from './WindowedRows';

/** Lists with more rows than this only render their visible rows. */
const DRAWN_WHOLE = 40;
/** Lists with more rows than this scroll in a frame of their own. */
const LONG_LIST = 150;

/** The administration's table, with sorting, filters, selection and pages. */
export function Table<Row extends object>(props: TableProps<Row>) {
  const { data, columns, keyField, pageCount, onSort, onFilter, searchText = '' } = props;
  const t = useTranslate();
  const choiceName = useId();
  const frameRef = useRef<HTMLDivElement>(null);
  const tableRef = useRef<HTMLTableElement>(null);
  useReachableScroller(frameRef);
  const [sort, setSort] = useState<SortState>();
  const [filters, setFilters] = useState<FilterState>({});
  const [page, setPage] = useState(1);

  // Rows can't be moved in a sorted list, because it doesn't show the stored order.
  const canMove = Boolean(props.allowDragDrop) && !sort;
  // The override must follow the spread, or the hook would still allow dragging in a sorted list.
  const order = useRowOrder({ ...props, allowDragDrop: canMove });
  // Keys come from the complete `data`, so a row without a key field keeps its number whatever the
  // sort, filter or page.
  const keys = useMemo(() => rowKeys(data, keyField), [data, keyField]);
  const selection = useRowSelection(props, keys);
  const editor = useRowEditor(props);
  const noteFocus = useRowFocus(tableRef, data);

  // Keeps one lister for as long as the table is mounted; rendering and both callbacks below share
  // it.
  const [list] = useState(createLister<Row>);
  const sorted = list(order.rows, sort, filters);
  const listed = useMemo(
    () => searchRows(sorted, searchText, Object.keys(columns)),
    [sorted, searchText, columns],
  );
  useFoundCount(listed.length, searchText + Object.values(filters).join());
  const selectable = useMemo(() => listed.filter(isSelectable), [listed]);
  // Counts only listed rows that can be selected, so with a filter the header may say "all" while
  // hidden rows aren't selected.
  const selectedCount = useMemo(
    () => selectable.filter((row) => selection.keys.has(keys.get(row)!)).length,
    [selectable, keys, selection.keys],
  );

  // The most rows that can be drawn at once. It depends on `data` and not on the matches, so
  // typing a filter doesn't switch between windowed and whole drawing. 200 rows in pages of 10
  // give 10; without pages, or with a `pageCount` of 0, they give 200.
  const count = Math.min(pageCount || data.length, data.length);
  const isWindowed = count > DRAWN_WHOLE;
  const changeFilter = (key: string, text: string) => {
    const next = { ...filters, [key]: text };
    // Columns keep their widths while any filter is set, because fewer rows would otherwise resize
    // them. A windowed table keeps them even without a filter.
    if (Object.values(next).some(Boolean)) holdColumnWidths(tableRef.current);
    else if (!isWindowed) releaseColumnWidths(tableRef.current);
    setFilters(next);
    setPage(1);
    // `filters` still holds the old texts until the next render, so the lister gets `next`.
    onFilter?.(list(order.rows, sort, next));
  };
  // Finds one such key at a time. Clearing it renders the table again, and the effect then takes
  // the next.
  const hiddenFilter = Object.keys(filters).find((key) => filters[key] && !(key in columns));
  const clearFilter = useEffectEvent((key: string) => changeFilter(key, ''));
  // Removes the filter of a column that no longer exists, and passes the rows that are now listed to
  // `onFilter`.
  useEffect(() => {
    if (hiddenFilter) clearFilter(hiddenFilter);
  }, [hiddenFilter]);

  // Must stay below the hooks, since React needs the same hooks in each render, also when the rows
  // arrive later.
  if (!data.length) return null;

  // At least one page, even if a filter matches nothing.
  const pages = pageCount ? Math.max(1, Math.ceil(listed.length / pageCount)) : 1;
  // Shows the last page if the current one has disappeared with deleted rows.
  const current = Math.min(page, pages);
  // With 25 rows in pages of 10, page 3 takes the slice from 20 to 30, which holds 5 rows.
  const onPage = pageCount ? listed.slice((current - 1) * pageCount, current * pageCount) : listed;
  // Runs after paging, so hidden children still count and a page may show fewer rows than
  // `pageCount`. The parent's `id` is compared with row keys, so it only matches if these are ids
  // too.
  const shown = onPage.filter((row) => {
    const parent = (row as RowExtras).colapseParent;
    return !parent || selection.keys.has(parent.id);
  });
  const isLong = count > LONG_LIST;

  const changeSort = (key: string) => {
    // As with filters, the new state is passed on directly. The page stays the same.
    const next = nextSort(sort, key);
    setSort(next);
    onSort?.(list(order.rows, next, filters));
  };

  // Used for both ways of drawing; `measure` is absent when all rows are drawn.
  const drawRow = (row: Row, measure?: RowMeasure) => {
    const key = keys.get(row)!;
    const { id } = row as RowExtras;
    return (
      <TableRow
        key={key}
        table={props}
        row={row}
        choiceName={choiceName}
        isSelected={selection.keys.has(key)}
        onSelect={(isSelected) => selection.toggle(row, isSelected)}
        onChoose={() => selection.choose(row)}
        onEdit={(event: SyntheticEvent) => editor.open(event, row, key)}
        isReturnedTo={editor.isOpened(key)}
        onStep={canMove ? (direction) => order.step(row, direction, listed) : undefined}
        dragProps={order.dragProps(id)}
        isDragOver={id !== undefined && order.target === id}
        measure={measure}
      />
    );
  };

  return (
    <div className="Table">
      <div ref={frameRef} className={classNames('Table__container', isLong && 'Table__container--long')}>
        <table
          className="Table__table"
          ref={tableRef}
          aria-rowcount={isWindowed ? shown.length + 1 : undefined}
        >
          <thead>
            <TableHeader
              table={props}
              sort={sort}
              onSort={changeSort}
              filters={filters}
              onFilter={changeFilter}
              selected={selectedCount === 0 ? 'none' : selectedCount === selectable.length ? 'all' : 'some'}
              onSelectAll={(isSelected) => selection.put(listed, isSelected ? selectable : [])}
              dragProps={order.dragProps('header')}
              isDragOver={order.target === 'header'}
            />
          </thead>
          <tbody onFocus={noteFocus}>
            {isWindowed ? (
              <WindowedRows rows={shown} keys={keys} columns={Object.keys(props.columns).join()}>
                {drawRow}
              </WindowedRows>
            ) : (
              shown.map((row) => drawRow(row))
            )}
          </tbody>
        </table>
        {listed.length === 0 && <p className="Table__empty">{t('vyx.ui.autocompletenonefound')}</p>}
      </div>
      {pageCount !== undefined && <TablePagination cur={current} max={pages} onPageChange={setPage} />}
      <span className="visually-hidden" role="status">
        {selection.keys.size > 0 &&
          fillPlaceholders(t('vyx.admin.Table.Selected'), { count: selection.keys.size })}
      </span>
    </div>
  );
}
