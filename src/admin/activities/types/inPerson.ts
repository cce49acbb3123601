import { activityEditor } from '../activityEditor';

export default activityEditor({ type: 'presencial', name: 'Inperson', startsPermissionAnew: true });
