import { useState } from 'react';
import { useTranslate } from '~/core/translation/translate';
import { Button } from '~/shell/ui/Button';
import { OptionTextRow } from '~/shell/ui/OptionTextRow';
import { useOpenWork } from '../host/useOpenWork';
import './AddOrRemove.css';

interface AddOrRemoveProps {
  /** the name of a new one until another is typed */
  newName: string;
  /** creates one; resolves once it is there */
  onAdd: (name: string) => Promise<unknown>;
  /** without it there is nothing to remove */
  onRemove?: () => void;
}

/** Adds to the list of a select beside it, or removes what is chosen there. */
export function AddOrRemove({ newName, onAdd, onRemove }: AddOrRemoveProps) {
  const t = useTranslate();
  const [typed, setTyped] = useState<string>();
  useOpenWork({ hasChanges: () => Boolean(typed) && typed !== newName });

  return (
    <div className="AddOrRemove">
      {typed === undefined ? (
        <>
          {/* First, so that the keyboard stands here once something is added, and not on what removes it. */}
          <Button
            type="2"
            size="3"
            icon="plus"
            label={t('vyx.admin.FormEngine.Add')}
            clickHandler={() => setTyped(newName)}
          />
          <Button
            type="2"
            size="3"
            icon="minus"
            label={t('vyx.admin.FormEngine.Remove')}
            disabled={!onRemove}
            clickHandler={onRemove}
          />
        </>
      ) : (
        <OptionTextRow
          placeholder={newName}
          start={newName}
          isSuggested
          onType={setTyped}
          onConfirm={onAdd}
          onEnd={() => setTyped(undefined)}
        />
      )}
    </div>
  );
}
