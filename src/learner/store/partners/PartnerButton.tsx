/*
 * Pairs a button with a dialog that the caller supplies as a function. The function is called only
 * while the dialog is open, so closing unmounts the dialog and the next opening starts with fresh
 * state.
 */
import { type ReactNode, useState } from 'react';
import { Button } from '~/shell/ui/buttons/Button';

interface PartnerButtonProps {
  /** Class that customers' style sheets use. */
  className: string;
  title: string;
  renderModal: (close: () => void) => ReactNode;
}

export function PartnerButton({ className, title, renderModal }: PartnerButtonProps) {
  const [isOpen, setIsOpen] = useState(false);
  return (
    <>
      <Button
        look="outlined"
        size="small"
        icon="gift"
        customClass={className}
        clickHandler={() => setIsOpen(true)}
      >
        {title}
      </Button>
      {isOpen && renderModal(() => setIsOpen(false))}
    </>
  );
}
