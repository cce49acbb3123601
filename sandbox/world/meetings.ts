import { addMinutes } from 'date-fns';
import { findActivity } from './activities';
import type { Attempt, Play } from './attempts';
import { answerActivity } from './playing';

/** A person who has joined a live class. */
export interface Participant {
  activity_id: number;
  user_id: number;
  joined_at: string;
}

/** A company's accounts at the meeting services. */
export interface MeetingAccounts {
  zoom: { user_zoom_id: number; user_zoom: string }[];
  teams: { user_teams_id: number; user_teams: string }[];
}

/** Time until the meeting service reports who attended. */
const MINUTES_AFTER_CLASS = 10;

/**
 * Marks live classes as done for a learner who joined them, a few minutes after the class has ended. A class
 * without an end date ends when the learner joins.
 */
export function completeClasses(play: Play, attempt: Attempt | undefined) {
  const { instance, round, person, now } = play;
  const own = instance.participants.filter(({ user_id }) => user_id === person.user_id);
  for (const { activity_id, joined_at } of own) {
    const isHere = round.activities.some((placed) => placed.activity_id === activity_id);
    const { teams_activity, zoom_activity } = findActivity(instance, activity_id);
    const meeting = teams_activity ?? zoom_activity;
    const completedAt = addMinutes(meeting?.end_date ?? joined_at, MINUTES_AFTER_CLASS);
    if (attempt && isHere && completedAt <= now) {
      answerActivity({ ...play, now: completedAt }, attempt, activity_id, '');
    }
  }
}
