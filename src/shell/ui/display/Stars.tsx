import { Icon } from './Icon';
import './Stars.css';

const PLACES = [1, 2, 3];

interface StarsProps {
  /** first part of the stars' style classes, which the surrounding component's style sheet uses */
  block: string;
  /** earned stars, 0 to 3 */
  stars: number;
  /** false hides the stars but keeps their space */
  visible?: boolean;
}

/** Three stars. Those not yet earned are small and pale. */
export function Stars({ block, stars, visible = true }: StarsProps) {
  return PLACES.map((place) => {
    const isEarned = stars >= place;
    const opacity = isEarned ? 1 : 0.2;
    return (
      <span
        key={place}
        className={`${block}__star${place}`}
        style={{ opacity: visible ? opacity : 0, scale: isEarned ? 1 : 0.8 }}
      >
        <Icon name="custom-star" />
      </span>
    );
  });
}
