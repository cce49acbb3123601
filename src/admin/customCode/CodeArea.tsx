import { useController } from 'react-hook-form';
import { TextArea } from '~/shell/ui/inputs/TextArea';
import './CodeArea.css';
import type { CustomCodeValues } from './customCode';

interface CodeAreaProps {
  name: keyof CustomCodeValues;
  id: string;
  /** name for screen readers */
  ariaLabel: string;
  disabled?: boolean;
}

/** A text area for code, as a field of the surrounding form. */
export function CodeArea({ name, ...area }: CodeAreaProps) {
  const { field } = useController<CustomCodeValues>({ name });
  return (
    <TextArea
      {...area}
      customClass="CodeArea"
      rows={20}
      maxLength={999_999}
      spellCheck={false}
      value={field.value}
      onChange={({ target }) => field.onChange(target.value)}
    />
  );
}
