import type { RefObject } from 'react';
import type { Round, RoundActivity } from '~/core/round/payload';

/** What the screen gives every player of an activity, and what it takes from it. */
export interface ActivityPlayerProps {
  round: Partial<Round>;
  activity: RoundActivity;
  /**
   * The activity is complete: its answer is posted and the screen moves on. An answer that takes requests of its own
   * comes as a function; the screen waits for it, and posts nothing when it fails.
   */
  onActivityCompleted: (
    activity: RoundActivity,
    answer?: string | (() => Promise<string>),
    corrected?: 0 | 1,
  ) => void;
  /** what the confirm button will post; undefined while there is nothing to confirm */
  onActivityAnswerChange: (activity: RoundActivity, answer: string | undefined) => void;
  /** keeps the player's state, to go on from there another time */
  onActivitySaveLocation: (activity: RoundActivity, location: string) => void;
  /** for a player with more to do before it is complete: takes the place of what the confirm button does */
  confirmRef: RefObject<(() => void) | null>;
}
