import { deleteReplacedFile } from '~/core/files/deleteReplacedFile';
import { deleteFileManagerAsync } from '~/core/files/fileManager';
import type { AppThunk } from '~/core/store/store';
import { FILE_EXTENSIONS } from '~/data/fileExtensions';
import { VideoHtml5 } from '~/shell/ui/media/VideoHtml5';
import { activityEditor } from '../activityEditor';
import type { ActivityValues } from '../activityValues';
import { recordingAt, useNewFolder } from '../ownFolder';
import { Preview } from '../Preview';

/** The film that a save has put another one in the place of. */
const replacedFilm = ({ file }: ActivityValues, stored?: ActivityValues) =>
  stored?.file && stored.file !== file ? stored.file : undefined;

const remove =
  (customerId: string, film: string): AppThunk<Promise<void>> =>
  (dispatch) =>
    deleteReplacedFile(
      customerId,
      film,
      (...file) => dispatch(deleteFileManagerAsync(...file)),
      () => undefined,
    );

export default activityEditor({
  type: 'video',
  name: 'Video',
  picture: 'never',
  basic: [
    {
      tab: 'basic',
      type: 'InputMediaLibrary',
      name: 'file',
      showFullUrl: true,
      useProps: useNewFolder,
      label: 'vyx.admin.ActivityFormVideo.File',
      help: 'vyx.admin.ActivityFormVideo.FileHelper',
      placeholder: 'vyx.admin.ActivityFormVideo.PlaceholderFile',
      extensions: FILE_EXTENSIONS.videos.extensions,
      required: true,
    },
    {
      tab: 'basic',
      type: 'Checkbox',
      name: 'display_controls',
      label: 'vyx.admin.ActivityFormVideo.DisplayControl',
      help: 'vyx.admin.ActivityFormVideo.DisplayControlHelp',
    },
    {
      tab: 'basic',
      type: 'Checkbox',
      name: 'auto_play',
      label: 'vyx.admin.ActivityFormVideo.AutoPlay',
      help: 'vyx.admin.ActivityFormVideo.AutoPlayHelp',
    },
    {
      tab: 'basic',
      type: 'Checkbox',
      name: 'allow_playback_rate',
      label: 'vyx.admin.ActivityFormVideo.AllowPlaybackRate',
      help: 'vyx.admin.ActivityFormVideo.AllowPlaybackRateHelp',
    },
    {
      tab: 'basic',
      component: () => (
        <Preview of="file">{(file) => <VideoHtml5 {...recordingAt(file)} autoPlay={false} />}</Preview>
      ),
    },
  ],
  start: { display_controls: true, auto_play: true, allow_playback_rate: true },
  clean: (activity, stored) => ({
    ...activity,
    file_changed_in_s3: replacedFilm(activity, stored) !== undefined,
  }),
  also(activity, stored, { customerId }) {
    const film = replacedFilm(activity, stored);
    return film ? [remove(customerId, film)] : [];
  },
});
