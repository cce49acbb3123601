/*
 * Sets up the V2 environment list, which adds without a menu.
 */
import { environmentList } from './environmentListScreen';

export default environmentList({
  command: 'competitionV2/all',
  add: 'competitionV2/add',
  edit: 'competitionV2/edit',
  isV2: true,
});
