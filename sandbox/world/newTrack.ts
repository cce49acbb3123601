/*
 * Supplies complete default records for tracks and for the rounds inside them, so that callers
 * name only what differs. The caller's fields are spread over the defaults and replace them whole:
 * a given `challenge` or `attempts` isn't merged with the default one. Neither function stores its
 * result or checks that ids exist.
 */
import { addYears } from 'date-fns';
import { dateText } from '../kit/serviceDates';
import type { Round } from './rounds';
import type { TrackRecord } from './tracks';

/**
 * The required fields are the ones for which no sensible default exists, and `newTrack` has none
 * for them. Leaving one out is a compile error.
 */
type NewTrack = Partial<TrackRecord> & Pick<TrackRecord, 'track_id' | 'competition_id' | 'description'>;
/**
 * `track_id` ties the round to its track. The dates may be left out: the round then starts at the
 * `now` passed in and ends one year later.
 */
type NewRound = Partial<Round> & Pick<Round, 'round_id' | 'track_id' | 'name'>;

/**
 * Order is 1 for every new track, so a caller that adds a track behind others must pass its own
 * `order`.
 */
export const newTrack = (own: NewTrack): TrackRecord => ({
  order: 1,
  status: true,
  is_visible: true,
  type_id: 'lista',
  certificate_view_rule: 'all_rounds_completed',
  expand_list_height: false,
  expand_list_width: false,
  is_main: false,
  is_mandatory: false,
  allow_thumbnail: false,
  file: '',
  allow_back_button: false,
  back_button_url: '',
  enable_track_certificate: false,
  certificate_id: null,
  enable_linkedin_button: true,
  show_competition_name_on_track_title: false,
  show_mission_name: true,
  show_mission_status: true,
  show_mission_date: true,
  enable_line_wrapping_of_modules: true,
  allow_dark_mode: false,
  ...own,
});

/** A module with default rules: open from now on, 100 points, a single attempt. */
export const newRound = (own: NewRound, now: Date): Round => ({
  subject: '',
  description: '',
  order: 1,
  start_date: dateText(now),
  end_date: dateText(addYears(now, 1)),
  status: true,
  visible: true,
  thumbnail: '',
  points: 100,
  show_stars: true,
  scores: [70, 85, 100],
  allow_partial_score: true,
  allow_points_after_disapproval: true,
  total_bonus_when_approved: 0,
  number_of_coins: '',
  allow_navigation: false,
  allow_review_after_finishing_mission: true,
  prerequisite: null,
  limit_time: 0,
  equalize_mission_time_with_round_end_date: false,
  attempts: [{ percentage_of_score: 100, release_period_in_days: 0 }],
  display_mission_score: true,
  show_score_panel: true,
  show_feedback: true,
  display_score_ranking_type: 'all',
  allow_answer_key: true,
  allow_correction: true,
  enable_round_certificate: false,
  certificate_id: null,
  certificate_content: '',
  certificate_additional_field_text: '',
  workload: 0,
  certificate_view_rule: 'round_completed',
  enable_linkedin_button: true,
  challenge: { status: false, points: 0, target_audience_id: 'competicao', is_challenge_required: false },
  activities: [],
  ...own,
});
