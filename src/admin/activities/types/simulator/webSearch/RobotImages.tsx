import { ChooseFound } from './ChooseFound';
import type { WebMedia } from './webMedia';

export interface FoundListProps {
  found: WebMedia[];
  onChoose: (url: string) => void;
  /** told of a picture that can't be had */
  onLost: (url: string) => void;
}

export const RobotImages = ({ found, onChoose, onLost }: FoundListProps) => (
  <ul className="RobotImages__main">
    {found.map(({ url, title }) => (
      <li key={url} className="RobotImages__content">
        {/* The button does the same for the keyboard. */}
        {/* biome-ignore lint/a11y/noStaticElementInteractions lint/a11y/useKeyWithClickEvents: see above */}
        <div className="RobotImages__img pointer" onClick={() => onChoose(url)}>
          <img src={url} alt="" loading="lazy" decoding="async" onError={() => onLost(url)} />
        </div>
        <ChooseFound className="RobotImages__icon" title={title} onChoose={() => onChoose(url)} />
      </li>
    ))}
  </ul>
);
