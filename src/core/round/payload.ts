import type { ActivityTypeId } from '~/data/activityTypeTable';
import type { OneOrMany } from '../legacy';

/**
 * A module with one person's attempt, as the legacy service builds it. Every value is a text: flags are "true"
 * and "false", numbers are numeric texts.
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
  /** "true" while answers wait for a correction by hand */
  waiting?: string;
  /** "true": any activity may be opened; otherwise the first undone one is current */
  allowNavigation?: string;
  showScore?: string;
  showScorePanel?: string;
  showAttempts?: string;
  attemptNumber?: string;
  maxAttempts?: string;
  attempts?: string;
  showFeedback?: string;
  showStopwatch?: string;
  /** time limit of an attempt, and what is left of it, in seconds */
  limitTime?: string;
  timeLeft?: string;
  /** when that is used up, and when the module was asked for, as `runningTime`; noted here as the module arrives */
  endsAt?: number;
  askedAt?: number;
  /** "1": the attempt ends with the module's window at the latest */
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
  /** once done: mark the learner's own choices right or wrong; mark the right choice */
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
  /** markup */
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
  /** a corrector's comment on an open answer */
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
  /** "true" when the learner chose it */
  answer?: string;
  isCorrect?: string;
  percentOfUsersWhoSelectedAlternative?: string;
  totalOfUsersWhoSelectedAlternative?: string;
  /** "true": taken away by the button that hides choices */
  canHide?: string;
}

export interface ActivityFeedback {
  /** "correto" or "incorreto" */
  typeID: string;
  text?: string;
}

/** A duel over a module; the status is seen from the learner. */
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
