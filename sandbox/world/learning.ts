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
import type { Renewal, StoredRecertification } from './renewals';
import type { Exemption } from './rounds';

/** What a company's people learn with, and how far they are. */
export interface Learning {
  activities: Activity[];
  attempts: Attempt[];
  accesses: Access[];
  /** who has been at which live class */
  participants: Participant[];
  /** with which it may hold classes */
  meeting_accounts: MeetingAccounts;
  /** how far people are in the courses of the outside provider, in percent */
  course_progress: { email: string; course_id: string; progress_percentage: number }[];
  device_copies: DeviceCopy[];
  /** the document that each reader's own copy was made of, both by their addresses */
  reader_copies: Record<string, string>;
  exemptions: Exemption[];
  /** which tracks people take again after some time, and who does so now or did */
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

/** A file that a device has reported to hold. */
export interface DeviceCopy {
  installation_id: string;
  activity_id: number;
  /** tells a changed file from the one that was copied */
  version: string;
}

/** A category of activities, with its name in each language. */
export interface QuestionGroup {
  question_group_id: number;
  label: { languages: { language_id: string; text: string }[] };
  status: boolean;
}

/** What people agree to before they learn here. */
interface AcceptanceTerm {
  acceptance_term_id: number;
  /** markup */
  acceptance_term_text: string;
  status: boolean;
  registration_date: string;
  last_update_date: string;
}

export const newLearning = (own: Partial<Learning> = {}): Learning => ({
  activities: [],
  attempts: [],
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
