import { activityEditor } from '../activityEditor';

export default activityEditor({
  type: 'informativo',
  compressesPicture: true,
  hasAudience: true,
});
