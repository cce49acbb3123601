/*
 * Edits a list of strings as a text area with one entry per line. The text stays as typed in local
 * state, while the parent gets only the trimmed lines that aren't empty.
 */
import { isEqual } from 'es-toolkit';
import { type ComponentProps, useState } from 'react';
import { useTranslate } from '~/core/translation/translate';
import { TextArea } from '~/shell/ui/inputs/TextArea';

interface TextLinesProps extends Omit<ComponentProps<typeof TextArea>, 'value' | 'onChange'> {
  value?: string[] | null;
  onChange: (texts: string[]) => void;
}

/**
 * Typing " a ", an empty line and "b" gives ["a", "b"].
 */
const textsIn = (typed: string) =>
  typed
    .split('\n')
    .map((line) => line.trim())
    .filter(Boolean);

export function TextLines({ value, onChange, ...props }: TextLinesProps) {
  const t = useTranslate();
  /** the typed text with its empty lines, which `value` leaves out */
  const [typed, setTyped] = useState('');
  // The typed text is shown as long as it still stands for `value`; otherwise a new line break
  // would vanish at once. A different list from the parent replaces it.
  const texts = value ?? [];
  return (
    <TextArea
      placeholder={t('vyx.admin.FormEngine.OnePerLine')}
      {...props}
      value={isEqual(textsIn(typed), texts) ? typed : texts.join('\n')}
      onChange={({ target }) => {
        setTyped(target.value);
        onChange(textsIn(target.value));
      }}
    />
  );
}
