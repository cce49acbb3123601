import { createContext, useContext, useEffect, useMemo, useRef } from 'react';
import { getGeneralCatchError } from '~/core/errors';
import { deleteFileManagerAsync } from '~/core/files/fileManager';
import { isPassing } from '~/core/http/apiError';
import { useAppDispatch } from '~/core/store/store';
import type { SaveForm } from '../form/useFormSave';

interface Upload {
  customerId: string;
  path: string;
  filename: string;
}

interface UploadKeeper {
  /** a file that was stored while the form was open, under a name that no other has */
  note: (upload: Upload) => void;
}

export const UploadKeeperContext = createContext<UploadKeeper | undefined>(undefined);
export const useUploadKeeper = () => useContext(UploadKeeperContext);

/** Deletes, when the form closes, what was uploaded in it and named by no save. What was stored before stays. */
export function useUnsavedUploads() {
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
  return useMemo(() => {
    function keep(values: unknown) {
      const saved = JSON.stringify(values);
      unsaved.current = unsaved.current.filter(({ filename }) => !saved.includes(filename));
    }
    return {
      note: (upload: Upload) => void unsaved.current.push(upload),
      /** The same save; what its record names stays, also when something after the record fails. */
      keptBy:
        <Values>(save: SaveForm<Values>): SaveForm<Values> =>
        async (values, tell) => {
          try {
            await save(values, (known) => {
              keep(values);
              tell(known);
            });
            keep(values);
          } catch (error) {
            // The service may have saved what it gave no answer to.
            if (isPassing(error)) keep(values);
            throw error;
          }
        },
    };
  }, []);
}
