import { type FocusEvent, type KeyboardEvent, type ReactNode, useRef, useState } from 'react';
import { findWrongEntry } from '~/shell/ui/inputs/findWrongEntry';
import { InputNumber, type InputNumberProps } from '~/shell/ui/inputs/InputNumber';
import { useOpenWork } from '../host/useOpenWork';
import { useSaving } from '../host/useSaving';
import './NumberCell.css';

interface NumberCellProps extends Pick<InputNumberProps, 'min' | 'max' | 'isWhole'> {
  id: string;
  /** label for screen readers */
  label: ReactNode;
  value: number | null | undefined;
  /** called with a changed number when people leave the field or press Enter; `null` for an empty field */
  onSave: (value: number | null) => Promise<unknown>;
}

const numberOf = (typed: string) => (typed === '' ? null : Number(typed));

/**
 * A number field in a table row that saves itself. After a failed save the field shows the stored number
 * again.
 */
export function NumberCell({ value, onSave, min = 0, ...input }: NumberCellProps) {
  const [typed, setTyped] = useState<string>();
  const { saving, wait } = useSaving();
  const sent = useRef<string>(undefined);
  const hasChanges = typed !== undefined && numberOf(typed) !== (value ?? null);
  useOpenWork({ hasChanges: () => hasChanges, saving });

  function save(cell: Element | null) {
    if (findWrongEntry(cell) || typed === undefined || typed === sent.current) return;
    sent.current = typed;
    const saved = hasChanges ? onSave(numberOf(typed)) : Promise.resolve();
    // People who leave the screen wait for the save, and are then asked about unsaved changes. `typed` must
    // therefore be cleared within the save.
    wait(
      saved.finally(() => {
        // People may have typed another number during the save.
        if (sent.current === typed) sent.current = undefined;
        setTyped((now) => (now === typed ? undefined : now));
      }),
    );
  }
  function saveOnLeaving({ relatedTarget, currentTarget }: FocusEvent) {
    // If the question about unsaved changes has taken the focus, wait for the answer instead of saving.
    if (!relatedTarget?.closest('[role="alertdialog"]')) save(currentTarget.closest('.NumberCell'));
  }
  function saveByKey(event: KeyboardEvent) {
    if (event.key !== 'Enter') return;
    // Enter must not submit the form around the table.
    event.preventDefault();
    save(event.currentTarget);
  }
  return (
    // biome-ignore lint/a11y: a press into the field is not one on the row
    <div className="NumberCell" onClick={(event) => event.stopPropagation()} onKeyDown={saveByKey}>
      <InputNumber
        {...input}
        isCaptionHidden
        min={min}
        value={typed ?? value ?? ''}
        onChange={({ target }) => setTyped(target.value)}
        onBlur={saveOnLeaving}
      />
    </div>
  );
}
