import { openUrl } from '~/core/addresses/addresses';
import { useTranslate } from '~/core/translation/translate';
import { Button } from '~/shell/ui/buttons/Button';
import { MessageAlert } from '~/shell/ui/display/MessageAlert';
import { ProgressBar } from '~/shell/ui/display/ProgressBar';
import { Spinner } from '~/shell/ui/display/Spinner';

interface ReportWaitingProps {
  /** true while the status of the report can't be loaded */
  isLost: boolean;
  /** loaded part of the rows in percent, once loading has begun */
  progress?: number;
  /** address of a spreadsheet with the rows */
  sheetAddress?: string;
  /** goes back to the filters; for a report without filters, requests it again */
  onLeave?: () => void;
  hasFilters: boolean;
}

/** Shown while a report is being made or loaded. */
export function ReportWaiting(props: ReportWaitingProps) {
  const { isLost, progress, sheetAddress, onLeave, hasFilters } = props;
  const t = useTranslate();
  return (
    <div className="ReportWaiting">
      <Spinner showWaitingMessages />
      {progress !== undefined && <ProgressBar percent={`${progress}%`} showPercent />}
      {sheetAddress && (
        <Button look="outlined" size="small" icon="download" clickHandler={() => openUrl(sheetAddress)}>
          {t('vyx.admin.ReportFilterList.DownloadFilter')}
        </Button>
      )}
      {isLost && <MessageAlert type="warning">{t('vyx.admin.ReportView.Lost')}</MessageAlert>}
      {onLeave && (
        <>
          <p>{t('vyx.admin.ReportView.GoesOn')}</p>
          <Button look="outlined" size="small" clickHandler={onLeave}>
            {t(hasFilters ? 'vyx.admin.ReportView.BackToFilters' : 'vyx.admin.ReportView.RunAgain')}
          </Button>
        </>
      )}
    </div>
  );
}
