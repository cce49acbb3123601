import { VimeoVideo } from '~/shell/ui/media/VimeoVideo';
import { activityEditor } from '../activityEditor';
import { useShownAddress } from '../useShownAddress';

function Preview() {
  const address = useShownAddress('video_id');
  return address ? <VimeoVideo address={address} /> : null;
}

export default activityEditor({
  type: 'vimeo',
  name: 'Vimeo',
  picture: 'never',
  startsPermissionAnew: true,
  basic: [
    {
      tab: 'basic',
      type: 'InputText',
      name: 'video_id',
      label: 'vyx.admin.ActivityFormVimeo.VideoIdOrUrl',
      help: 'vyx.admin.ActivityFormVimeo.VideoIdOrUrl.help',
      placeholder: '99999999 ou https://player.vimeo.com/video/999999',
      required: true,
    },
    { tab: 'basic', component: Preview },
  ],
});
