import { activityEditor } from '../activityEditor';

/** Whoever answers has the points. */
export default activityEditor({
  type: 'dissertativaPontuacao',
  name: 'AutomaticDissertative',
  compressesPicture: true,
  startsPermissionAnew: true,
});
