import { type RefObject, useEffect, useRef, useState } from 'react';
import { useTranslate } from '~/core/translation/translate';
import { useReachableScroller } from '~/shell/ui/behaviour/useReachableScroller';
import { Button } from '~/shell/ui/buttons/Button';
import { IconClickable } from '~/shell/ui/buttons/IconClickable';
import { Backdrop } from '~/shell/ui/dialogs/Backdrop';
import { useDialog } from '~/shell/ui/dialogs/useDialog';
import { useTopLayer } from '~/shell/ui/dialogs/useTopLayer';
import { MediaFailure } from '~/shell/ui/media/MediaFailure';
import { SimulatorGameOver } from './SimulatorGameOver';
import './SimulatorPlayer.css';
import { SimulatorQuestion } from './SimulatorQuestion';
import { SimulatorScene } from './SimulatorScene';
import { SimulatorScore } from './SimulatorScore';
import { SimulatorTimer } from './SimulatorTimer';
import type { SimulatorNode, SimulatorParameters, SimulatorUserLocation } from './script';
import { choose, goOn, performanceOf, type Simulation, scoreOf } from './simulation';
import { useSimulator } from './useSimulator';

interface SimulatorPlayerProps extends Partial<SimulatorParameters> {
  /** Saved state from which the simulation resumes; without one, it starts at the beginning. */
  prevSavedUserLocation?: Partial<SimulatorUserLocation>;
  /** Called when the learner closes the simulation. */
  onClickOutside: () => void;
  /** Gets the earned share of the points, in percent, and whether the simulation's time has run out. */
  onSimulatorCompleted: (percent: number, isTimeUp: boolean) => void;
  /** Gets the state from which the simulation can resume. */
  onProgress?: (location: SimulatorUserLocation) => void;
}

/** Plays a simulation, a story of scenes and questions, over the whole window. */
export function SimulatorPlayer(props: SimulatorPlayerProps) {
  const { prevSavedUserLocation, onClickOutside, onProgress } = props;
  const t = useTranslate();
  const player = useRef<HTMLDivElement>(null);
  const dialog = useRef<HTMLDivElement>(null);
  const content = useRef<HTMLDivElement>(null);
  const { run, step, timeLeft } = useSimulator(props, {
    saved: prevSavedUserLocation,
    onProgress,
    onCompleted: complete,
  });
  const { current, previous, isOver } = run;
  /**
   * The scene whose film or sound failed to play. Learners get a button to the next scene, because the failed
   * one would never end.
   */
  const [silentScene, setSilentScene] = useState<SimulatorNode>();

  useTopLayer(player);
  useDialog(dialog, { onEscape: onClickOutside });
  useReachableScroller(content);
  useFocusKeptIn(dialog, isOver ? 0 : run.visits);

  function complete(over: Simulation) {
    props.onSimulatorCompleted(performanceOf(over), over.remainingTime === 0);
    onClickOutside();
  }

  const { type, medias, question, config } = current ?? {};
  const endsByItself =
    config?.advanceScene === 'when-media-ends' && (medias?.video || medias?.audio) && silentScene !== current;
  const leadsOnByHand = current && !isOver && !question?.choices.length && !endsByItself;
  const isKept = type === 'question' && previous?.config?.keepInBackgroundWhenShowingQuestionScene;

  return (
    <div ref={player} popover="manual" className="SimulatorPlayer">
      <Backdrop clickHandler={onClickOutside} />
      <div
        ref={dialog}
        className="SimulatorPlayer__modal"
        role="dialog"
        aria-modal="true"
        aria-label={t('vyx.ui.simulation')}
        tabIndex={-1}
        // Ignores the second click of a double click, which would answer the question that has just appeared.
        onClickCapture={(event) => event.detail > 1 && event.stopPropagation()}
      >
        <div ref={content} className="SimulatorPlayer__content" aria-live="polite">
          {!current && <MediaFailure />}
          {!isOver && isKept && (
            <SimulatorScene key={run.visits - 1} medias={previous.medias ?? {}} isPrevScene />
          )}
          {!isOver && type === 'scene' && (
            <SimulatorScene
              key={run.visits}
              medias={medias ?? {}}
              onEnded={() => endsByItself && step(goOn)}
              onFailed={() => setSilentScene(current)}
            />
          )}
          {!isOver && question && (
            <SimulatorQuestion {...question} onChoose={(choice) => step((now) => choose(now, choice))} />
          )}
          {isOver && (
            <SimulatorGameOver
              score={scoreOf(run)}
              performancePercent={performanceOf(run)}
              onSimulatorCompleted={() => complete(run)}
            />
          )}
        </div>
        <div className="SimulatorPlayer__hud">
          <div className="SimulatorPlayer__hud__top" data-in-sight>
            <SimulatorScore run={run} />
            <SimulatorTimer seconds={timeLeft} />
            <IconClickable icon="times" onClick={onClickOutside} />
          </div>
          <div className="SimulatorPlayer__hud__bottom">
            {leadsOnByHand && (
              <Button testId="btGoNextScene" clickHandler={() => step(goOn)}>
                {t('vyx.admin.activities.simulator.goNext')}
              </Button>
            )}
          </div>
        </div>
      </div>
    </div>
  );
}

/**
 * If the focused element disappeared with its scene, focuses the button to the next scene, or else the
 * dialog.
 */
function useFocusKeptIn(dialog: RefObject<HTMLElement | null>, visit: number) {
  // biome-ignore lint/correctness/useExhaustiveDependencies: looks again at each scene
  useEffect(() => {
    if (document.activeElement !== document.body) return;
    const next = dialog.current?.querySelector<HTMLElement>('.SimulatorPlayer__hud__bottom .Button');
    (next ?? dialog.current)?.focus();
  }, [dialog, visit]);
}
