import { query } from '~/core/http/queries';
import { save } from '~/core/http/saves';
import { selectIdentity } from '~/core/store/auth';
import type { AppThunk } from '~/core/store/store';
import { parseDayFirstDateTime, serviceDateTime } from '~/core/time/dates';
import { refuseGone } from '../kit/changeStored';

/** A module of an environment with a person's exemption; the names are the service's own. */
export interface ExemptionRow {
  RodadaID: number;
  Trilha: string;
  Nome: string;
  DataInicio: string | null;
  DataTermino: string | null;
  Dispensado: boolean;
  DataInicioParaRealizacao: string | null;
  DataTerminoParaRealizacao: string | null;
  UsuarioID: number;
}

/** Spared a module for good, or with both dates, as "31/12/2026 23:59", but for the time in which it can be done. */
export interface Exemption {
  isExempt: boolean;
  start: string;
  end: string;
}

/** By the module's id. */
export type Exemptions = Record<number, Exemption>;

/** Whose modules of which environment. */
export interface ExemptionSearch {
  competitionId: number | string;
  userLogin: string;
}

export const exemptionOf = (row: ExemptionRow): Exemption => ({
  isExempt: row.Dispensado,
  start: serviceDateTime(row.DataInicioParaRealizacao),
  end: serviceDateTime(row.DataTerminoParaRealizacao),
});

/** Key of what is wrong with the dates. */
export function faultOf({ isExempt, start, end }: Exemption): string | undefined {
  if (!isExempt || (!start && !end)) return;
  if (!start || !end) return 'vyx.admin.ExemptionList.oneDateMissing';
  return parseDayFirstDateTime(start) < parseDayFirstDateTime(end)
    ? undefined
    : 'vyx.admin.ExemptionList.dateWarning';
}

export const fetchUserDismissals = (customerId: string, search: ExemptionSearch, silent = true) =>
  query<{ results?: ExemptionRow[] }>(
    { url: `/${customerId}/users/userDismissal`, params: { ...search } },
    { silent },
  );

const dateToSend = (text: string) =>
  text ? `${String(parseDayFirstDateTime(text)).replace('T', ' ')}:00.000` : null;

/**
 * Saves the changed exemptions of a person. The service takes the whole list, so the others go out as they are stored
 * now. The login may belong to another person by now, which is checked first.
 */
export const postUserDismissalsV2 =
  (search: ExemptionSearch, userId: number, changed: Exemptions): AppThunk<Promise<unknown>> =>
  async (dispatch, getState) => {
    const { customerId } = selectIdentity(getState());
    const { results = [] } = await dispatch(fetchUserDismissals(customerId, search, false));
    const own = results.filter(({ UsuarioID }) => UsuarioID === userId);
    if (!own.length) return dispatch(refuseGone());
    const data = own
      .map((row) => {
        const { isExempt, start, end } = changed[row.RodadaID] ?? exemptionOf(row);
        return {
          customer_id: customerId,
          start_date: dateToSend(start),
          end_date: dateToSend(end),
          delete: !isExempt,
          user_id: row.UsuarioID,
          round_id: row.RodadaID,
        };
      })
      .sort((one, other) => one.round_id - other.round_id);
    return dispatch(save({ url: `/${customerId}/users/userDismissalV2`, method: 'post', data }));
  };
