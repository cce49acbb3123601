import { isTrue } from '~/core/legacy';
import type { Round, RoundActivity } from '~/core/round/payload';
import { useTranslate } from '~/core/translation/translate';
import { ProgressBar } from '~/shell/ui/display/ProgressBar';

interface RoundProgressProps {
  round: Partial<Round>;
  activities: RoundActivity[];
}

export function RoundProgress({ round, activities }: RoundProgressProps) {
  const t = useTranslate();
  // Counts the done activities here, because `numDoneActivities` of the service leaves out those that were
  // answered offline.
  const doneHere = activities.filter(({ isDone }) => isTrue(isDone)).length;
  const done = Math.max(Number(round.numDoneActivities) || 0, doneHere);
  return (
    <div className="ActivitySideMenu__progress">
      <ProgressBar percent={`${Math.round((done / activities.length) * 100)}%`} />
      {t('vyx.activ.progress', { cur: done, max: activities.length })}
    </div>
  );
}
