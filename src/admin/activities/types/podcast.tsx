/*
 * Builds the editor of the podcast type: a required audio file, switches for its playback and a
 * preview of the recording. Two of the switches depend on the STORED prerequisite, while the one
 * for the playback rate has none. All three start ticked.
 */
import { FILE_EXTENSIONS } from '~/data/fileExtensions';
import { AudioPlayer } from '~/shell/ui/media/AudioPlayer';
import { activityEditor } from '../activityEditor';
import { STORED } from '../commonElements';
import { recordingAt, useNewFolder } from '../ownFolder';
import { Preview } from '../Preview';

export default activityEditor({
  type: 'podcast',
  hasShortStatement: true,
  picture: 'never',
  startsPermissionAnew: true,
  basic: [
    {
      tab: 'basic',
      type: 'InputMediaLibrary',
      name: 'file',
      showFullUrl: true,
      useProps: useNewFolder,
      label: 'vyx.admin.ActivityFormPodcast.File',
      placeholder: 'vyx.admin.ActivityFormPodcast.PlaceholderFile',
      extensions: FILE_EXTENSIONS.audioCompleted.extensions,
      enableCompression: true,
      required: true,
    },
    {
      tab: 'basic',
      type: 'Checkbox',
      name: 'display_controls',
      label: 'vyx.admin.ActivityFormPodcast.DisplayControl',
      help: 'vyx.admin.ActivityFormPodcast.DisplayControlHelp',
      prerequisites: [STORED],
    },
    {
      tab: 'basic',
      type: 'Checkbox',
      name: 'auto_play',
      label: 'vyx.admin.ActivityFormPodcast.AutoPlay',
      help: 'vyx.admin.ActivityFormPodcast.AutoPlayHelp',
      prerequisites: [STORED],
    },
    {
      tab: 'basic',
      type: 'Checkbox',
      name: 'allow_playback_rate',
      label: 'vyx.admin.ActivityFormPodcast.AllowPlaybackRate',
      help: 'vyx.admin.ActivityFormPodcast.AllowPlaybackRateHelp',
    },
    {
      tab: 'basic',
      // Preview hands over the file, and recordingAt turns it into the player's props.
      component: () => (
        <Preview of="file" block="ActivityFormPodcastPreview">
          {(file) => <AudioPlayer {...recordingAt(file)} />}
        </Preview>
      ),
    },
  ],
  start: { display_controls: true, auto_play: true, allow_playback_rate: true },
  // Tells the service whether the file differs from the stored one. A new activity has nothing
  // stored, so a chosen file counts as changed; saving again with the same file gives false.
  clean: (activity, stored) => ({ ...activity, file_changed_in_s3: activity.file !== stored?.file }),
});
