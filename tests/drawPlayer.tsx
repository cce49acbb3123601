/*
 * Draws an activity's player with a default multiple-choice activity, which the caller's fields
 * override, and collects what the player reports. The callbacks append to arrays that are returned
 * along with the tools of `drawInApp`, so a test can act first and read them afterwards.
 * `GlobalAlert` is drawn beside the player so that alerts appear in the same page.
 */
import type { ComponentType } from 'react';
import type { RoundAnswerRequest } from '~/core/round/answers';
import type { Round, RoundActivity } from '~/core/round/payload';
import type { ActivityPlayerProps } from '~/player/contract';
import { GlobalAlert } from '~/shell/theme/GlobalAlert';
import { drawInApp } from './drawInApp';

/** Renders an activity's player and records the answers that it reports. */
export function drawPlayer(
  Player: ComponentType<ActivityPlayerProps>,
  activity: Partial<RoundActivity>,
  round: Partial<Round> = {},
) {
  const answers: unknown[] = [];
  const completions: unknown[] = [];
  const locations: string[] = [];
  // Starts empty and is returned to the test, which can then call whatever the player places in
  // it.
  const confirmRef: ActivityPlayerProps['confirmRef'] = { current: null };
  const app = drawInApp(
    <>
      <Player
        round={round}
        activity={{
          activityId: '7',
          type: 'multipla_escolha',
          isDone: 'false',
          question: '<p>Why?</p>',
          ...activity,
        }}
        onActivityAnswerChange={(_, answer) => answers.push(answer)}
        onActivityCompleted={(_, answer) => completions.push(answer)}
        onActivitySaveLocation={async (_, location) => {
          // Records the location before resolving to false, the same answer that `lookElsewhere`
          // gives.
          locations.push(location);
          return false;
        }}
        requestFor={() => ({}) as RoundAnswerRequest}
        lookElsewhere={async () => false}
        getLocation={() => activity.location}
        onCoverChange={() => undefined}
        confirmRef={confirmRef}
      />
      <GlobalAlert />
    </>,
  );
  return { ...app, answers, completions, locations, confirmRef };
}
