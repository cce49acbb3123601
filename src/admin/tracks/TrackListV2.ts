/*
 * Builds the same list screen from the trackV2 commands, with `isV2` set.
 */
import { trackList } from './trackListScreen';

export default trackList({
  command: 'trackV2/all',
  add: 'trackV2/add',
  edit: 'trackV2/edit',
  isV2: true,
});
