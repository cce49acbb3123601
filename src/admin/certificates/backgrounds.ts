import { range } from 'es-toolkit';
import { useMemo } from 'react';
import { storedFileAddress } from '~/core/files/fileAddresses';
import { useTranslate } from '~/core/translation/translate';

const FOLDER = 'certificados';

/** The address of a background, which older records and new uploads know by its file's name alone. */
export const backgroundAddress = (customerId: string, file: string) =>
  /^https?:/.test(file) ? file : storedFileAddress(`${customerId}/${FOLDER}`, file);

/** What a field for the picture behind a certificate's page is like, beside its name and its texts. */
export const backgroundField = {
  type: 'InputMediaLibrary',
  path: FOLDER,
  extensions: ['jpg', 'png'],
  convertToFormat: 'jpg',
  enableCompression: true,
  hideInput: true,
  previewWidth: 240,
  previewHeight: 152,
  showMediaLibrary: true,
  sharedLibraryFiles: range(1, 6).map((number) => ({
    path: `_base/${FOLDER}`,
    filename: `certificate0${number}.jpg`,
  })),
} as const;

/** Help that names the size for which certificates are designed. */
export function useSizeHelp(key: string, between = ': ') {
  const t = useTranslate();
  return useMemo(() => ({ help: `${t(key)}${between}1029x725 pixels` }), [t, key, between]);
}
