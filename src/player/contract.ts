import type { Round, RoundActivity } from '~/core/round/payload';

/** What the screen gives every player of an activity, and what it takes from it. */
export interface ActivityPlayerProps {
  round: Partial<Round>;
  activity: RoundActivity;
  /** the activity is complete: its answer is posted and the screen moves on */
  onActivityCompleted: (activity: RoundActivity, answer?: string, corrected?: 0 | 1) => void;
  /** the learner changed the answer; the confirm button will complete it */
  onActivityAnswerChange: (activity: RoundActivity, answer: string | undefined) => void;
  /** keeps the player's state, to go on from there another time */
  onActivitySaveLocation: (activity: RoundActivity, location: string) => void;
  /** the file that the confirm button will open */
  setLinkUrlActivityReading: (address: string | undefined, isDeviceCopy: boolean) => void;
}
