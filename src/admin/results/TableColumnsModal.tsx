/*
 * Shows a dialog with one checkbox for each column and a button that switches all columns at once.
 * The visibility itself stays with the parent: a change sends a complete new record through
 * `onChangeColumns`, and the boxes follow once that record comes back as `columnsVisible`. The
 * dialog's own state holds just the direction of the button.
 */
import { mapValues } from 'es-toolkit';
import { useState } from 'react';
import { useTranslate } from '~/core/translation/translate';
import { Button } from '~/shell/ui/buttons/Button';
import { Modal } from '~/shell/ui/dialogs/Modal';
import { Checkbox } from '~/shell/ui/inputs/Checkbox';

/** For each column, whether the table shows it. */
export type ColumnVisibility = Record<string, boolean>;

interface TableColumnsModalProps {
  /** names of the columns, in the table's order */
  columns: string[];
  /**
   * A column without an entry here appears unchecked.
   */
  columnsVisible: ColumnVisibility;
  /** called at every change, so that the table behind the dialog shows the change at once */
  onChangeColumns: (visible: ColumnVisibility) => void;
  onClose: () => void;
}

export function TableColumnsModal(props: TableColumnsModalProps) {
  const { columns, columnsVisible, onChangeColumns, onClose } = props;
  const t = useTranslate();
  const [hidesAll, setHidesAll] = useState(true);
  return (
    <Modal
      title={t('vyx.admin.TableColumnsModal.CustomizeColumns')}
      small
      onClickOutside={onClose}
      footer={
        <Button size="small" clickHandler={onClose}>
          {t('vyx.admin.TableColumnsModal.BtnConfirm')}
        </Button>
      }
    >
      <Button
        look="outlined"
        size="tiny"
        clickHandler={() => {
          // The result has the keys of `columnsVisible`, not of `columns`. With `hidesAll` true, {
          // Login: true, Active: false } becomes false for both, and the next click makes both
          // true.
          onChangeColumns(mapValues(columnsVisible, () => !hidesAll));
          setHidesAll(!hidesAll);
        }}
      >
        {t(hidesAll ? 'vyx.admin.TableColumnsModal.Uncheck' : 'vyx.admin.TableColumnsModal.Check')}
      </Button>
      <div className="TableColumnsModal__columns">
        {columns.map((column) => (
          <Checkbox
            key={column}
            id={`column-${column}`}
            label={column}
            checked={columnsVisible[column] ?? false}
            onChange={({ target }) => onChangeColumns({ ...columnsVisible, [column]: target.checked })}
          />
        ))}
      </div>
    </Modal>
  );
}
