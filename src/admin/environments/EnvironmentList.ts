import { environmentList } from './environmentList';

export default environmentList({
  command: 'competition/all',
  add: 'competition/menu',
  edit: 'competition/edit',
});
