import { activityEditor } from '../activityEditor';

/** A corrector reads the answers. */
export default activityEditor({
  type: 'dissertativa',
  name: 'Dissertative',
  compressesPicture: true,
  startsPermissionAnew: true,
  alwaysReopens: true,
});
