/*
 * Loads the detailed rows of a chart and shows them in a `ResultTable`. The value of `rows` picks
 * the request, and the filter and range go along with it. The states are checked in a fixed order:
 * loading, failed, empty, and only then the table.
 */
import { useState } from 'react';
import { useRequest } from '~/core/requests/useRequest';
import { selectIdentity } from '~/core/store/auth';
import { useAppSelector } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { FriendlyWarningMessage } from '~/shell/ui/display/FriendlyWarningMessage';
import { Spinner } from '~/shell/ui/display/Spinner';
import { LoadFailed } from '../../kit/LoadFailed';
import { ResultTable } from '../../results/ResultTable';
import type { ColumnVisibility } from '../../results/TableColumnsModal';
import { type Counted, queryChartDetail, queryRoundsWithoutParticipation } from '../chartRequests';
import type { ChartEntry } from '../overview/chartRegistry';

interface DetailTableProps extends Pick<Counted, 'filter' | 'range'> {
  /**
   * Either 'withoutParticipation', which has its own address at the service, or the key of a
   * chart.
   */
  rows: ChartEntry['tables'][number]['rows'];
  /** name of the downloaded file */
  name: string;
}

const WORDS = {
  displaying: 'vyx.admin.AnalyticsDetail.LblDisplaying',
  of: 'vyx.admin.AnalyticsDetail.LblThe',
  rows: '',
  columns: 'vyx.admin.AnalyticsDetail.DisplayColumns',
};

/** A table with the detailed figures of a chart. The service decides on the columns. */
export function DetailTable({ rows, name, ...counted }: DetailTableProps) {
  const t = useTranslate();
  const { customerId } = useAppSelector(selectIdentity);
  // Kept here rather than in the table, because the spinner replaces the table while other figures
  // load. The choice of columns survives that; it is undefined until somebody makes one.
  const [columns, setColumns] = useState<ColumnVisibility>();
  const { status, data, error, loadAgain } = useRequest(
    rows === 'withoutParticipation'
      ? queryRoundsWithoutParticipation(customerId, counted)
      : queryChartDetail(customerId, rows, counted),
  );
  if (status === 'loading') return <Spinner />;
  // This has to come before the check for rows. Otherwise a failed request would look like a
  // period without figures.
  if (error) return <LoadFailed error={error} onRetry={loadAgain} />;
  const results = data?.Detail?.results;
  // Covers both a missing list, such as after a 404, which `fetchOnce` turns into an empty object,
  // and a list without rows.
  if (!results?.length)
    return (
      <FriendlyWarningMessage
        title={t('vyx.admin.AnalyticsDetail.ThereIsNothingToDisplay')}
        description={t('vyx.admin.AnalyticsDetail.ThereIsNothingToDisplayDescription')}
      />
    );
  return (
    <ResultTable
      rows={results}
      columnsVisible={columns}
      onChangeColumns={setColumns}
      name={name}
      words={WORDS}
      toolsClass="AnalyticsDetail__tableHeader"
      tableClass="AnalyticsDetail__tableContainer"
    />
  );
}
