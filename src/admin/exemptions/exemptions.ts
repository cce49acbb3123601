import { query } from '~/core/requests/queries';
import { save } from '~/core/requests/saves';
import { selectIdentity } from '~/core/store/auth';
import type { AppThunk } from '~/core/store/store';
import { dateFault } from '~/core/time/dateFault';
import { parseDayFirstDateTime, serviceDateTime } from '~/core/time/dates';
import { refuseGone } from '../kit/changeStored';

/** A module of an environment with a person's exemption, in the service's own field names. */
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

/**
 * An exemption from a module. With both dates, such as "31/12/2026 23:59", the person can still do the module
 * in that period.
 */
export interface Exemption {
  isExempt: boolean;
  start: string;
  end: string;
}

/** Exemptions by the id of their module. */
export type Exemptions = Record<number, Exemption>;

export interface ExemptionSearch {
  competitionId: number | string;
  userLogin: string;
}

export const exemptionOf = (row: ExemptionRow): Exemption => ({
  isExempt: row.Dispensado,
  start: serviceDateTime(row.DataInicioParaRealizacao),
  end: serviceDateTime(row.DataTerminoParaRealizacao),
});

/** Translation key of the error in the dates, if any. */
export function faultOf({ isExempt, start, end }: Exemption): string | undefined {
  if (!isExempt || (!start && !end)) return;
  const fault = dateFault(start) ?? dateFault(end);
  if (fault) return fault;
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

/**
 * The date in the service's format. Invalid dates are sent as null: the disabled fields of a module without
 * an exemption may still contain some.
 */
const dateToSend = (text: string) =>
  text && !dateFault(text) ? `${String(parseDayFirstDateTime(text)).replace('T', ' ')}:00.000` : null;

/**
 * Saves changed exemptions. The service replaces the whole list, so the unchanged ones are loaded first and
 * sent as well. If the login belongs to another person by now, nothing is saved.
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
