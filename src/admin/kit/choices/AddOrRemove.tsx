import { useState } from 'react';
import { useTranslate } from '~/core/translation/translate';
import { Button } from '~/shell/ui/buttons/Button';
import { OptionTextRow } from '~/shell/ui/inputs/OptionTextRow';
import { useOpenWork } from '../host/useOpenWork';
import './AddOrRemove.css';

interface AddOrRemoveProps {
  /** suggested name for a new entry */
  newName: string;
  /** creates an entry; resolves once it is stored */
  onAdd: (name: string) => Promise<unknown>;
  /** missing while no entry can be removed */
  onRemove?: () => void;
}

/** Buttons that add an entry to the select beside them, or remove the chosen one. */
export function AddOrRemove({ newName, onAdd, onRemove }: AddOrRemoveProps) {
  const t = useTranslate();
  const [typed, setTyped] = useState<string>();
  useOpenWork({ hasChanges: () => Boolean(typed) && typed !== newName });

  return (
    <div className="AddOrRemove">
      {typed === undefined ? (
        <>
          {/* The add button stands first so that it, not the remove button, has the focus after an entry was
              added. */}
          <Button
            look="outlined"
            size="tiny"
            icon="plus"
            label={t('vyx.admin.FormEngine.Add')}
            clickHandler={() => setTyped(newName)}
          />
          <Button
            look="outlined"
            size="tiny"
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
