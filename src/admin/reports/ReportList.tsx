/*
 * Loads the report catalogue for the customer and shows a spinner, an error with a retry button,
 * or the list, depending on the state of the load.
 */
import { selectIdentity } from '~/core/store/auth';
import { selectResults } from '~/core/store/entities';
import { useAppSelector } from '~/core/store/store';
import { Spinner } from '~/shell/ui/display/Spinner';
import { LoadFailed } from '../kit/LoadFailed';
import { useScreenLoad } from '../kit/useScreenLoads';
import { loadReportsLegacy } from './catalogue';
import './ReportList.css';
import { ReportListReports } from './ReportListReports';

/** The reports that an administrator may run. */
export default function ReportList() {
  const { customerId } = useAppSelector(selectIdentity);
  const { status, error, loadAgain } = useScreenLoad('reportsLegacy', loadReportsLegacy(customerId));
  // The entries come from the store, not from the load's result, and are passed on only once the
  // status is 'loaded'.
  const entries = useAppSelector((state) => selectResults(state, 'reportsLegacy'));
  return (
    <div className="ReportList" id="step1_Report">
      {status === 'loading' && <Spinner />}
      {status === 'failed' && <LoadFailed error={error} onRetry={loadAgain} />}
      {status === 'loaded' && <ReportListReports entries={entries} />}
    </div>
  );
}
