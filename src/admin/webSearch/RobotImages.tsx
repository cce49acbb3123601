import { ChooseFound } from './ChooseFound';
import type { FoundListProps } from './robotTabs';

export const RobotImages = ({ found, onChoose, onLost }: FoundListProps) => (
  <ul className="RobotImages__main">
    {found.map(({ value, title }) => (
      <li key={value} className="RobotImages__content">
        {/* With a keyboard, people choose the picture by the button below it. */}
        {/* biome-ignore lint/a11y/noStaticElementInteractions lint/a11y/useKeyWithClickEvents: see above */}
        <div className="RobotImages__img pointer" onClick={() => onChoose(value)}>
          <img src={value} alt="" loading="lazy" decoding="async" onError={() => onLost(value)} />
        </div>
        <ChooseFound className="RobotImages__icon" title={title} onChoose={() => onChoose(value)} />
      </li>
    ))}
  </ul>
);
