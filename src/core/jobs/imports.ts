import { failedResponseOf, isPassing } from '../http/apiError';
import { apiRequest, FILE_PATIENCE_MS } from '../http/httpClients';
import { logFailure } from '../log';
import { addNotificationError, addNotificationSuccess } from '../notifications/notices';
import { tellFailure } from '../requests/failureMessages';
import { query } from '../requests/queries';
import type { AppThunk } from '../store/store';
import { translateAsync } from '../translation/translate';

type Id = string | number;

/** Loads the template spreadsheet for an import, filled in for an environment, track or module. */
export const loadImportModel = (
  customerId: Id,
  model: string,
  { competitionId = '', trackId = '', roundId = '' }: { competitionId?: Id; trackId?: Id; roundId?: Id } = {},
) =>
  query<Blob>({
    url: `/${customerId}/imports/${model}`,
    method: 'post',
    data: { competition_id: [competitionId], track_id: [trackId], round_id: [roundId] },
    responseType: 'blob',
  });

/** Errors in one row of a spreadsheet. */
export interface ImportRowErrors {
  record_number: number | string;
  messages: string[];
}

/** Result of an upload. `results` lists the rows with errors. */
interface ImportResponse {
  results?: { success?: boolean } | ImportRowErrors[];
}

/** Thrown if the response to an upload was lost. The rows may have been imported. */
export class UnknownImport extends Error {}

/** Whether the service has refused the whole file, without importing any row. */
const isWrongFormat = (error: unknown) => {
  const { status = 0 } = failedResponseOf(error);
  return status >= 400 && status < 500 && status !== 401 && status !== 403;
};

export const uploadImportFile =
  (customerId: Id, model: string, file: File, customerToken: string): AppThunk<Promise<ImportResponse>> =>
  async (dispatch, getState) => {
    const tell = async (key: string) => dispatch(addNotificationError(await dispatch(translateAsync(key))));
    const data = new FormData();
    data.append('file', file);
    const url = `/${customerId}/${model}/importWorksheet`;
    const params = { customerToken };
    try {
      const response = await apiRequest<ImportResponse>(
        // The service responds only after it has imported all rows, so the request may take minutes.
        { url, method: 'post', params, data, fileTimeout: FILE_PATIENCE_MS },
        getState,
      );
      if (response.status !== 200) throw new UnknownImport();
      const { results } = response.data;
      if (!results || (Array.isArray(results) ? !results.length : results.success === true)) {
        const text = await dispatch(translateAsync('vyx.admin.ImportData.Clean'));
        dispatch(addNotificationSuccess(text));
      } else await tell('vyx.admin.ImportData.Faulty');
      return response.data;
    } catch (error) {
      logFailure(error);
      if (error instanceof UnknownImport || isPassing(error)) {
        await tell('vyx.admin.ImportData.MayBeIn');
        throw new UnknownImport();
      }
      if (isWrongFormat(error)) await tell('vyx.admin.ImportData.WrongFormat');
      else await dispatch(tellFailure(error, 'vyx.ui.notallowed'));
      throw error;
    }
  };
