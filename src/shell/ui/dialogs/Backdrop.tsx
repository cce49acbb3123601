import './Backdrop.css';

interface BackdropProps {
  visible?: boolean;
  clickHandler?: () => void;
}

/** Dims the page behind a dialog. For the mouse alone: a dialog has its own ways out for the keyboard. */
export function Backdrop({ visible = true, clickHandler }: BackdropProps) {
  if (!visible) return null;
  return (
    <div className="Backdrop" aria-hidden="true" {...(clickHandler && { onClick: () => clickHandler() })} />
  );
}
