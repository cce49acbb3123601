/*
 * Shows a card that downloads a report for the current year and saves it under a name made from
 * the company and the title. isComing both blocks a second download and shows the spinner.
 */
import { useState } from 'react';
import { exportFileName } from '~/core/files/exportFileName';
import { saveFile } from '~/core/files/saveFile';
import { logFailure } from '~/core/log';
import { query } from '~/core/requests/queries';
import { trackAnalyticsEvent } from '~/core/statistics/analytics';
import { selectIdentity } from '~/core/store/auth';
import { useAppDispatch, useAppSelector } from '~/core/store/store';
import { Spinner } from '~/shell/ui/display/Spinner';
import { ReportListReportsV2Card } from './ReportListReportsV2Card';

/** A report made for a single company. It has no filters, and is downloaded as a file. */
export function ScoreReport({ title, path }: { title: string; path: string }) {
  const dispatch = useAppDispatch();
  const { customerId } = useAppSelector(selectIdentity);
  const [isComing, setIsComing] = useState(false);

  async function download() {
    // Stands before the tracking, so clicks during a download are not counted either.
    if (isComing) return;
    dispatch(trackAnalyticsEvent('Relatórios', title));
    setIsComing(true);
    // The year follows the local clock of the browser at the time of the click.
    const params = { year: new Date().getFullYear() };
    // A failed request goes to logFailure, so the await still ends normally and the spinner is
    // taken away.
    await dispatch(query<Blob>({ url: `/${customerId}/${path}`, params, responseType: 'blob' })).then(
      (file) => saveFile(file, exportFileName(customerId, title)),
      logFailure,
    );
    setIsComing(false);
  }
  return (
    <>
      <ReportListReportsV2Card description={title} onOpen={download} />
      {isComing && <Spinner fullscreen showWaitingMessages />}
    </>
  );
}
