import './Backdrop.css';

interface BackdropProps {
  visible?: boolean;
  clickHandler?: () => void;
}

/** Dims the page behind a dialog. A click closes the dialog; the keyboard has other ways to do so. */
export function Backdrop({ visible = true, clickHandler }: BackdropProps) {
  if (!visible) return null;
  return (
    <div className="Backdrop" aria-hidden="true" {...(clickHandler && { onClick: () => clickHandler() })} />
  );
}
