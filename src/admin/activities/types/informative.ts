import { activityEditor } from '../activityEditor';

export default activityEditor({
  type: 'informativo',
  name: 'Informative',
  compressesPicture: true,
  hasAudience: true,
});
