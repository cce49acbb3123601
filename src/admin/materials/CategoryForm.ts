/*
 * Configures the editor of one category of materials: it loads the record, shows its name,
 * description and order on one tab, and hands the result to `saveCategory`. The record passes
 * through unchanged, so the names of the fields are the keys that the service uses.
 */
import { recordEditor } from '../kit/editors/recordEditor';
import {
  categoryPath,
  loadCategory,
  loadEditedCategories,
  MATERIAL,
  type MaterialCategory,
  saveCategory,
} from './categories';

/** Categories are the headings under which learners find materials. */
export default recordEditor<'category', MaterialCategory, 'basic'>({
  form: 'editorCategoryForm',
  entity: 'category',
  load: loadCategory,
  param: 'categoryId',
  path: ({ category_id }) => categoryPath(category_id),
  id: 'category_id',
  findNew: { by: 'name', list: (customerId) => loadEditedCategories(customerId) },
  read: (category) => category,
  // The order is converted to a number: '4' becomes 4, and without one the category starts at 1.
  start: ({ order }) => ({ order: Number(order ?? 1), status: true, entity_type_id: MATERIAL }),
  tabs: { basic: { label: 'vyx.admin.AchievementForm.TabBasic' } },
  elements: [
    {
      tab: 'basic',
      type: 'InputText',
      name: 'name',
      label: 'vyx.admin.AchievementForm.Name',
      maxLength: 100,
      required: true,
    },
    {
      tab: 'basic',
      type: 'InputText',
      name: 'description',
      label: 'vyx.admin.AchievementForm.Description',
      maxLength: 250,
      required: true,
    },
    { tab: 'basic', type: 'InputNumber', name: 'order', label: 'vyx.admin.CategoryForm.Order', gridSize: 30 },
  ],
  // One call serves both cases: a category with an id is sent with put to its own path, one
  // without an id with post to the list.
  store: (_, category, { customerId }, notices) => saveCategory(customerId, category, notices),
  reload: ['categories'],
});
