import { environmentList } from './environmentList';

export default environmentList({
  command: 'competition/all',
  add: 'competition/add',
  edit: 'competition/edit',
});
