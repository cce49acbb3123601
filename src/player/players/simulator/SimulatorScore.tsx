import { useFormatNumber } from '~/core/translation/numbers';
import { fillPlaceholders } from '~/core/translation/placeholders';
import { useTranslate } from '~/core/translation/translate';
import { classNames } from '~/shell/ui/display/classNames';
import { Icon } from '~/shell/ui/display/Icon';
import { maxLivesOf, type Simulation, scoreOf } from './simulation';

/**
 * Greatest number of lives that are shown as one heart each, because phones have no room for more. More lives
 * are shown as a few hearts and a number.
 */
const MOST_HEARTS = 8;
const HEARTS_WITH_NUMBER = 3;

export function SimulatorScore({ run }: { run: Simulation }) {
  const t = useTranslate();
  const formatNumber = useFormatNumber();
  const maxLives = maxLivesOf(run);
  const livesLeft = Math.max(0, maxLives - run.livesLost);
  const isCounted = maxLives > MOST_HEARTS;
  return (
    <div className="SimulatorScore">
      {maxLives > 0 && (
        <div
          className="SimulatorScore__hearts"
          role="img"
          aria-label={fillPlaceholders(t('vyx.ui.livesleft'), { left: livesLeft, all: maxLives })}
        >
          {Array.from({ length: isCounted ? HEARTS_WITH_NUMBER : maxLives }, (_, index) => (
            <Icon
              // biome-ignore lint/suspicious/noArrayIndexKey: hearts stay in their places
              key={index}
              name="heart"
              className={classNames(
                'SimulatorScore__heart',
                index >= livesLeft && 'SimulatorScore__heart__lost',
              )}
            />
          ))}
          {isCounted && formatNumber(livesLeft)}
        </div>
      )}
      <div className="SimulatorScore__score">
        {scoreOf(run)} {t('vyx.admin.activities.simulatorGameOver.points')}
      </div>
    </div>
  );
}
