import { defineLoad } from '~/core/requests/defineLoad';
import { selectInstanceSettingEnabled } from '~/core/settings';
import type { StoreState } from '~/core/store/store';
import { MAX_TAKE } from '~/data/listConstants';
import { defineRecordLoad } from '../kit/editors/useRecordLoads';
import { type LanguageText, textInPortuguese } from '../kit/languageTexts';

/** A skill in which learners collect points. */
export interface Skill {
  skill_id: number;
  name_languages: LanguageText[];
  description_languages: LanguageText[];
  score: number;
  skill_type_id: string;
  max_score: number;
  /** whether the skill is active */
  status: boolean;
  /** whether learners' profiles show the skill */
  visible: boolean;
}

declare module '~/core/store/entityBodies' {
  interface EntityBodies {
    skill: ResultBody<Skill>;
    skills: ListBody<Skill>;
  }
}

export const loadSkill = defineRecordLoad('skill', 'skills');

export const loadSkills = defineLoad({
  entity: 'skills',
  request: (customerId: string, search = '', skip = 0, take = MAX_TAKE) => ({
    url: `/${customerId}/skills`,
    params: { skip, take, search },
    shouldCamelizeKeys: false,
  }),
});

/** Adds the Portuguese name and description as plain texts for lists and forms. */
export const withTexts = (skill: Skill) => ({
  ...skill,
  name: textInPortuguese(skill.name_languages),
  description: textInPortuguese(skill.description_languages),
});

/** Only companies with the V2 environment screens can switch skills off. */
export const hasSkills = (state: StoreState) =>
  !selectInstanceSettingEnabled(state, 'enable_new_environment_screen') ||
  selectInstanceSettingEnabled(state, 'enable_skills') === true;
