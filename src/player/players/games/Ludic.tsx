/*
 * Plays a minigame in a frame and handles its messages. `Ludic` loads the questions and mounts
 * `Minigame` once they are there, which merges them into the game's parameters. A game first sends
 * its answers with `setQuestionAnswers`, which only keeps them, and `saveAnswer` then posts those
 * kept last. When the activity is over, neither answers nor states are saved.
 */
import { isEqual } from 'es-toolkit';
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { isTrue } from '~/core/legacy';
import { logFailure } from '~/core/log';
import { addNotificationWarning } from '~/core/notifications/notices';
import { isOver } from '~/core/round/selectors';
import { selectIdentity } from '~/core/store/auth';
import { useAppDispatch, useAppSelector } from '~/core/store/store';
import { oneByOne } from '~/core/time/oneByOne';
import { Spinner } from '~/shell/ui/display/Spinner';
import type { ActivityPlayerProps } from '../../contract';
import { useCommonMessages } from './gameMessages';
import { LudicIframe } from './LudicIframe';
import './Ludic.css';
import { minigameRowsToParameters } from './minigameParameters';
import { loadMinigameQuestionsAsync, type MinigameQuestion } from './minigameQuestions';
import { type MinigameQuestionAnswers, postAnswerDetails } from './questionAnswers';
import { TurnYourPhone } from './TurnYourPhone';

/**
 * Gives undefined for a missing, empty or malformed state, so a damaged one can't keep the game
 * from getting its status.
 */
function parseState(text: string | undefined): unknown {
  try {
    return text ? JSON.parse(text) : undefined;
  } catch {
    return undefined;
  }
}

/** A minigame with its newest questions. The game is removed while its editor is open. */
export function Ludic(props: ActivityPlayerProps) {
  const { activityId } = props.activity;
  const dispatch = useAppDispatch();
  const { customerId } = useAppSelector(selectIdentity);
  const isEdited = useAppSelector(({ ui }) => ui.activeEditorCmd === 'activity/edit');
  const [questions, setQuestions] = useState<MinigameQuestion[]>();

  // Loads the questions again after the editor has closed.
  useEffect(() => {
    if (isEdited) return;
    // Set by the cleanup, so that a late response can't bring back the questions of an earlier
    // activity or of the time before an edit.
    let isGone = false;
    dispatch(loadMinigameQuestionsAsync(customerId, activityId))
      .catch((error: unknown) => {
        // If the stored questions fail to load, the game uses the questions in its parameters.
        logFailure(error);
        // An empty list is truthy, so the game is mounted. With undefined, the spinner would stay.
        return [];
      })
      .then((loaded) => !isGone && setQuestions(loaded));
    return () => {
      isGone = true;
      // Unmounts `Minigame` until the next load is done. This is needed because it reads its
      // questions into the parameters only when it mounts.
      setQuestions(undefined);
    };
  }, [dispatch, customerId, activityId, isEdited]);

  if (isEdited) return null;
  return questions ? <Minigame {...props} questions={questions} /> : <Spinner />;
}

function Minigame({ questions, ...props }: ActivityPlayerProps & { questions: MinigameQuestion[] }) {
  const { round, getLocation, onActivitySaveLocation } = props;
  const dispatch = useAppDispatch();
  const { customerId } = useAppSelector(selectIdentity);
  // Computed once for each mount, so a later render can't change the parameters of a running game.
  const [parameters] = useState(() => minigameRowsToParameters(questions, props.activity.parameters ?? ''));
  const activity = { ...props.activity, parameters };
  const { messages, tellDone } = useCommonMessages({ ...props, activity });
  const answers = useRef<MinigameQuestionAnswers>({});
  // Starts as an empty object, so a game that first reports an empty state causes no save.
  const lastState = useRef<unknown>({});
  // `oneByOne` is passed without a call, so React creates one queue at mount and keeps it for all
  // saves of this game.
  const [inTurn] = useState(oneByOne);
  const isDone = isTrue(activity.isDone);
  const isClosed = isOver(activity, round);

  /** Saves run one after the other, so that the newest answers are stored last. */
  const saveDetails = useEffectEvent(() => {
    if (isClosed) return;
    const game = { customerId, activityId: activity.activityId, attemptId: round.attemptID ?? '' };
    // Takes the answers at the time of the request, not when the save's turn comes. Two quick
    // saves with 1 and then 2 lives thus store both, in that order.
    const save = postAnswerDetails(game, questions, answers.current);
    inTurn(() => dispatch(save)).catch((error: Error) => dispatch(addNotificationWarning(error.message)));
  });

  return (
    <div className="Ludic">
      <TurnYourPhone className="Ludic__orientation-warning" />
      <div className="Ludic__container">
        <LudicIframe
          address={activity.address ?? ''}
          title={activity.title}
          messages={{
            ...messages,
            verifyActivityStatus: () => {
              tellDone();
              return ['retrieveActivityStatus', { isDone, suspendData: parseState(getLocation()) }];
            },
            setQuestionAnswers: (payload: MinigameQuestionAnswers) => {
              answers.current = payload;
              return undefined;
            },
            saveAnswer: () => {
              saveDetails();
              return undefined;
            },
            setSuspendData: (state: unknown) => {
              // Compares by content, because an equal state may arrive as a new object. A repeated
              // state is not saved again.
              if (isEqual(state, lastState.current)) return undefined;
              lastState.current = state;
              if (!isClosed) onActivitySaveLocation(activity, JSON.stringify(state));
              return undefined;
            },
          }}
        />
      </div>
    </div>
  );
}
