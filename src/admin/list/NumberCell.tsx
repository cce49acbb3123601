import { type KeyboardEvent, type ReactNode, useRef, useState } from 'react';
import { getGeneralCatchError } from '~/core/errors';
import { InputNumber, type InputNumberProps } from '~/shell/ui/InputNumber';
import './NumberCell.css';

interface NumberCellProps extends Pick<InputNumberProps, 'max' | 'isWhole'> {
  id: string;
  /** tells those who do not see the column what it is */
  label: ReactNode;
  min?: number;
  value: number | null | undefined;
  /**
   * Called when something else was typed and people go on; nothing typed takes the value away. What was typed stands there
   * until this has ended, and then what is stored.
   */
  onSave: (value: number | null) => Promise<unknown> | undefined;
}

/** A number in a row of a table, saved by itself. */
export function NumberCell({ value, onSave, min = 0, ...input }: NumberCellProps) {
  const [typed, setTyped] = useState<string>();
  const sent = useRef<string>(undefined);

  async function save() {
    if (typed === undefined || typed === sent.current) return;
    const next = typed === '' ? null : Number(typed);
    sent.current = typed;
    if (next !== (value ?? null)) await Promise.resolve(onSave(next)).catch(getGeneralCatchError);
    // Somebody may have typed on.
    if (sent.current === typed) sent.current = undefined;
    setTyped((now) => (now === typed ? undefined : now));
  }
  function saveByKey(event: KeyboardEvent) {
    if (event.key !== 'Enter') return;
    // The form around the table stays open.
    event.preventDefault();
    save();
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
        onBlur={save}
      />
    </div>
  );
}
