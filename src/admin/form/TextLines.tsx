import { isEqual } from 'es-toolkit';
import { type ComponentProps, useState } from 'react';
import { useTranslate } from '~/core/translation/translate';
import { TextArea } from '~/shell/ui/TextArea';

interface TextLinesProps extends Omit<ComponentProps<typeof TextArea>, 'value' | 'onChange'> {
  value?: string[] | null;
  onChange: (texts: string[]) => void;
}

const textsIn = (typed: string) =>
  typed
    .split('\n')
    .map((line) => line.trim())
    .filter(Boolean);

/** A list of short texts, one on each line. */
export function TextLines({ value, onChange, ...props }: TextLinesProps) {
  const t = useTranslate();
  /** the lines with the empty one at their end, which is there to be filled in */
  const [typed, setTyped] = useState('');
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
