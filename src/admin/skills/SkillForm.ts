/*
 * Describes the form of a skill to `recordEditor`: where a skill is loaded from, what a new one
 * starts with, its inputs and the shape in which it is sent. The inputs edit plain texts, which
 * `send` puts back among the texts in other languages. `skill_type_id` and `status` have no input,
 * so a new skill has them from `start` alone.
 */
import { recordEditor } from '../kit/editors/recordEditor';
import { withPortuguese } from '../kit/languageTexts';
import { loadSkill, loadSkills, withTexts } from './skills';

export default recordEditor({
  form: 'editorSkillForm',
  entity: 'skill',
  load: loadSkill,
  param: 'skillId',
  path: 'skills',
  id: 'skill_id',
  findNew: { by: 'name_languages', list: (customerId) => loadSkills(customerId) },
  read: withTexts,
  start: { score: 1, skill_type_id: 'console', status: true, visible: true },
  elements: [
    {
      type: 'InputText',
      name: 'name',
      label: 'vyx.admin.SkillForm.Name',
      placeholder: 'vyx.admin.SkillForm.PlaceholderName',
      required: true,
    },
    {
      type: 'InputText',
      name: 'description',
      label: 'vyx.admin.SkillForm.Description',
      placeholder: 'vyx.admin.SkillForm.PlaceholderDescription',
      required: true,
    },
    {
      type: 'InputNumber',
      name: 'score',
      label: 'vyx.admin.SkillForm.SkillScore',
      help: 'vyx.admin.SkillForm.SkillScoreHelp',
      required: true,
      gridSize: 25,
    },
    {
      type: 'Checkbox',
      name: 'visible',
      label: 'vyx.admin.SkillForm.Visible',
      help: 'vyx.admin.SkillForm.VisibleHelp',
    },
  ],
  // The lists of languages have to follow the spread, or the old ones in `skill` would replace
  // them. If the name is changed to 'Prova', the pt-BR text becomes 'Prova' and an en-US text such
  // as 'Tasting' stays.
  send: (skill) => ({
    ...skill,
    name_languages: withPortuguese(skill.name_languages, skill.name),
    description_languages: withPortuguese(skill.description_languages, skill.description),
  }),
  reload: ['userSkill'],
});
