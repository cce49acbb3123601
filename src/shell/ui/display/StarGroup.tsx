import { fillPlaceholders } from '~/core/translation/placeholders';
import { useTranslate } from '~/core/translation/translate';
import { classNames } from './classNames';
import { Stars } from './Stars';
import './StarGroup.css';

interface StarGroupProps {
  /** earned stars, 0 to 3 */
  stars?: number;
  shadow?: boolean;
  /** in the line of the text around it */
  inline?: boolean;
  size?: '' | 'large' | 'xlarge';
  /** false hides the stars and keeps their room */
  visible?: boolean;
}

/** What a module was worth, in stars. */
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
