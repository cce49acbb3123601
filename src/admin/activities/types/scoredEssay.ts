import { activityEditor } from '../activityEditor';

/** Whoever answers has the points. */
export default activityEditor({
  name: 'AutomaticDissertative',
  compressesPicture: true,
  startsPermissionAnew: true,
});
