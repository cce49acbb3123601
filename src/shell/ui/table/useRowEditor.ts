/*
 * Gives a table the handler that opens a row and a check for whether a row is the opened one.
 * `open` first notes the row and the page's address, then runs the caller's handler and navigates,
 * so both are stored before the address changes.
 */
import type { SyntheticEvent } from 'react';
import { useLocation, useNavigate } from 'react-router';
import { logFailure } from '~/core/log';
import { saveRedirectTo } from '~/core/session/redirectTo';
import { useOpenedRecord } from '../behaviour/useOpenedRecord';
import { editAddress } from './editAddress';
import type { RowKey, TableProps } from './types';

/** Opens a row's editor over the page, and remembers the row for when people come back. */
export function useRowEditor<Row extends object>({
  editCmd,
  editParams = {},
  clickHandler,
}: TableProps<Row>) {
  const { pathname, search } = useLocation();
  const navigate = useNavigate();
  const { openedId, noteOpened } = useOpenedRecord();

  const open = (event: SyntheticEvent, row: Row, key: RowKey) => {
    event.preventDefault();
    try {
      noteOpened(key);
      saveRedirectTo(pathname + search);
      // If this throws, the error goes to `logFailure` and no editor opens, though the row and the
      // address are already noted.
      clickHandler?.();
      if (editCmd) navigate(editAddress(pathname, editCmd, editParams, row));
    } catch (error) {
      logFailure(error);
    }
  };
  return { open, isOpened: (key: RowKey) => key === openedId };
}
