import { createContext, useContext, useEffect, useMemo, useRef } from 'react';
import { getGeneralCatchError } from '~/core/errors';
import { deleteFileManagerAsync } from '~/core/files/fileManager';
import { useAppDispatch } from '~/core/store/store';

interface Upload {
  customerId: string;
  path: string;
  filename: string;
}

interface UploadKeeper {
  /** a file that was stored while the form was open, under a name that no other has */
  note: (upload: Upload) => void;
  /** keeps those that saved values name */
  keep: (values: unknown) => void;
}

export const UploadKeeperContext = createContext<UploadKeeper | undefined>(undefined);
export const useUploadKeeper = () => useContext(UploadKeeperContext);

/** Deletes, when the form closes, what was uploaded in it and named by no save. What was stored before stays. */
export function useUnsavedUploads(): UploadKeeper {
  const dispatch = useAppDispatch();
  const unsaved = useRef<Upload[]>([]);
  useEffect(
    () => () => {
      for (const { customerId, path, filename } of unsaved.current.splice(0)) {
        dispatch(deleteFileManagerAsync(customerId, path, filename, false)).catch(getGeneralCatchError);
      }
    },
    [dispatch],
  );
  return useMemo(
    () => ({
      note: (upload) => unsaved.current.push(upload),
      keep(values) {
        const saved = JSON.stringify(values);
        unsaved.current = unsaved.current.filter(({ filename }) => !saved.includes(filename));
      },
    }),
    [],
  );
}
