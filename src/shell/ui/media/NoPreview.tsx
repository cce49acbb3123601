/*
 * Stands in for a viewer: one button downloads an archive, or opens a document or sheet elsewhere.
 * If that fails, the rejected promise becomes a dispatched failure message.
 */
import { tellFailure } from '~/core/requests/failureMessages';
import { useAppDispatch } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { Button } from '../buttons/Button';
import { downloadFile, openFile } from './openFile';

interface NoPreviewProps {
  kind: 'document' | 'sheet' | 'archive';
  media: string;
  /**
   * Has an effect only for archives, because `openFile` gets just the address.
   */
  fileName?: string;
}

/** Message for a file without a preview, with buttons to open or download it. */
export function NoPreview({ kind, media, fileName }: NoPreviewProps) {
  const dispatch = useAppDispatch();
  const t = useTranslate();
  // Returns the promise of either call, so that the button needs a single `catch` for both.
  const take = () => (kind === 'archive' ? downloadFile(media, fileName) : openFile(media));
  return (
    <div className="PreviewMedia__nopreview text-semibold">
      <p>{t('vyx.ui.nopreview')}</p>
      <p>{t(kind === 'archive' ? 'vyx.ui.previewdownload' : 'vyx.ui.previewelsewhere')}</p>
      <Button
        look="plain"
        clickHandler={() => take().catch((error) => dispatch(tellFailure(error, 'vyx.ui.loadfailed')))}
      >
        {t('vyx.ui.clickhere')}
      </Button>
    </div>
  );
}
