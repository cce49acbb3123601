import { useLayoutEffect, useState } from 'react';
import './PageSpinner.css';
import { Spinner } from './Spinner';

let shown = 0;

/** Spinner of an otherwise empty page. If it follows another spinner, it doesn't fade in again. */
export function SteadySpinner() {
  const [goesOn] = useState(() => shown > 0);
  useLayoutEffect(() => {
    shown += 1;
    return () => {
      shown -= 1;
    };
  }, []);
  return (
    <div className={goesOn ? 'SteadySpinner--goes-on' : undefined}>
      <Spinner />
    </div>
  );
}

/** Shown while a whole page loads, with the page's title. */
export const PageSpinner = ({ title }: { title?: string }) => (
  <main className="PageSpinner">
    {title && <h1>{title}</h1>}
    <SteadySpinner />
  </main>
);
