import { openUrl } from '~/core/addresses/addresses';
import { isImageFile } from '~/core/files/fileNames';
import { logFailure } from '~/core/log';
import { useTranslate } from '~/core/translation/translate';
import { FILE_EXTENSIONS } from '~/data/fileExtensions';
import { MediaLibrary } from '../kit/files/MediaLibrary';

const KINDS = [
  'presentation',
  'audios',
  'spreadsheet',
  'text',
  'videos',
  'compressedFile',
  'imagesWithGif',
  'stylesheets',
] as const;
const EXTENSIONS = KINDS.flatMap((kind) => FILE_EXTENSIONS[kind].extensions);

/** Replaces the browser's own copy of a picture, which pages may otherwise show for days. */
const renewCopy = (url: string) => {
  if (isImageFile(url)) fetch(url, { cache: 'reload', mode: 'no-cors' }).catch(logFailure);
};

/** Lists all files of the company. A press on a stored file opens it in a new window. */
export function FileManager({ onClose }: { onClose: () => void }) {
  const t = useTranslate();
  return (
    <MediaLibrary
      title={t('vyx.admin.OtherConfigList.FileManager')}
      path=""
      allowFolderNav
      extensions={EXTENSIONS}
      onFileSelect={({ url, isNew }) => (isNew ? renewCopy(url) : openUrl(url))}
      onClickOutside={onClose}
    />
  );
}
