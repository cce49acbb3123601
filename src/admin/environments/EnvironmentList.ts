/*
 * Sets up the environment list whose add button leads to the menu.
 */
import { environmentList } from './environmentListScreen';

export default environmentList({
  command: 'competition/all',
  add: 'competition/menu',
  edit: 'competition/edit',
});
