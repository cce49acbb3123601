import { range } from 'es-toolkit';
import { useMemo } from 'react';
import { CERTIFICATE_FOLDER } from '~/core/certificates/backgroundAddress';
import { useTranslate } from '~/core/translation/translate';

/**
 * Common settings of the fields for a certificate's background picture. Each form adds the field's name and
 * label.
 */
export const backgroundField = {
  type: 'InputMediaLibrary',
  path: CERTIFICATE_FOLDER,
  extensions: ['jpg', 'png'],
  convertToFormat: 'jpg',
  enableCompression: true,
  hideInput: true,
  previewWidth: 240,
  previewHeight: 152,
  showMediaLibrary: true,
  sharedLibraryFiles: range(1, 6).map((number) => ({
    path: `_base/${CERTIFICATE_FOLDER}`,
    filename: `certificate0${number}.jpg`,
  })),
} as const;

/** Help text with the size for which certificates are designed. */
export function useSizeHelp(key: string, between = ': ') {
  const t = useTranslate();
  return useMemo(() => ({ help: `${t(key)}${between}1029x725 pixels` }), [t, key, between]);
}
