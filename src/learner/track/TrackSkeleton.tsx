/*
 * Draws placeholder shapes in the layout of the track page. The shapes are hidden from assistive
 * technology, which gets the visually hidden spinner instead.
 */
import { Spinner } from '~/shell/ui/display/Spinner';
import './TrackDefault.css';
import './TrackSkeleton.css';

/**
 * The values serve only as React keys; their number sets how many cards appear.
 */
const CARDS = ['1', '2', '3', '4', '5'];

export const TrackSkeleton = () => (
  <div className="TrackDefault TrackSkeleton">
    <div className="visually-hidden">
      <Spinner />
    </div>
    <div className="Panel" aria-hidden="true">
      <div className="TrackSkeleton__title skeleton" />
      <div className="TrackSkeleton__bar skeleton" />
      <div className="TrackDefault__body TrackDefault__body--grid">
        {CARDS.map((card) => (
          <div key={card} className="TrackSkeleton__card skeleton" />
        ))}
      </div>
    </div>
  </div>
);
