import type { CustomRankingRecord } from '../../src/admin/customRankings/customRankings';
import type { Skill } from '../../src/admin/skills/skills';
import type { Access } from './accesses';
import type { Achievement } from './achievements';
import type { Activity } from './activities';
import type { Attempt } from './attempts';
import { automaticMessages } from './automaticMessages';
import { type Blog, newBlog } from './blog';
import { type Board, emptyBoard } from './board';
import type { Duel } from './challenges';
import type { ColleagueMessage } from './colleagueMessages';
import type { ActivityComment, Like } from './comments';
import type { MeetingAccounts, Participant } from './meetings';
import type { Message } from './messages';
import type { StoredRecertification } from './recertifications';
import type { Renewal } from './renewals';
import type { Exemption } from './rounds';

/** Activities, results and everything else that belongs to a company's training. */
export interface Learning {
  activities: Activity[];
  attempts: Attempt[];
  /**
   * Attempts deleted by administrators. Their coins stay paid, so that repeating a module doesn't pay twice.
   */
  deleted_attempts: Attempt[];
  /**
   * Guids of the certificates that people have been told about. After a renewal of the track, the guid stays
   * the same, so the renewal's id follows it.
   */
  announced_certificates: string[];
  accesses: Access[];
  /** People who have joined live classes. */
  participants: Participant[];
  /** Accounts with which the company holds live classes. */
  meeting_accounts: MeetingAccounts;
  /** Progress in an outside provider's courses. */
  course_progress: { email: string; course_id: string; progress_percentage: number }[];
  device_copies: DeviceCopy[];
  /**
   * Each reader of a document with watermarks gets a copy of it. Maps the address of each copy to that of the
   * original document.
   */
  reader_copies: Record<string, string>;
  exemptions: Exemption[];
  /** Rules for tracks that people must repeat after some time, and the repetitions. */
  recertifications: StoredRecertification[];
  renewals: Renewal[];
  question_groups: QuestionGroup[];
  duels: Duel[];
  activity_comments: ActivityComment[];
  likes: Like[];
  board: Board;
  blog: Blog;
  colleague_messages: ColleagueMessage[];
  achievements: Achievement[];
  messages: Message[];
  skills: Skill[];
  custom_group_rankings: CustomRankingRecord[];
  acceptance_term: AcceptanceTerm | null;
}

/** A file that a device has stored for use offline. */
interface DeviceCopy {
  installation_id: string;
  activity_id: number;
  /** Changes with the file, so that outdated copies are noticed. */
  version: string;
}

/** A category of activities. */
export interface QuestionGroup {
  question_group_id: number;
  label: { languages: { language_id: string; text: string }[] };
  status: boolean;
}

/** Terms that people accept before they use the platform. */
interface AcceptanceTerm {
  acceptance_term_id: number;
  /** HTML. */
  acceptance_term_text: string;
  status: boolean;
  registration_date: string;
  last_update_date: string;
}

export const newLearning = (own: Partial<Learning> = {}): Learning => ({
  activities: [],
  attempts: [],
  deleted_attempts: [],
  announced_certificates: [],
  accesses: [],
  participants: [],
  meeting_accounts: { zoom: [], teams: [] },
  course_progress: [],
  device_copies: [],
  reader_copies: {},
  exemptions: [],
  recertifications: [],
  renewals: [],
  question_groups: [],
  duels: [],
  activity_comments: [],
  likes: [],
  board: emptyBoard(),
  blog: newBlog(),
  colleague_messages: [],
  messages: automaticMessages(),
  achievements: [],
  skills: [],
  custom_group_rankings: [],
  acceptance_term: null,
  ...own,
});
