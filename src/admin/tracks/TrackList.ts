import { trackList } from './trackList';

export default trackList({
  command: 'track/all',
  add: 'track/add',
  edit: 'track/edit',
});
