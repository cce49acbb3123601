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
    /** When the answer counts as given, in milliseconds since 1970; by default now. */
    givenAt?: number,
  ) => void;
  /** Sets the answer that the confirm button will post; undefined disables the button. */
  onActivityAnswerChange: (activity: ActivityPlayerProps['activity'], answer: string | undefined) => void;
  /**
   * Saves the player's state. Call it at any time, also on the way out. Resolves with true if the learner has
   * continued on another device or in another tab, which restarts the player.
   */
  onActivitySaveLocation: (activity: ActivityPlayerProps['activity'], location: string) => Promise<boolean>;
  /** Gives the newest saved state. Call it whenever playing starts. */
  getLocation: () => string | undefined;
  /**
   * Asks whether the learner has continued this activity on another device or in another tab. Resolves with
   * false if asking fails.
   */
  lookElsewhere: () => Promise<boolean>;
  /**
   * Tells whether the player covers the screen. While it does, the page stays at the activity and shows no
   * feedback.
   */
  onCoverChange: (activity: ActivityPlayerProps['activity'], isCovered: boolean) => void;
  /**
   * Replaces the confirm button's action, for players that have more to do before the activity is complete.
   */
  confirmRef: RefObject<(() => void) | null>;
}
