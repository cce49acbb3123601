/*
 * Shows the state of an import as a translated label whose class name carries the status for
 * styling.
 */
import { useTranslate } from '~/core/translation/translate';
import type { ImportJob } from './importQueue';
import './QueueStatus.css';

const TEXTS: Record<ImportJob['jobStatus'], string> = {
  waiting: 'vyx.admin.QueueStatus.waiting',
  inprogress: 'vyx.admin.QueueStatus.inprogress',
  success: 'vyx.admin.QueueStatus.success',
  failed: 'vyx.admin.QueueStatus.failed',
  aborted: 'vyx.admin.QueueStatus.aborted',
};

/**
 * A status that `TEXTS` doesn't contain, which the types rule out but a response could still hold,
 * appears untranslated.
 */
export function QueueStatus({ data: { jobStatus } }: { data: Pick<ImportJob, 'jobStatus'> }) {
  const t = useTranslate();
  return (
    <span className={`QueueStatus QueueStatus--${jobStatus}`}>
      {TEXTS[jobStatus] ? t(TEXTS[jobStatus]) : jobStatus}
    </span>
  );
}
