import type { SyntheticEvent } from 'react';
import { useLocation, useNavigate } from 'react-router';
import { getGeneralCatchError } from '~/core/errors';
import { saveRedirectTo } from '~/core/redirectTo';
import { editAddress } from './editAddress';
import type { TableProps } from './types';

/** Opens a row's editor over the page, remembering where people came from. */
export function useRowEditor<Row extends object>({
  editCmd = '',
  editParams = {},
  clickHandler,
}: TableProps<Row>) {
  const { pathname, search } = useLocation();
  const navigate = useNavigate();

  return (event: SyntheticEvent, row: Row) => {
    event.preventDefault();
    try {
      saveRedirectTo(pathname + search);
      clickHandler?.();
      navigate(editAddress(pathname, editCmd, editParams, row));
    } catch (error) {
      getGeneralCatchError(error);
    }
  };
}
