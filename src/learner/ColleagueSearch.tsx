import { useEffect, useRef, useState } from 'react';
import { tellFailure } from '~/core/requests/failureMessages';
import { useAppDispatch } from '~/core/store/store';
import { Autocomplete } from '~/shell/ui/inputs/Autocomplete';

interface Colleague {
  id: string | number;
  name: string;
}

interface ColleagueSearchProps<Found extends Colleague> {
  label: string;
  find: (text: string) => Promise<Found[]>;
  /** Key of the text for a failed search, unless the service gives a reason. */
  failureKey: string;
  onChoose: (colleague: Found) => void;
}

export function ColleagueSearch<Found extends Colleague>(props: ColleagueSearchProps<Found>) {
  const { label, find, failureKey, onChoose } = props;
  const dispatch = useAppDispatch();
  const [found, setFound] = useState<Found[]>([]);
  const [isFetching, setIsFetching] = useState(false);
  /** The text of the newest search. Results of earlier searches are ignored. */
  const typed = useRef('');
  const searchRef = useRef<HTMLDivElement>(null);
  useEffect(() => searchRef.current?.querySelector('input')?.focus(), []);

  async function search(text: string) {
    typed.current = text;
    setIsFetching(text !== '');
    if (!text) return;
    try {
      const response = await find(text);
      if (typed.current !== text) return;
      setFound(response);
      setIsFetching(false);
    } catch (error) {
      // The field stays in its loading state: after a failure it must not say that no such colleague exists.
      if (typed.current === text) await dispatch(tellFailure(error, failureKey));
    }
  }

  return (
    <div ref={searchRef}>
      <Autocomplete
        isFetching={isFetching}
        placeholder={label}
        suggestions={found.map(({ id, name }) => ({ id, label: name }))}
        onChange={({ target }) => search(target.value)}
        onSuggestionSelected={({ id }) => {
          const chosen = found.find((colleague) => colleague.id === id);
          if (chosen) onChoose(chosen);
        }}
      />
    </div>
  );
}
