import { type ComponentProps, useEffect, useState } from 'react';
import { isImageFile } from '~/core/files/fileNames';
import './FileInput.css';

interface FileInputProps extends Omit<ComponentProps<'input'>, 'onChange'> {
  extensions?: readonly string[];
  /** null for none; then all of them, where several may be chosen */
  onChoose: (file: File | null, files: File[]) => void;
}

/** Covers the box around it, so that a click on it opens the dialog and a file can be dropped there. */
export const FileInput = ({ extensions, onChoose, ...control }: FileInputProps) => (
  <input
    type="file"
    className="inputFile"
    accept={extensions?.map((extension) => `.${extension}`).join(',')}
    {...control}
    onChange={({ target }) => {
      const files = Array.from(target.files ?? []);
      onChoose(files[0] ?? null, files);
      // The same file can be chosen again after a failure.
      target.value = '';
    }}
  />
);

/** The address of a chosen picture, for as long as it is shown. */
export function useFilePreview(file: File | null) {
  const [address, setAddress] = useState<string>();
  useEffect(() => {
    if (!file || !isImageFile(file.name)) return setAddress(undefined);
    const made = URL.createObjectURL(file);
    setAddress(made);
    return () => URL.revokeObjectURL(made);
  }, [file]);
  return address;
}
