import type { RefObject } from 'react';
import type { FormAnswerMap } from '~/core/questionnaire/answers';
import type { RoundAnswerRequest } from '~/core/round/answers';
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
    /** The answer, or all answers of a questionnaire. */
    answer?: string | FormAnswerMap,
    corrected?: 0 | 1,
    /** When the answer counts as given, in milliseconds since 1970; by default now. */
    givenAt?: number,
  ) => void;
  /** The request that `onActivityCompleted` would send now, without an answer. */
  requestFor: (activity: ActivityPlayerProps['activity']) => RoundAnswerRequest;
  /** Sets the answer that the confirm button will post; undefined disables the button. */
  onActivityAnswerChange: (activity: ActivityPlayerProps['activity'], answer: string | undefined) => void;
  /**
   * Saves how far the learner is, also while the activity closes. Resolves with true if the learner has
   * continued on another device or in another tab; the activity then restarts.
   */
  onActivitySaveLocation: (activity: ActivityPlayerProps['activity'], location: string) => Promise<boolean>;
  /** Gives the state that was saved last. Call this each time the learner starts the activity. */
  getLocation: () => string | undefined;
  /**
   * Asks whether the learner has continued this activity on another device or in another tab. Resolves with
   * false if asking fails.
   */
  lookElsewhere: () => Promise<boolean>;
  /**
   * Call this when the activity starts or stops covering the whole screen. While it covers the screen, the
   * page shows no feedback and no other activity.
   */
  onCoverChange: (activity: ActivityPlayerProps['activity'], isCovered: boolean) => void;
  /**
   * Replaces the action of the confirm button, for activities that have more to do than sending an answer.
   */
  confirmRef: RefObject<(() => void) | null>;
}
