import { activityEditor } from '../activityEditor';

/** A question that learners answer with a text, which a corrector marks. */
export default activityEditor({
  type: 'dissertativa',
  compressesPicture: true,
  startsPermissionAnew: true,
  alwaysReopens: true,
});
