import { type ReactNode, useMemo, useState } from 'react';
import type { Loading } from '~/core/loads/useLoad';
import { containsIgnoringAccents } from '~/core/texts';
import { useTranslate } from '~/core/translation/translate';
import { Button } from '~/shell/ui/Button';
import { FriendlyWarningMessage } from '~/shell/ui/FriendlyWarningMessage';
import { InputText } from '~/shell/ui/InputText';
import { Spinner } from '~/shell/ui/Spinner';
import { Table } from '~/shell/ui/table/Table';
import type { SelectedRow, TableColumns } from '~/shell/ui/table/types';
import { useFoundCount } from '~/shell/ui/useFoundCount';
import { useSaving } from '../host/useSaving';
import { WorkDialog } from '../host/WorkDialog';
import { LoadFailed } from '../LoadFailed';
import './PickRecords.css';

interface PickRecordsProps<Row extends object> extends Loading {
  /** style class */
  block: string;
  title: string;
  /** of the search */
  placeholder: string;
  rows: Row[];
  /** field that tells them apart */
  id: keyof Row & string;
  /** field that people know them by */
  name: keyof Row & string;
  columns: TableColumns<Row>;
  /** fields in which the typed text is sought */
  searched: (keyof Row)[];
  /** stands between the search and the rows */
  filter?: ReactNode;
  /** which rows that filter leaves in sight; the others stay chosen */
  passes?: (row: Row) => boolean;
  /** what to tell when there is nothing to choose from */
  empty?: { title: string; description?: string };
  /** of the button; how many are chosen stands behind it */
  action: string;
  /** resolves once it is done; the dialog closes then, and stays open after a failure */
  onPick: (rows: Row[]) => Promise<unknown>;
  onClose: () => void;
}

/** A dialog in which some of many records are chosen for one action. */
export function PickRecords<Row extends object>(props: PickRecordsProps<Row>) {
  const { block, rows, id, searched, passes, status, error, askAgain, onPick, onClose } = props;
  const t = useTranslate();
  const [text, setText] = useState('');
  const [ticked, setTicked] = useState<SelectedRow<Row>[]>([]);
  // Of an action that was done by halves, the rest is still offered, and chosen.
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
        {status === 'failed' && <LoadFailed error={error} onRetry={askAgain} />}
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
          size="2"
          disabled={selected.length === 0 || isSaving}
          clickHandler={() => wait(onPick(selected).then(onClose))}
        >
          {`${props.action} (${selected.length})`}
        </Button>
      </div>
    </WorkDialog>
  );
}
