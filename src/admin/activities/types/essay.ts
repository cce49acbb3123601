import { activityEditor } from '../activityEditor';

/** A corrector reads the answers. */
export default activityEditor({
  name: 'Dissertative',
  compressesPicture: true,
  startsPermissionAnew: true,
  alwaysReopens: true,
});
