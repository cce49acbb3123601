import { useState } from 'react';
import { parseJsonParam } from '~/core/addresses/addresses';
import { isTrue } from '~/core/legacy';
import { logFailure } from '~/core/log';
import { addNotificationWarning } from '~/core/notifications/notices';
import { isOver } from '~/core/round/selectors';
import { useAppDispatch } from '~/core/store/store';
import { runningTime } from '~/core/time/runningTime';
import { useTranslate } from '~/core/translation/translate';
import { Button } from '~/shell/ui/buttons/Button';
import { HtmlContent } from '~/shell/ui/display/HtmlContent';
import { Spinner } from '~/shell/ui/display/Spinner';
import type { ActivityPlayerProps } from '../../contract';
import '../question.css';
import './Simulator.css';
import { SimulatorPlayer } from './SimulatorPlayer';
import type { SimulatorParameters, SimulatorUserLocation } from './script';

function read<T>(text: string | undefined, parse: (text: string) => T): T | undefined {
  try {
    return text ? parse(text) : undefined;
  } catch (error) {
    logFailure(error);
  }
}

/** A story with choices, played over the whole window. The learner can leave it at any time and resume. */
export function Simulator(props: ActivityPlayerProps) {
  const { activity, onActivityCompleted, onActivitySaveLocation, getLocation, lookElsewhere } = props;
  const dispatch = useAppDispatch();
  const t = useTranslate();
  /** Saved state from which the learner resumes the story; undefined while the story is closed. */
  const [start, setStart] = useState<Partial<SimulatorUserLocation>>();
  const [isLooking, setIsLooking] = useState(false);
  const isDone = isTrue(activity.isDone);

  function open() {
    if (isDone) dispatch(addNotificationWarning(t('vyx.activ.course.alert')));
    const saved = isDone ? undefined : read<Partial<SimulatorUserLocation>>(getLocation(), JSON.parse);
    setStart(saved ?? {});
  }

  /**
   * Posts the result. If time ran out, nothing is posted for a learner who has gone on in another tab or on
   * another device.
   */
  async function complete(percent: number, isTimeUp: boolean) {
    const result = String(percent);
    if (!isTimeUp) return onActivityCompleted(activity, result);
    // If the attempt was over before, `useRoundPlay` drops a result without `givenAt`.
    const givenAt = isOver(activity, props.round) ? undefined : runningTime();
    setIsLooking(true);
    const isElsewhere = await lookElsewhere();
    setIsLooking(false);
    if (!isElsewhere) onActivityCompleted(activity, result, 1, givenAt);
  }

  return (
    <div className="Simulator">
      {isLooking && <Spinner fullscreen />}
      <h2 className="Simulator__title">{activity.title}</h2>
      <div className="Simulator__question">
        <HtmlContent html={activity.question ?? ''} />
      </div>
      <Button icon="play" testId="Simulator__Start" clickHandler={open}>
        {t('vyx.admin.activities.simulator.start')}
      </Button>
      {start && (
        <SimulatorPlayer
          {...read<Partial<SimulatorParameters>>(activity.parameters, parseJsonParam)}
          prevSavedUserLocation={start}
          onClickOutside={() => setStart(undefined)}
          onSimulatorCompleted={complete}
          onProgress={(location) => {
            if (!isOver(activity, props.round)) onActivitySaveLocation(activity, JSON.stringify(location));
          }}
        />
      )}
    </div>
  );
}
