import { activityEditor } from '../activityEditor';

/** An answer earns the points at once. */
export default activityEditor({
  type: 'dissertativaPontuacao',
  name: 'AutomaticDissertative',
  compressesPicture: true,
  startsPermissionAnew: true,
});
