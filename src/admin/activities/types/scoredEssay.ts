import { activityEditor } from '../activityEditor';

/** A question that learners answer with a text, which earns its points at once. */
export default activityEditor({
  type: 'dissertativaPontuacao',
  compressesPicture: true,
  startsPermissionAnew: true,
});
