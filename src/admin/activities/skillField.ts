import { useMemo } from 'react';
import { saveRecord } from '~/core/http/saves';
import { selectInstanceSettingEnabled } from '~/core/settings';
import { selectIdentity } from '~/core/store/auth';
import { selectResults } from '~/core/store/entities';
import { type AppThunk, type StoreState, useAppDispatch, useAppSelector } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { withPortuguese } from '../languageTexts';
import { loadSkills, type Skill, withTexts } from '../skills/skills';
import type { ActivityElement } from './activityValues';

const NEW_SKILL = { score: 1, skill_type_id: 'console', status: true, visible: true };

/** Saves a skill under a name, and brings the list up to date. */
const saveSkill =
  (name: string, skill: Partial<Skill> = NEW_SKILL): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const { customerId } = selectIdentity(getState());
    const description = skill.skill_id ? skill.description_languages : withPortuguese([], name);
    const record = {
      ...skill,
      customerId,
      name_languages: withPortuguese(skill.name_languages, name),
      description_languages: description,
    };
    await dispatch(saveRecord(`/${customerId}/skills`, skill.skill_id, record));
    await dispatch(loadSkills(customerId));
  };

function useSkills() {
  const t = useTranslate();
  const dispatch = useAppDispatch();
  const skills = useAppSelector((state) => selectResults(state, 'skills'));
  return useMemo(
    () => ({
      options: [
        { value: 0, label: t('vyx.admin.all.Select') },
        ...skills.map(withTexts).map(({ skill_id, name }) => ({ value: skill_id, label: name })),
      ],
      onAdd: (name: string) => dispatch(saveSkill(name)),
      onEdit: (id: string | number, name: string) =>
        dispatch(
          saveSkill(
            name,
            skills.find(({ skill_id }) => skill_id === id),
          ),
        ),
    }),
    [t, dispatch, skills],
  );
}

const hasSkills = (state: StoreState) =>
  !selectInstanceSettingEnabled(state, 'enable_new_environment_screen') ||
  selectInstanceSettingEnabled(state, 'enable_skills') === true;

/** What an activity trains; skills are made and renamed where they stand. */
export const skillField: ActivityElement = {
  tab: 'advanced',
  type: 'SelectDynamic',
  name: 'skill_id',
  label: 'vyx.admin.editor.LblSkill',
  help: 'vyx.admin.editor.LblSkillHelp',
  options: [],
  useProps: useSkills,
  isOffered: hasSkills,
  gridSize: 50,
};
