import { useState } from 'react';
import { useTimeout } from '~/core/time/useTimeout';
import { useTranslate } from '~/core/translation/translate';
import { InputText } from '~/shell/ui/inputs/InputText';

const PAUSE_MS = 1000;

interface ListSearchProps {
  /** search text that the list is filtered by now */
  value: string;
  onSearch: (text: string) => void;
  /** translation key of the placeholder text, which is also the field's label */
  placeholder: string;
  testId?: string;
}

/** Searches one second after the last keystroke. */
export function ListSearch({ value, onSearch, placeholder, testId }: ListSearchProps) {
  const t = useTranslate();
  const [text, setText] = useState(value);
  const [lastValue, setLastValue] = useState(value);
  const [sent, setSent] = useState(value);
  if (value !== lastValue) {
    setLastValue(value);
    // Text typed since the last search stays; a search text that comes from elsewhere, such as Back, replaces
    // it.
    if (value !== sent) setText(value);
    setSent(value);
  }

  function search() {
    setSent(text);
    onSearch(text);
  }
  useTimeout(search, text === value ? null : PAUSE_MS, text);

  return (
    <InputText
      name="search"
      type="search"
      customClass="EditorDefaultList__search"
      testId={testId}
      placeholder={t(placeholder)}
      value={text}
      onChange={({ target }) => setText(target.value)}
    />
  );
}
