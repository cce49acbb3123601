import { useEffect, useEffectEvent, useState } from 'react';
import { useTranslate } from '~/core/translation/translate';
import { InputText } from '~/shell/ui/InputText';

const PAUSE_MS = 1000;

interface ListSearchProps {
  /** what is searched for now */
  value: string;
  onSearch: (text: string) => void;
  /** key of the prompt, which names the field too */
  placeholder: string;
  testId?: string;
}

/** Searches after a pause in typing, unless the list has closed by then. */
export function ListSearch({ value, onSearch, placeholder, testId }: ListSearchProps) {
  const t = useTranslate();
  const [text, setText] = useState(value);
  const [lastValue, setLastValue] = useState(value);
  const [sent, setSent] = useState(value);
  if (value !== lastValue) {
    setLastValue(value);
    // What was typed since the search went out stays; one from elsewhere, such as Back, is shown.
    if (value !== sent) setText(value);
    setSent(value);
  }

  const search = useEffectEvent(() => {
    setSent(text);
    onSearch(text);
  });
  useEffect(() => {
    if (text === value) return;
    const timer = setTimeout(() => search(), PAUSE_MS);
    return () => clearTimeout(timer);
  }, [text, value]);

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
