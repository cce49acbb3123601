/*
 * Fetches the spreadsheet for an import and uploads the completed one. The upload thunk turns the
 * outcome into one notice, then hands the response data to its caller or rethrows the error.
 */
import { apiRequest } from './http/httpClients';
import { query } from './http/queries';
import { addNotificationError, addNotificationSuccess } from './notices';
import type { AppThunk } from './store/store';

type Id = string | number;

/** The spreadsheet that an import of this kind expects, filled in for the given environment, track or module. */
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

/** What became of an uploaded spreadsheet; `results` tells of rows with problems. */
export interface ImportAnswer {
  /**
   * Missing or null counts as an import without problems, and so does `success: true`. Anything
   * else shows the notice about problem rows.
   */
  results?: { success?: boolean; [field: string]: unknown };
}

const WRONG_FORMAT =
  'O formato do arquivo que você está tentando importar é incompatível com a importação selecionada.';

/**
 * Resolves even when rows had problems: `{ results: { success: false } }` with status 200 shows an
 * error notice, yet the caller still receives the data and can list the details. It rejects only
 * after a notice has been shown.
 */
export const uploadImportFile =
  (customerId: Id, model: string, file: File, customerToken: string): AppThunk<Promise<ImportAnswer>> =>
  async (dispatch, getState) => {
    const data = new FormData();
    data.append('file', file);
    const url = `/${customerId}/${model}/importWorksheet`;
    try {
      const answer = await apiRequest<ImportAnswer>(
        { url, method: 'post', params: { customerToken }, data },
        getState,
      );
      // Thrown inside the `try`, so that another status takes the same way as a failed request:
      // notice first, then rejection.
      if (answer.status !== 200) throw new Error(WRONG_FORMAT);
      const { results } = answer.data;
      dispatch(
        !results || results.success === true
          ? addNotificationSuccess('Arquivo importado sem erros!')
          : addNotificationError(
              'Foram identificados problemas nos dados de sua planilha. Confira detalhes os abaixo.',
            ),
      );
      return answer.data;
    } catch (error) {
      dispatch(addNotificationError(WRONG_FORMAT));
      throw error;
    }
  };
