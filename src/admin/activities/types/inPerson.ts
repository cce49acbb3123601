/*
 * Defines the editor for `presencial` activities, without fields of its own.
 */
import { activityEditor } from '../activityEditor';

export default activityEditor({ type: 'presencial', startsPermissionAnew: true });
