/*
 * Describes the table of skills to `recordList`, with its load, its columns and the ways to add,
 * edit and delete.
 */
import { recordList } from '../kit/list/recordList';
import { loadSkills, withTexts } from './skills';

/**
 * `edit.params` names the field of a row that fills a parameter: the row with `skill_id` 3 opens
 * `skill/edit` with `skillId` 3, the parameter that the skill's form expects.
 */
export default recordList({
  label: 'vyx.admin.SkillList.Skill',
  plural: 'vyx.admin.editorNavBar.Skills',
  command: 'skill/all',
  testId: 'SkillList',
  entity: 'skills',
  load: (customerId, { search }) => loadSkills(customerId, search),
  reload: ['userSkill'],
  read: withTexts,
  id: 'skill_id',
  name: 'name',
  columns: {
    skill_id: { label: '#' },
    name: { label: 'vyx.admin.SkillList.Name' },
  },
  search: 'vyx.admin.EditorDefaultList.FilterIdOrName',
  add: { command: 'skill/add' },
  edit: { command: 'skill/edit', params: { skillId: 'skill_id' } },
  remove: { question: 'vyx.admin.SkillList.MessageAlertDelete', path: 'skills', param: 'skillIds' },
});
