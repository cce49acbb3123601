import type { ReactNode } from 'react';
import { Help } from '~/shell/ui/dialogs/Help';
import { MessageAlert } from '~/shell/ui/display/MessageAlert';

/** A note below a chart on how to read its figures. */
export function ChartWarning({ text, help }: { text: string; help: ReactNode }) {
  return (
    <MessageAlert type="warning">
      {text} <Help>{help}</Help>
    </MessageAlert>
  );
}
