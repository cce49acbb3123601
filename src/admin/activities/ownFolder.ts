import { useMemo } from 'react';
import { useWatch } from 'react-hook-form';
import { fileExtension, stripFileExtension, uniqueFileName } from '~/core/files/fileNames';

/**
 * Path of the folder with an activity's files. A new activity has no id yet, so a unique text takes its
 * place.
 */
export const ownFolder = (id: number | string | undefined) => `atividades/atividade${id}`;

/**
 * The upload folder for a file field. Each upload gets a new folder, because the service stores converted
 * versions beside the file. Older files stay in the activity's folder.
 */
export function useNewFolder() {
  const [id, ...files] = useWatch({ name: ['activity_id', 'file', 'file_upload'] });
  const file = files.filter(Boolean).join();
  return useMemo(() => {
    const isOlder = file && !file.includes('http');
    return { path: ownFolder(isOlder ? id : uniqueFileName(id && String(id))) };
  }, [id, file]);
}

/** Learners' players for videos and sound expect an address without the file's extension. */
export const recordingAt = (address: string) => ({
  url: stripFileExtension(address),
  extension: fileExtension(address),
});
