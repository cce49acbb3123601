import { useLayoutEffect, useState } from 'react';
import './PageSpinner.css';
import { Spinner } from './Spinner';

let shown = 0;

/** The spinner of pages that show nothing else. Several in a row look like one. */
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

/** Stands in the place of a whole page, under the title that it will have. */
export const PageSpinner = ({ title }: { title?: string }) => (
  <main className="PageSpinner">
    {title && <h1>{title}</h1>}
    <SteadySpinner />
  </main>
);
