import { fillPlaceholders } from '~/core/translation/placeholders';
import { useTranslate } from '~/core/translation/translate';
import { classNames } from '~/shell/ui/classNames';
import { Icon } from '~/shell/ui/Icon';
import { maxLivesOf, type Simulation, scoreOf } from './simulation';

/** The lives that are left, and the points so far. */
export function SimulatorScore({ run }: { run: Simulation }) {
  const t = useTranslate();
  const maxLives = maxLivesOf(run);
  const livesLeft = Math.max(0, maxLives - run.livesLost);
  return (
    <div className="SimulatorScore">
      {maxLives > 0 && (
        <div
          className="SimulatorScore__hearts"
          role="img"
          aria-label={fillPlaceholders(t('vyx.ui.livesleft'), { left: livesLeft, all: maxLives })}
        >
          {Array.from({ length: maxLives }, (_, index) => (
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
        </div>
      )}
      <div className="SimulatorScore__score">
        {scoreOf(run)} {t('vyx.admin.activities.simulatorGameOver.points')}
      </div>
    </div>
  );
}
