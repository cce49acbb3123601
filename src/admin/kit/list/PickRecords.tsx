import { type ReactNode, useMemo, useState } from 'react';
import type { Loading } from '~/core/requests/useLoad';
import { containsIgnoringAccents } from '~/core/texts/texts';
import { useTranslate } from '~/core/translation/translate';
import { useFoundCount } from '~/shell/ui/behaviour/useFoundCount';
import { Button } from '~/shell/ui/buttons/Button';
import { FriendlyWarningMessage } from '~/shell/ui/display/FriendlyWarningMessage';
import { Spinner } from '~/shell/ui/display/Spinner';
import { InputText } from '~/shell/ui/inputs/InputText';
import { Table } from '~/shell/ui/table/Table';
import type { SelectedRow, TableColumns } from '~/shell/ui/table/types';
import { useSaving } from '../host/useSaving';
import { WorkDialog } from '../host/WorkDialog';
import { LoadFailed } from '../LoadFailed';
import './PickRecords.css';

interface PickRecordsProps<Row extends object> extends Loading {
  /** style class of the dialog */
  block: string;
  title: string;
  /** placeholder of the search field */
  placeholder: string;
  rows: Row[];
  /** field with the record's id */
  id: keyof Row & string;
  /** field with the record's name */
  name: keyof Row & string;
  columns: TableColumns<Row>;
  /** fields that the search looks in */
  searched: (keyof Row)[];
  /** control between the search and the rows */
  filter?: ReactNode;
  /** whether `filter` shows a row; hidden rows stay selected */
  passes?: (row: Row) => boolean;
  /** message when no row is found */
  empty?: { title: string; description?: string };
  /** label of the button, which also shows how many rows are selected */
  action: string;
  /** the dialog closes when the promise resolves, and stays open when it rejects */
  onPick: (rows: Row[]) => Promise<unknown>;
  onClose: () => void;
}

/**
 * A dialog in which people choose several records and do the same with all, such as adding them to a track.
 */
export function PickRecords<Row extends object>(props: PickRecordsProps<Row>) {
  const { block, rows, id, searched, passes, status, error, loadAgain, onPick, onClose } = props;
  const t = useTranslate();
  const [text, setText] = useState('');
  const [ticked, setTicked] = useState<SelectedRow<Row>[]>([]);
  // If an action succeeds for some records only, the remaining ones stay listed and selected.
  const selected = useMemo(() => {
    const offered = new Set(rows.map((row) => row[id]));
    return ticked.filter((row) => offered.has(row[id]));
  }, [ticked, rows, id]);
  const { isSaving, saving, wait } = useSaving();
  const found = useMemo(
    () =>
      rows.filter(
        (row) =>
          (passes?.(row) ?? true) &&
          searched.some((field) => containsIgnoringAccents(String(row[field] ?? ''), text)),
      ),
    [rows, searched, passes, text],
  );

  useFoundCount(status === 'loaded' ? found.length : undefined, text);

  return (
    <WorkDialog
      title={props.title}
      medium={Object.keys(props.columns).length > 4}
      fixedHeight
      hasChanges={selected.length > 0}
      saving={saving}
      onClose={onClose}
      customClass={block}
    >
      <div className={`PickRecords ${block}__body`}>
        <InputText
          type="search"
          size="medium"
          value={text}
          placeholder={props.placeholder}
          onChange={({ target }) => setText(target.value)}
        />
        {props.filter}
        {status === 'loading' && <Spinner />}
        {status === 'failed' && <LoadFailed error={error} onRetry={loadAgain} />}
        {status === 'loaded' && found.length === 0 && (
          <div className="EditorDefaultList__empty">
            <FriendlyWarningMessage {...(props.empty ?? { title: t('vyx.ui.autocompletenonefound') })} />
          </div>
        )}
        {status === 'loaded' && found.length > 0 && (
          <div className={`PickRecords__list ${block}__table`}>
            <Table<Row>
              data={found}
              columns={props.columns}
              keyField={id}
              nameField={props.name}
              hasCheckbox
              keepsSelection
              rowsChecked={selected}
              onSelectedChange={setTicked}
            />
          </div>
        )}
        <Button
          size="small"
          disabled={selected.length === 0 || isSaving}
          clickHandler={() => wait(onPick(selected).then(onClose))}
        >
          {`${props.action} (${selected.length})`}
        </Button>
      </div>
    </WorkDialog>
  );
}
