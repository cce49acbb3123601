/*
 * Configures the list of material categories, with the commands to add and edit them and the path
 * that deletes one. Rows come from `selectCategorizedItems`, so the entry without an id, which
 * could be neither edited nor deleted, does not appear.
 */
import { recordList } from '../kit/list/recordList';
import { categoryDeletionPath, loadEditedCategories, selectCategorizedItems } from './categories';

export default recordList({
  label: 'vyx.admin.editorNavBarDropdown.Category',
  plural: 'vyx.admin.editorNavBar.Categories',
  command: 'category/all',
  testId: 'CategoryList',
  entity: 'categories__inEditor',
  // The customer is enough here, because environments share their categories.
  load: (customerId) => loadEditedCategories(customerId),
  select: selectCategorizedItems,
  // The learners' page of materials shows the names of categories, so its data must reload after a change.
  reload: ['categories', 'complementaryMaterials'],
  read: (category) => category,
  id: 'categoryId',
  name: 'name',
  columns: {
    categoryId: { label: '#' },
    name: { label: 'vyx.admin.AchievementList.Name' },
    description: { label: 'vyx.admin.AchievementList.Description' },
  },
  add: { command: 'category/add' },
  edit: { command: 'category/edit', params: { categoryId: 'categoryId' } },
  remove: { question: 'vyx.admin.AchievementList.Confirm', pathOf: categoryDeletionPath },
});
