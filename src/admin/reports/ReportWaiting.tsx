import { openUrl } from '~/core/addresses/addresses';
import { useTranslate } from '~/core/translation/translate';
import { Button } from '~/shell/ui/buttons/Button';
import { MessageAlert } from '~/shell/ui/display/MessageAlert';
import { ProgressBar } from '~/shell/ui/display/ProgressBar';
import { Spinner } from '~/shell/ui/display/Spinner';

interface ReportWaitingProps {
  /** it can't be told just now how the report is */
  isLost: boolean;
  /** of its rows, in percent, once they are on their way */
  progress?: number;
  /** of the same rows */
  sheetAddress?: string;
  /** back to the filters or, without any, asks for it anew: it may never come */
  onLeave?: () => void;
  hasFilters: boolean;
}

/** Stands in the place of a report that is being made. */
export function ReportWaiting(props: ReportWaitingProps) {
  const { isLost, progress, sheetAddress, onLeave, hasFilters } = props;
  const t = useTranslate();
  return (
    <div className="ReportWaiting">
      <Spinner showWaitingMessages />
      {progress !== undefined && <ProgressBar percent={`${progress}%`} showPercent />}
      {sheetAddress && (
        <Button type="2" size="2" icon="download" clickHandler={() => openUrl(sheetAddress)}>
          {t('vyx.admin.ReportFilterList.DownloadFilter')}
        </Button>
      )}
      {isLost && <MessageAlert type="warning">{t('vyx.admin.ReportView.Lost')}</MessageAlert>}
      {onLeave && (
        <>
          <p>{t('vyx.admin.ReportView.GoesOn')}</p>
          <Button type="2" size="2" clickHandler={onLeave}>
            {t(hasFilters ? 'vyx.admin.ReportView.BackToFilters' : 'vyx.admin.ReportView.RunAgain')}
          </Button>
        </>
      )}
    </div>
  );
}
