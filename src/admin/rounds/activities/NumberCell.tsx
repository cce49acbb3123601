import { type ReactNode, useState } from 'react';
import { InputNumber } from '~/shell/ui/InputNumber';

interface NumberCellProps {
  id: string;
  /** tells those who do not see the column what it is */
  label: ReactNode;
  value: number | null | undefined;
  /** called when something else was typed and people go on; nothing typed takes the value away */
  onSave: (value: number | null) => void;
}

/** A number in a row of a table, saved by itself. */
export function NumberCell({ id, label, value, onSave }: NumberCellProps) {
  const [typed, setTyped] = useState<string>();
  function save() {
    const next = typed === undefined || typed === '' ? null : Number(typed);
    if (typed !== undefined && next !== (value ?? null)) onSave(next);
    setTyped(undefined);
  }
  return (
    // biome-ignore lint/a11y: a press into the field is not one on the row
    <div style={{ maxWidth: '6rem' }} onClick={(event) => event.stopPropagation()}>
      <InputNumber
        id={id}
        label={label}
        isCaptionHidden
        min={0}
        value={typed ?? value ?? ''}
        onChange={({ target }) => setTyped(target.value)}
        onBlur={save}
      />
    </div>
  );
}
