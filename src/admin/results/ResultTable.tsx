import { mapValues, pickBy } from 'es-toolkit';
import { type ReactNode, useMemo, useState } from 'react';
import { openUrl } from '~/core/addresses/addresses';
import { exportFileName } from '~/core/files/exportFileName';
import { saveSheet } from '~/core/files/saveSheet';
import type { SheetRow } from '~/core/files/sheetFile';
import { selectIdentity } from '~/core/store/auth';
import { useAppDispatch, useAppSelector } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { Button } from '~/shell/ui/buttons/Button';
import { classNames } from '~/shell/ui/display/classNames';
import { Table } from '~/shell/ui/table/Table';
import './ResultTable.css';
import { type ColumnVisibility, TableColumnsModal } from './TableColumnsModal';

/**
 * Translation keys of the text that counts the rows, such as "Displaying 5 of 20 records", and of the button
 * for choosing columns.
 */
const WORDS = {
  displaying: 'vyx.admin.ReportView.Displaying',
  of: 'vyx.admin.ReportView.In',
  rows: 'vyx.admin.ReportView.Records',
  columns: 'vyx.admin.ReportView.CustomizeColumns',
};

interface ResultTableProps {
  /** rows of the table; the first one decides on the columns */
  rows: SheetRow[];
  /** columns to show; all of them if left out */
  columnsVisible?: ColumnVisibility;
  onChangeColumns: (visible: ColumnVisibility) => void;
  /** name of the downloaded file; without it there is no download */
  name?: string;
  /**
   * a ready-made spreadsheet with all columns, downloaded as long as people have not sorted or filtered the
   * table
   */
  sheet?: { address: string; isThere: () => Promise<boolean> };
  words?: Partial<typeof WORDS>;
  /** style class of the line above the table */
  toolsClass?: string;
  /** style class of the block around the table */
  tableClass?: string;
  /** buttons to show beside the download */
  children?: ReactNode;
}

const PAGE_SIZE = 10;

/**
 * Opens the spreadsheet and resolves to whether it exists. Browsers open windows only during a click, so the
 * check comes afterwards and closes the window again if needed.
 */
async function openSheet({ address, isThere }: NonNullable<ResultTableProps['sheet']>): Promise<boolean> {
  let opened: Window | null | undefined;
  await openUrl(address, undefined, undefined, (page) => {
    opened = page as typeof opened;
    if (opened) opened.opener = null;
  });
  const isFound = await isThere().catch(() => true);
  if (!isFound) opened?.close?.();
  return isFound;
}

/**
 * The result of a report or chart. People can sort and filter the rows, choose columns and download what they
 * see.
 */
export function ResultTable(props: ResultTableProps) {
  const { onChangeColumns, name, sheet, children } = props;
  const words = { ...WORDS, ...props.words };
  const t = useTranslate();
  const [yes, no] = [t('vyx.admin.UserList.Yes'), t('vyx.admin.UserList.No')];
  const rows = useMemo(
    () =>
      props.rows.map((row) =>
        mapValues(row, (value) => (typeof value === 'boolean' ? (value ? yes : no) : value)),
      ),
    [props.rows, yes, no],
  );
  const dispatch = useAppDispatch();
  const { customerId } = useAppSelector(selectIdentity);
  const [isChoosing, setIsChoosing] = useState(false);
  const [isWriting, setIsWriting] = useState(false);
  // New rows reset sorting and filters.
  const [sight, setSight] = useState({ rows, turn: 0, listed: undefined as SheetRow[] | undefined });
  if (sight.rows !== rows) setSight({ rows, turn: sight.turn + 1, listed: undefined });

  const columns = useMemo(() => Object.keys(rows[0] ?? {}), [rows]);
  const visible = useMemo(
    () =>
      Object.fromEntries(
        columns.map((column) => [column, props.columnsVisible?.[column] ?? !props.columnsVisible]),
      ),
    [columns, props.columnsVisible],
  );
  const shown = useMemo(
    () =>
      Object.fromEntries(Object.keys(pickBy(visible, Boolean)).map((column) => [column, { label: column }])),
    [visible],
  );
  const list = (listed: SheetRow[]) => setSight({ ...sight, listed });
  const listed = sight.listed ?? rows;

  async function download() {
    if (sheet && !sight.listed && (await openSheet(sheet))) return;
    const kept = Object.keys(shown);
    const cut = listed.map((row) => Object.fromEntries(kept.map((column) => [column, row[column]])));
    setIsWriting(true);
    await dispatch(saveSheet(cut, exportFileName(customerId, name ?? '')));
    setIsWriting(false);
  }

  return (
    <div className="ResultTable">
      <div className={classNames('ResultTable__tools', props.toolsClass)}>
        <span className="ResultTable__count">
          {[t(words.displaying), listed.length, t(words.of), rows.length, words.rows && t(words.rows)]
            .filter((part) => part !== '')
            .join(' ')}
        </span>
        <Button look="outlined" size="tiny" clickHandler={() => setIsChoosing(true)}>
          {t(words.columns)}
        </Button>
        {children}
        {name && (
          <Button
            look="outlined"
            size="tiny"
            icon="download"
            label={t('vyx.ui.download')}
            disabled={isWriting}
            clickHandler={download}
          />
        )}
      </div>
      <div className={props.tableClass}>
        <Table
          key={sight.turn}
          data={rows}
          columns={shown}
          pageCount={PAGE_SIZE}
          allowSort
          allowFilter
          onSort={list}
          onFilter={list}
        />
      </div>
      {isChoosing && (
        <TableColumnsModal
          columns={columns}
          columnsVisible={visible}
          onChangeColumns={onChangeColumns}
          onClose={() => setIsChoosing(false)}
        />
      )}
    </div>
  );
}
