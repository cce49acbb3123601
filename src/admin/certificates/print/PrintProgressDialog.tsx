/*
 * Shows a bar and a line of text while certificates are read and their file is made. Both are
 * worked out from read and count alone, and closing the dialog cancels the run just as the button
 * does.
 */
import { fillPlaceholders } from '~/core/translation/placeholders';
import { useTranslate } from '~/core/translation/translate';
import { Button } from '~/shell/ui/buttons/Button';
import { ProgressBar } from '~/shell/ui/display/ProgressBar';
import { WorkDialog } from '../../kit/host/WorkDialog';
import './PrintProgressDialog.css';
import type { PrintProgress } from './usePrintAll';

interface PrintProgressDialogProps extends PrintProgress {
  onCancel: () => void;
}

/** Shows the progress of a file with many certificates, and lets people cancel. */
export function PrintProgressDialog({ read, count, onCancel }: PrintProgressDialogProps) {
  const t = useTranslate();
  // Until the people are found, count is undefined and the bar stays at 0%. With 30 of 40 read it
  // stands at 75%; at 40 of 40 the text changes to the making of the file.
  const isRead = count !== undefined && read >= count;
  const text = isRead
    ? t('vyx.admin.CertificatePrint.MakingFile')
    : fillPlaceholders(t('vyx.admin.CertificatePrint.Reading'), { read, count: count ?? '…' });
  return (
    <WorkDialog
      small
      title={t('vyx.admin.CertificatePrint.Preparing')}
      customClass="PrintProgressDialog"
      hasChanges
      onClose={onCancel}
    >
      <ProgressBar percent={`${count ? (100 * read) / count : 0}%`} />
      <p>{text}</p>
      <Button look="outlined" size="small" clickHandler={onCancel}>
        {t('vyx.all.cancel')}
      </Button>
    </WorkDialog>
  );
}
