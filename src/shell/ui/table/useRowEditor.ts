import type { SyntheticEvent } from 'react';
import { useLocation, useNavigate } from 'react-router';
import { getGeneralCatchError } from '~/core/errors';
import { saveRedirectTo } from '~/core/redirectTo';
import { editAddress } from './editAddress';
import type { RowKey, TableProps } from './types';

/** The row whose editor was opened last, and the entry of the history in which its list stands. */
let opened: { entry: string; row: RowKey } | undefined;

/** Opens a row's editor over the page, remembering where people came from; knows that row when they are back. */
export function useRowEditor<Row extends object>({
  editCmd = '',
  editParams = {},
  clickHandler,
}: TableProps<Row>) {
  const { pathname, search, key: entry } = useLocation();
  const navigate = useNavigate();

  const isOpened = (key: RowKey) => opened?.entry === entry && opened.row === key;
  const open = (event: SyntheticEvent, row: Row, key: RowKey) => {
    event.preventDefault();
    try {
      opened = { entry, row: key };
      saveRedirectTo(pathname + search);
      clickHandler?.();
      navigate(editAddress(pathname, editCmd, editParams, row));
    } catch (error) {
      getGeneralCatchError(error);
    }
  };
  return { open, isOpened };
}
