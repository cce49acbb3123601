/*
 * Describes the editor for an activity that shows a Vimeo video: one required field for the video,
 * followed by a preview of it.
 */
import { VimeoVideo } from '~/shell/ui/media/VimeoVideo';
import { activityEditor } from '../activityEditor';
import { Preview } from '../Preview';

export default activityEditor({
  type: 'vimeo',
  hasShortStatement: true,
  picture: 'never',
  startsPermissionAnew: true,
  basic: [
    {
      tab: 'basic',
      type: 'InputText',
      name: 'video_id',
      label: 'vyx.admin.ActivityFormVimeo.VideoIdOrUrl',
      help: 'vyx.admin.ActivityFormVimeo.VideoIdOrUrl.help',
      placeholder: 'vyx.admin.ActivityFormVimeo.PlaceholderVideoId',
      required: true,
    },
    {
      tab: 'basic',
      // `of` has to match the `name` of the input above, because the preview gets its address from
      // that field.
      component: () => (
        <Preview of="video_id" block="ActivityFormVimeoPreview">
          {(address) => <VimeoVideo address={address} />}
        </Preview>
      ),
    },
  ],
});
