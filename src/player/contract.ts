import type { RefObject } from 'react';
import type { Round, RoundActivity } from '~/core/round/payload';

/** What the screen gives every player of an activity, and what it takes from it. */
export interface ActivityPlayerProps {
  round: Partial<Round>;
  /** its saved state comes from `getLocation` alone */
  activity: Omit<RoundActivity, 'location'>;
  /**
   * The activity is complete: its answer is posted and the screen moves on. Report it as often as it happens; one that
   * is done already is not posted again.
   *
   * An answer that could not be posted waits on the device, and the screen offers the confirm button, whatever the type:
   * pressing it sends that very answer, without asking the player again. So a player need not keep it.
   *
   * An answer that takes requests of its own comes as a function; the screen waits for it, and posts nothing when it
   * fails. The learner confirms again then, and the player is asked again.
   *
   * It counts from `givenAt`, as `runningTime`: what was on its way before may have taken long.
   */
  onActivityCompleted: (
    activity: ActivityPlayerProps['activity'],
    answer?: string | (() => Promise<string>),
    corrected?: 0 | 1,
    givenAt?: number,
  ) => void;
  /** what the confirm button will post; undefined while there is nothing to confirm */
  onActivityAnswerChange: (activity: ActivityPlayerProps['activity'], answer: string | undefined) => void;
  /**
   * Keeps the player's state, to go on from there another time. Save as often as you like, also on the way out: the
   * newest gets to the service in the end, and the screen tells the learner when it does not.
   */
  onActivitySaveLocation: (activity: ActivityPlayerProps['activity'], location: string) => void;
  /**
   * The newest saved state. Ask when playing starts, and each time it starts again: once the learner has gone on at
   * another device, only who has asked since is heard.
   */
  getLocation: () => string | undefined;
  /**
   * Tells that the player covers the screen, or no longer does. Until then the screen stays at its activity, also when
   * that is complete, and says nothing.
   */
  onCoverChange: (activity: ActivityPlayerProps['activity'], isCovered: boolean) => void;
  /** for a player with more to do before it is complete: takes the place of what the confirm button does */
  confirmRef: RefObject<(() => void) | null>;
}
