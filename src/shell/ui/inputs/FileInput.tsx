import { type ComponentProps, useEffect, useState } from 'react';
import { isImageFile } from '~/core/files/fileNames';
import './FileInput.css';

interface FileInputProps extends Omit<ComponentProps<'input'>, 'onChange'> {
  extensions?: readonly string[];
  /** `file` is null if people chose none; `files` has all of them if several are allowed */
  onChoose: (file: File | null, files: File[]) => void;
}

/** An invisible file input over the surrounding box, for clicks and dropped files. */
export const FileInput = ({ extensions, onChoose, ...control }: FileInputProps) => (
  <input
    type="file"
    className="inputFile"
    accept={extensions?.map((extension) => `.${extension}`).join(',')}
    {...control}
    onChange={({ target }) => {
      const files = Array.from(target.files ?? []);
      onChoose(files[0] ?? null, files);
      // Clears the input, because browsers report no change if people choose the same file again, such as
      // after a failed upload.
      target.value = '';
    }}
  />
);

/** Address of the chosen picture. The address becomes invalid when the component is gone. */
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
