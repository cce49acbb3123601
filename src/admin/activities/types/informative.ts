import { activityEditor } from '../activityEditor';

export default activityEditor({ name: 'Informative', compressesPicture: true, hasAudience: true });
