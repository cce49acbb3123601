import { addMinutes } from 'date-fns';
import { findActivity } from './activities';
import type { Attempt, Play } from './attempts';
import { answerActivity } from './playing';

/** A person who has entered a live class. */
export interface Participant {
  activity_id: number;
  user_id: number;
  joined_at: string;
}

/** The accounts that a company has at each of the meeting services. */
export interface MeetingAccounts {
  zoom: { user_zoom_id: number; user_zoom: string }[];
  teams: { user_teams_id: number; user_teams: string }[];
}

/** How long the platform takes to hear who was there. */
const MINUTES_AFTER_CLASS = 10;

/**
 * Completes the classes that the learner attended, some minutes after their end; one without an end is over at once.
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
