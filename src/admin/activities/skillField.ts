/*
 * Fills a form field with the list of skills and lets people with the right to edit skills add or
 * rename one in place. Both actions go through the same wrapper, which saves and then loads the
 * list again. The hook reads that list from the store, so a finished action reaches the field as
 * new options, not as a return value.
 */
import { useMemo } from 'react';
import { traceAdded } from '~/core/requests/findAdded';
import { saveRecord } from '~/core/requests/saves';
import { selectIdentity } from '~/core/store/auth';
import { selectResults } from '~/core/store/entities';
import type { ResultBody } from '~/core/store/entityBodies';
import { type AppThunk, useAppDispatch, useAppSelector } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { changeStored } from '../kit/changeStored';
import { withPortuguese } from '../kit/languageTexts';
import { mayOpenScreen } from '../rights';
import { hasSkills, loadSkill, loadSkills, type Skill, withTexts } from '../skills/skills';
import type { ActivityElement } from './activityValues';

const NEW_SKILL = { score: 1, skill_type_id: 'console', status: true, visible: true };

/** Saves a skill and reloads the list of skills. */
const saveSkill =
  (save: (customerId: string) => AppThunk<Promise<unknown>>): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const { customerId } = selectIdentity(getState());
    await dispatch(save(customerId));
    // Runs after the save has resolved; if the save rejects, the list stays as it was.
    await dispatch(loadSkills(customerId));
  };

const addSkill = (name: string) =>
  saveSkill((customerId) => {
    const texts = {
      name_languages: withPortuguese([], name),
      description_languages: withPortuguese([], name),
    };
    // The trace gets the same texts that are sent with the new skill, and the list in which to
    // look for them.
    const trace = traceAdded({ list: loadSkills(customerId).options(), id: 'skill_id' }, texts);
    // The one name typed also serves as the description, both as plain text and in the language
    // lists.
    const skill = { ...NEW_SKILL, name, description: name, ...texts, customerId };
    return saveRecord(`/${customerId}/skills`, undefined, skill, { trace });
  });

const renameSkill = (id: string | number, name: string) =>
  saveSkill((customerId) =>
    changeStored({
      load: loadSkill(customerId, id),
      find: ({ result }: ResultBody<Skill>) => result,
      // Changes the name alone, starting from the stored language list; a description that was
      // first copied from the name keeps its old text.
      change: ({ name_languages }) => ({ name_languages: withPortuguese(name_languages, name) }),
      save: (skill) => saveRecord(`/${customerId}/skills`, id, { ...withTexts(skill), customerId }),
    }),
  );

function useSkills() {
  const t = useTranslate();
  const dispatch = useAppDispatch();
  const skills = useAppSelector((state) => selectResults(state, 'skills'));
  const mayChange = useAppSelector((state) => mayOpenScreen(state, 'skill/edit'));
  // Keeps the same object between renders until the translations, skills or right change.
  return useMemo(
    () => ({
      options: [
        { value: 0, label: t('vyx.admin.all.Select') },
        ...skills.map(withTexts).map(({ skill_id, name }) => ({ value: skill_id, label: name })),
      ],
      ...(mayChange && {
        // Without the right, both handlers are absent from the props, since spreading `false` adds
        // no keys.
        onAdd: (name: string) => dispatch(addSkill(name)),
        onEdit: (id: string | number, name: string) => dispatch(renameSkill(id, name)),
      }),
    }),
    [t, dispatch, skills, mayChange],
  );
}

/** The skill that an activity trains. Administrators can also add and rename skills here. */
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
