/*
 * Draws the table's header row, with a box that selects all rows, titles that sort, and filters.
 * It keeps no state: sort, filters and the extent of the selection come from the table, and each
 * action goes back to it through a callback. For each column the content is made first, because it
 * decides what kind of cell surrounds it.
 */
import { useTranslate } from '~/core/translation/translate';
import { pressable } from '../behaviour/pressable';
import { classNames } from '../display/classNames';
import { Icon } from '../display/Icon';
import { TickBox } from '../inputs/TickBox';
import { cellProps } from './cellProps';
import { CHECKBOX_COLUMNS, columnKeys, columnOf } from './columnKeys';
import { TableRowFilter } from './TableRowFilter';
import type { FilterState, SortState, TableProps } from './types';

interface TableHeaderProps<Row extends object> {
  table: TableProps<Row>;
  /**
   * Undefined while the rows are in their stored order.
   */
  sort?: SortState;
  onSort: (key: string) => void;
  filters: FilterState;
  /**
   * An empty text removes the column's filter.
   */
  onFilter: (key: string, text: string) => void;
  /** how many of the listed rows are selected */
  selected: 'none' | 'some' | 'all';
  /**
   * Concerns the listed rows of all pages; rows hidden by a filter stay as they are.
   */
  onSelectAll: (isSelected: boolean) => void;
  dragProps: object;
  isDragOver: boolean;
}

const SORT_ICONS = { asc: 'sort-up', desc: 'sort-down' };
/**
 * The words that `aria-sort` requires, which differ from the table's own.
 */
const ARIA_SORT = { asc: 'ascending', desc: 'descending' } as const;

export function TableHeader<Row extends object>(props: TableHeaderProps<Row>) {
  const { table, sort, onSort, selected, onSelectAll } = props;
  const { allowSort } = table;
  const t = useTranslate();
  const keys = columnKeys(table);

  const content = (key: string) => {
    // A partly ticked box isn't checked, so pressing it reports true and selects the remaining
    // rows as well.
    if (CHECKBOX_COLUMNS.includes(key))
      return (
        <div className="TableRow__header__cell">
          <TickBox
            label={t('vyx.admin.Table.SelectAll')}
            checked={selected === 'all'}
            isPartial={selected === 'some'}
            onChange={(event) => onSelectAll(event.target.checked)}
          />
          {columnOf(table.columns, key)?.label}
        </div>
      );
    // A column without a label gets null, and with it neither a sort button nor a filter.
    return columnOf(table.columns, key)?.label ? <ColumnTitle {...props} columnKey={key} /> : null;
  };

  return (
    <tr
      className={classNames(
        'TableRow text-noselect text-md TableRow--header',
        props.isDragOver && 'TableRow--dragover',
        allowSort && 'pointer',
      )}
      {...props.dragProps}
    >
      {keys.map((key) => {
        // Leaves out keys that `columns` doesn't define and the column of boxes, where a click
        // should only tick.
        const isSortable = allowSort && key in table.columns && !CHECKBOX_COLUMNS.includes(key);
        const title = content(key);
        // Columns with actions have no title and therefore no header cell.
        const Cell = title ? 'th' : 'td';
        // Gets the whole list of keys as well as the column's own.
        const cell = cellProps(table, keys, key);
        return (
          <Cell
            key={key}
            scope={title ? 'col' : undefined}
            data-testid={`__${key}`}
            data-column={key}
            style={cell.style}
            className={classNames(cell.className, allowSort && 'TableRow__header')}
            aria-sort={sort?.key === key ? ARIA_SORT[sort.order] : undefined}
            onClick={isSortable ? () => onSort(key) : undefined}
          >
            {title}
          </Cell>
        );
      })}
    </tr>
  );
}

/**
 * Title of a column. Pressing the title sorts the table, also with the keyboard; the surrounding header cell
 * handles the click.
 */
function ColumnTitle<Row extends object>(props: TableHeaderProps<Row> & { columnKey: string }) {
  // The filter stands beside the pressable title and not inside it, so that one button doesn't
  // contain another.
  const { table, columnKey, sort, filters, onFilter } = props;
  const { allowSort, allowFilter, columns } = table;
  return (
    <div className="TableRow__header__cell">
      <div className="flex-center-y" {...(allowSort && pressable())}>
        {allowSort && (
          <span className="TableRow_Header_MarginRight">
            <Icon name="chevron-down" size="xs" />
          </span>
        )}
        {columnOf(columns, columnKey)?.label}
        {sort?.key === columnKey && <Icon name={SORT_ICONS[sort.order]} />}
      </div>
      {allowFilter && (
        <TableRowFilter
          hasFiltered={Boolean(filters[columnKey])}
          onFilter={(text) => onFilter(columnKey, text)}
        />
      )}
    </div>
  );
}
