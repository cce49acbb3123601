import { fillPlaceholders } from '~/core/translation/placeholders';
import { useTranslate } from '~/core/translation/translate';
import { classNames } from './classNames';
import { Stars } from './Stars';
import './StarGroup.css';

interface StarGroupProps {
  /** earned stars, 0 to 3 */
  stars?: number;
  shadow?: boolean;
  /** places the stars within a line of text */
  inline?: boolean;
  size?: '' | 'large' | 'xlarge';
  /** false hides the stars but keeps their space */
  visible?: boolean;
}

/** The stars that the learner earned in a module. */
export function StarGroup({ stars = 0, shadow = true, inline, size, visible = true }: StarGroupProps) {
  const t = useTranslate();
  return (
    <span
      className={classNames(
        'StarGroup',
        shadow && 'StarGroup--shadow',
        inline && 'StarGroup--inline',
        size && `StarGroup--${size}`,
      )}
      {...(visible
        ? { role: 'img', 'aria-label': fillPlaceholders(t('vyx.ui.stars'), { stars }) }
        : { 'aria-hidden': true })}
    >
      <Stars block="StarGroup" stars={stars} visible={visible} />
    </span>
  );
}
