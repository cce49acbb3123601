import { useMemo } from 'react';
import { useWatch } from 'react-hook-form';
import { fileExtension, stripFileExtension, uniqueFileName } from '~/core/files/fileNames';

/** Where an activity's files lie below the company's folder, by its id or a name that no other folder has. */
export const ownFolder = (id: number | string | undefined) => `atividades/atividade${id}`;

/**
 * For a field of stored files: each upload has a folder to itself, where the service lays what it makes of the file. A
 * file without an address is an older one, in the activity's own.
 */
export function useNewFolder() {
  const [id, ...files] = useWatch({ name: ['activity_id', 'file', 'file_upload'] });
  const file = files.filter(Boolean).join();
  return useMemo(() => {
    const isOlder = file && !file.includes('http');
    return { path: ownFolder(isOlder ? id : uniqueFileName(id && String(id))) };
  }, [id, file]);
}

/** A film or a sound as its player takes it. */
export const recordingAt = (address: string) => ({
  url: stripFileExtension(address),
  extension: fileExtension(address),
});
