/*
 * Builds the track list screen from its three track commands.
 */
import { trackList } from './trackListScreen';

export default trackList({
  command: 'track/all',
  add: 'track/add',
  edit: 'track/edit',
});
