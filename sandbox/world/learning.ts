import type { Skill } from '../../src/admin/skills/skills';
import type { CustomGroupRanking } from '../../src/core/environment/customRankings';
import type { Achievement } from './achievements';
import type { Activity } from './activities';
import type { Attempt } from './attempts';
import type { Duel } from './challenges';
import type { Exemption } from './rounds';

/** What a company's people learn with, and how far they are. */
export interface Learning {
  activities: Activity[];
  attempts: Attempt[];
  exemptions: Exemption[];
  duels: Duel[];
  achievements: Achievement[];
  skills: Skill[];
  custom_group_rankings: (CustomGroupRanking & { status: boolean })[];
  acceptance_term: AcceptanceTerm | null;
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
  exemptions: [],
  duels: [],
  achievements: [],
  skills: [],
  custom_group_rankings: [],
  acceptance_term: null,
  ...own,
});
