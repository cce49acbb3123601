import type { RefObject } from 'react';
import type { Round, RoundActivity } from '~/core/round/payload';

export interface ActivityPlayerProps {
  round: Partial<Round>;
  /** The activity without its saved state, which only `getLocation` gives. */
  activity: Omit<RoundActivity, 'location'>;
  /**
   * Posts the answer of a completed activity once, and moves on. A failed answer waits on the device, where
   * the confirm button sends it again.
   */
  onActivityCompleted: (
    activity: ActivityPlayerProps['activity'],
    /** The answer, or a function that finds it. If the function fails, nothing is posted. */
    answer?: string | (() => Promise<string>),
    corrected?: 0 | 1,
    /** The `runningTime` at which the answer counts. */
    givenAt?: number,
  ) => void;
  /** Sets the answer that the confirm button will post; undefined disables the button. */
  onActivityAnswerChange: (activity: ActivityPlayerProps['activity'], answer: string | undefined) => void;
  /**
   * Saves the player's state. Call it as often as you like, also on the way out: the newest state gets sent.
   * Resolves with true if another device or tab has gone on: the player is then drawn anew.
   */
  onActivitySaveLocation: (activity: ActivityPlayerProps['activity'], location: string) => Promise<boolean>;
  /** Gives the newest saved state. Call it whenever playing starts. */
  getLocation: () => string | undefined;
  /**
   * Looks whether another device or tab has gone on, for a result that the learner may not have given. Resolves
   * with false if the look fails.
   */
  lookElsewhere: () => Promise<boolean>;
  /**
   * Tells whether the player covers the screen. A covered screen stays at its activity and shows no feedback.
   */
  onCoverChange: (activity: ActivityPlayerProps['activity'], isCovered: boolean) => void;
  /**
   * Replaces the confirm button's action, for players that have more to do before the activity is complete.
   */
  confirmRef: RefObject<(() => void) | null>;
}
