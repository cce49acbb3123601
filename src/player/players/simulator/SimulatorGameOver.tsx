/*
 * Shows the score and the performance at the end of a simulation. It calculates nothing and keeps
 * no state: `SimulatorPlayer` passes in both numbers, and the button calls back to it, upon which
 * it reports the result and closes.
 */
import { useTranslate } from '~/core/translation/translate';
import { Button } from '~/shell/ui/buttons/Button';

interface SimulatorGameOverProps {
  score: number;
  /**
   * Already a percentage; the view only appends the sign, so 75 reads as 75%.
   */
  performancePercent: number;
  onSimulatorCompleted: () => void;
}

export function SimulatorGameOver({
  score,
  performancePercent,
  onSimulatorCompleted,
}: SimulatorGameOverProps) {
  const t = useTranslate();
  return (
    <div className="SimulatorGameOver">
      <h2>{t('vyx.admin.activities.simulatorGameOver.endOfTheSimulator')}</h2>
      <p>{t('vyx.admin.activities.simulatorGameOver.punctuation')}</p>
      <p className="SimulatorGameOver__score" data-testid="SimulatorGameOver__score">
        {score}
      </p>
      <p>{t('vyx.admin.activities.simulatorGameOver.points')}</p>
      <p className="SimulatorGameOver__performance" data-testid="SimulatorGameOver__performance">
        {performancePercent}% {t('vyx.admin.activities.simulatorGameOver.rating')}
      </p>
      <Button clickHandler={onSimulatorCompleted}>
        {t('vyx.admin.activities.simulatorGameOver.finish')}
      </Button>
    </div>
  );
}
