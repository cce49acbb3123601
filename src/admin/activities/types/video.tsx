/*
 * Defines the editor of a video activity, and has a save delete the stored videos that it
 * replaces. `clean` tells the server whether there are such videos, and `also` returns the actions
 * that remove them. Both rely on `replacedFilms`, which gathers the stored addresses over all
 * attempts to save one form.
 */
import { deleteReplacedFile } from '~/admin/activities/types/deleteReplacedFile';
import { deleteFileManagerAsync } from '~/core/files/fileManager';
import type { AppThunk } from '~/core/store/store';
import { FILE_EXTENSIONS } from '~/data/fileExtensions';
import { VideoHtml5 } from '~/shell/ui/media/VideoHtml5';
import type { Once } from '../../kit/editors/once';
import type { SaveContext } from '../../kit/editors/saveRecordOf';
import { activityEditor } from '../activityEditor';
import type { ActivityValues } from '../activityValues';
import { recordingAt, useNewFolder } from '../ownFolder';
import { Preview } from '../Preview';

/**
 * Addresses of the videos that were stored before each save of a form, kept under the form's own `once`
 * function.
 */
const filmsBefore = new WeakMap<Once, Set<string>>();

/**
 * The stored videos that a save replaces. If the response to an earlier attempt was lost, the stored activity
 * no longer names the replaced video.
 */
function replacedFilms({ file }: ActivityValues, stored: ActivityValues | undefined, { once }: SaveContext) {
  const films = filmsBefore.get(once) ?? new Set<string>();
  filmsBefore.set(once, films);
  // Adds to the earlier addresses instead of replacing them. If "a" is stored and the save of "b"
  // loses its response, the retry may find "b" stored: the set is then "a" and "b", and without
  // the current file "b", "a" is left to delete.
  if (stored?.file) films.add(stored.file);
  return [...films].filter((film) => film !== file);
}

/**
 * Returns a thunk, so nothing is deleted until it is dispatched.
 */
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
  hasShortStatement: true,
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
      // `autoPlay` comes after the spread and stays off whatever the form's `auto_play` says, so
      // the preview doesn't start by itself.
      component: () => (
        <Preview of="file" block="ActivityFormVideoPreview">
          {(file) => <VideoHtml5 {...recordingAt(file)} autoPlay={false} />}
        </Preview>
      ),
    },
  ],
  start: { statement: '', display_controls: true, auto_play: true, allow_playback_rate: true },
  // The flag comes from the gathered addresses, so it stays true on a retry for which the stored
  // activity already names the new file.
  clean: (activity, stored, context) => ({
    ...activity,
    file_changed_in_s3: replacedFilms(activity, stored, context).length > 0,
  }),
  also(activity, stored, context) {
    const films = replacedFilms(activity, stored, context);
    // Has to follow the call above, which still needs the addresses of earlier attempts. A later
    // save of the same form starts a new set.
    filmsBefore.delete(context.once);
    return films.map((film) => remove(context.customerId, film));
  },
});
