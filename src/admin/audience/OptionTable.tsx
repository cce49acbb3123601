/*
 * Wraps the shared table for picking records by checkbox or, with `isSingle`, by radio button,
 * with an optional search above it. The ids in `chosen` set the ticks at the start; after that the
 * table reports each change and the caller stores it.
 */
import { useDeferredValue, useState } from 'react';
import { useTranslate } from '~/core/translation/translate';
import { InputText } from '~/shell/ui/inputs/InputText';
import { Table } from '~/shell/ui/table/Table';
import type { SelectedRow, TableColumns } from '~/shell/ui/table/types';
import type { Id } from './criteria';

interface OptionTableProps<Option extends { id: Id }> {
  options: Option[];
  columns: TableColumns<Option>;
  chosen: Id[];
  /**
   * Gives the picked rows twice: as ids, and as whole options for callers that also store names.
   */
  onChange: (ids: Id[], options: Option[]) => void;
  isSingle?: boolean;
  hasSearch?: boolean;
}

/** A table of options to tick. Options hidden by a search stay ticked. */
export function OptionTable<Option extends { id: Id }>(props: OptionTableProps<Option>) {
  const { options, columns, chosen, onChange, isSingle, hasSearch = true } = props;
  const t = useTranslate();
  const [text, setText] = useState('');
  // Deferred, so that typing stays fast above a long table.
  const searchText = useDeferredValue(text);
  // Runs once, so `options` must be loaded before this component mounts, or the chosen rows would
  // start unticked. Ids are compared as text, and each row gets the `key` that the table's
  // selected rows carry.
  const [first] = useState(() => {
    const ids = new Set(chosen.map(String));
    return options.filter(({ id }) => ids.has(String(id))).map((option) => ({ ...option, key: option.id }));
  });
  return (
    <>
      {hasSearch && options.length > 0 && (
        <InputText
          type="search"
          size="medium"
          ariaLabel={t('vyx.all.input.search')}
          placeholder={t('vyx.all.input.search')}
          value={text}
          onChange={({ target }) => setText(target.value)}
        />
      )}
      <Table<Option>
        data={options}
        columns={columns}
        keyField="id"
        hasCheckbox={!isSingle}
        hasRadio={isSingle}
        searchText={searchText}
        rowsChecked={first as SelectedRow<Option>[]}
        onSelectedChange={(selected) =>
          onChange(
            selected.map(({ id }) => id),
            selected,
          )
        }
      />
      {options.length === 0 && <p>{t('vyx.ui.autocompletenonefound')}</p>}
    </>
  );
}
