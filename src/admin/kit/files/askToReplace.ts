/*
 * Keeps an upload from silently replacing a file. The thunk lists the company's folder and looks
 * for the name; only a match leads to a question, whose answer becomes the result.
 */
import { type FileManagerEntry, loadFileManager } from '~/core/files/fileManager';
import { ask } from '~/core/notifications/ask';
import { query } from '~/core/requests/queries';
import { selectIdentity } from '~/core/store/auth';
import type { AppThunk } from '~/core/store/store';
import { fillPlaceholders } from '~/core/translation/placeholders';
import { translateAsync } from '~/core/translation/translate';

/** Whether a file may be stored under a name: yes if the name is free, otherwise people decide. */
export const askToReplace =
  (folder: string, filename: string): AppThunk<Promise<boolean>> =>
  async (dispatch, getState) => {
    const { customerId } = selectIdentity(getState());
    const request = loadFileManager(customerId, folder).options();
    const { results = [] } = await dispatch(query<{ results?: FileManagerEntry[] }>(request));
    // The comparison is exact: `Logo.png` doesn't match a stored `logo.png`.
    if (!results.some((file) => file.filename === filename)) return true;
    const question = await dispatch(translateAsync('vyx.admin.MediaLibrary.Replace'));
    const message = fillPlaceholders(question, { filename });
    // A question that ends without a confirmation counts as a no.
    return (await dispatch(ask<true>((answer) => ({ message, onConfirm: answer(true) })))) ?? false;
  };
