import { Icon } from './Icon';
import './Stars.css';

const PLACES = [1, 2, 3];

interface StarsProps {
  /** the style block they belong to */
  block: string;
  /** how many of the three are earned */
  stars: number;
  /** false keeps only their room */
  visible?: boolean;
}

/** Three stars, those still to be earned small and faint. */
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
