/*
 * Draws four empty cards that assistive technology skips; it meets the visually hidden spinner
 * instead.
 */
import { Spinner } from '~/shell/ui/display/Spinner';
import './CardsSkeleton.css';

const CARDS = ['1', '2', '3', '4'];

/** Placeholder for cards that are still loading. */
export const CardsSkeleton = () => (
  <div className="CardsSkeleton">
    <div className="visually-hidden">
      <Spinner />
    </div>
    {CARDS.map((card) => (
      <div key={card} className="CardsSkeleton__card skeleton" aria-hidden="true" />
    ))}
  </div>
);
