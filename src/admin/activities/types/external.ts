/*
 * Describes the form for activities of type `externa`, which adds one required input, the address
 * in `url`, to what `activityEditor` provides.
 */
import { activityEditor } from '../activityEditor';

export default activityEditor({
  type: 'externa',
  startsPermissionAnew: true,
  basic: [
    {
      tab: 'basic',
      type: 'InputAddress',
      name: 'url',
      label: 'vyx.admin.ActivityFormExternal.ActivityLink',
      help: 'vyx.admin.ActivityFormExternal.ActivityLinkHelp',
      placeholder: 'vyx.admin.ActivityFormExternal.ActivityPlaceHolderLink',
      required: true,
    },
  ],
});
