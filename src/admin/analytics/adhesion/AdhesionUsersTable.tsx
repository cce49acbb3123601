/*
 * Turns the result rows into texts that can be shown and hands them to the shared table. Flags and
 * statuses are translated here, while the date is passed on as it came and left to its column to
 * format.
 */
import { useTranslate } from '~/core/translation/translate';
import { ATTEMPT_STATUSES } from '~/data/attemptStatuses';
import { Table } from '~/shell/ui/table/Table';
import type { AdhesionScoreRow } from './adhesion';

/** The result of each person in a group for one module. */
export function AdhesionUsersTable({ rows }: { rows: AdhesionScoreRow[] }) {
  const t = useTranslate();
  const data = rows.map(({ login, user_name, finalization_date, is_exempted, attempt_status_id = '' }) => {
    // A status that ATTEMPT_STATUSES doesn't know is shown by its raw id, and a missing one as an
    // empty cell.
    const status = ATTEMPT_STATUSES[attempt_status_id];
    return {
      ...{ login, user_name, finalization_date },
      is_exempted: t(is_exempted ? 'general_yes' : 'general_no'),
      attempt_status_id: status ? t(status) : attempt_status_id,
    };
  });
  return (
    <Table
      data={data}
      columns={{
        login: { label: t('vyx.admin.RoundFormAttempts.Login') },
        user_name: { label: t('vyx.admin.AnalyticsFilterModal.Name') },
        finalization_date: { label: t('vyx.admin.AdhesionUsersTable.Done'), date: 'time' },
        is_exempted: { label: t('vyx.admin.AdhesionUsersTable.Exempted') },
        attempt_status_id: { label: t('vyx.admin.RoundFormAttempts.Status') },
      }}
    />
  );
}
