import type { ActivityTypeId } from '~/data/activityTypeTable';
import type { OneOrMany } from '../legacy';

/**
 * A module with one person's attempt, from the legacy service. Every value is a text: flags are "true" and
 * "false", numbers are numeric texts.
 */
export interface RoundPayload {
  ROOT?: {
    ROUND?: Round;
    CHALLENGE?: Challenge;
    TOPROUNDRANKING?: { USER?: OneOrMany<TopRoundPlayer> };
    ACHIEVEMENTS?: { ACHIEVEMENT?: OneOrMany<NewAchievementNotice> };
  };
}

export interface Round {
  roundId: string;
  attemptID: string;
  trackId: string;
  name: string;
  description?: string;
  status: string;
  approved?: string;
  /** "true" while answers wait to be corrected by a person */
  waiting?: string;
  /** "true" if any activity may be opened; otherwise learners go from one to the next */
  allowNavigation?: string;
  showScore?: string;
  showScorePanel?: string;
  showAttempts?: string;
  attemptNumber?: string;
  maxAttempts?: string;
  attempts?: string;
  showFeedback?: string;
  showStopwatch?: string;
  /** time limit of an attempt in seconds; `timeLeft` is the rest of it */
  limitTime?: string;
  timeLeft?: string;
  /**
   * end of the time limit in milliseconds, on a clock of this device that never goes back; not sent by the
   * service
   */
  endsAt?: number;
  /** "1" if the attempt ends with the module's period at the latest */
  equalizeMissionTimeWithRoundEndDate?: string;
  /** "dd/MM/yyyy HH:mm" */
  startDate?: string;
  endDate?: string;
  percentage?: string;
  totalScoreBonus?: string;
  stars?: string;
  numDoneActivities?: string;
  isCertificateEnabled?: string;
  certificateViewRule?: string;
  completionDate?: string;
  enableLinkedinButton?: string;
  /** whether a completed module marks the learner's own choices, and whether it marks the right ones */
  allowMyAnswer?: string;
  allowFeedback?: string;
  hasChallenge?: string;
  isChallengeRequired?: string;
  bonusValue?: string;
  backgroundImage?: string;
  tobrelUniversityRound?: string;
  PREREQUISITE?: RoundPrerequisite;
  ACTIVITY?: OneOrMany<RoundActivity>;
}

export interface RoundPrerequisite {
  name?: string;
  isDone?: string;
}

export interface RoundActivity {
  activityId: string;
  type: ActivityTypeId;
  title?: string;
  /** HTML */
  question?: string;
  image?: string;
  address?: string;
  originalAddress?: string;
  parameters?: string;
  /** saved state of a course, a video or a game */
  location?: string;
  isDone: string;
  /** "correct", "partially_correct", "waiting"; anything else is wrong */
  isCorrect?: string;
  score?: string;
  answer?: string;
  answerDate?: string;
  answeredLate?: string;
  userfile?: string;
  /** comment by the person who corrected the answer */
  feedback?: string;
  comment?: string;
  commentAnswerMoment?: string;
  enableHint?: string;
  allowDeleteAlternative?: string;
  displaySearchIndicators?: string;
  autoPlay?: string;
  allowPlaybackRate?: string;
  showControls?: string;
  previewInPlayer?: string;
  readContentFromVeltraInstance?: string;
  ALTERNATIVE?: OneOrMany<ActivityAlternative>;
  HINT?: OneOrMany<{ text?: string }>;
  FEEDBACKS?: { FEEDBACK?: OneOrMany<ActivityFeedback> };
  CATEGORIES?: { CATEGORY?: OneOrMany<{ EXTENSIONS?: { EXTENSION?: OneOrMany<{ id: string }> } }> };
}

export interface ActivityAlternative {
  alternativeId: string;
  text?: string;
  /** "true" if the learner chose this alternative */
  answer?: string;
  isCorrect?: string;
  percentOfUsersWhoSelectedAlternative?: string;
  totalOfUsersWhoSelectedAlternative?: string;
  /** "true" if the button that hides alternatives may hide this one */
  canHide?: string;
}

interface ActivityFeedback {
  /** "correto" or "incorreto" */
  typeID: string;
  text?: string;
}

/** A duel over a module. `status` tells the learner's side, such as "challenger". */
export interface Challenge {
  status?: string;
  bonusValue?: string;
  USER?: OneOrMany<ChallengeUser>;
}

export interface ChallengeUser {
  typeID?: string;
  id?: string;
  name?: string;
  avatar?: string;
}

export interface TopRoundPlayer {
  position?: string;
  name?: string;
  score?: string;
  avatar?: string;
}

export interface NewAchievementNotice {
  id: string;
  name?: string;
  description?: string;
  imageUrl?: string;
  notify?: string;
  includeOnAvatar?: string;
  AVATAR_ITEMS?: { AVATAR_ITEM?: OneOrMany<Record<string, unknown>> };
}
