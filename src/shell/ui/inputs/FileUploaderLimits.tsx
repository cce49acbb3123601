/*
 * Lists the size limits for pictures and other files, in megabytes.
 */
import type { SizeLimits } from '~/core/files/uploadLimits';
import { useTranslate } from '~/core/translation/translate';

/** Shows the company's limits for file sizes. */
export function FileUploaderLimits({ image, file }: SizeLimits) {
  const t = useTranslate();
  // Null means that there is no limit to show. A limit of 0 still appears, as "0 MB".
  if (image === null && file === null) return null;
  return (
    <div className="FileUploader__FilesValids__Info text-sm">
      {image !== null && <p>{`${t('vyx.admin.MsgMaximumFileSizeImage')} ${image} MB`}</p>}
      {file !== null && <p>{`${t('vyx.admin.MsgMaximumFileSize')} ${file} MB`}</p>}
    </div>
  );
}
