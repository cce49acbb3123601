/*
 * Edits a course that is uploaded as a package and played from a page within it. The form shows
 * one address, the package or else the page, and saving works out the page's address from the
 * package unless the course is unchanged.
 */
import { FILE_EXTENSIONS } from '~/data/fileExtensions';
import { activityEditor } from '../activityEditor';
import type { ActivityValues } from '../activityValues';
import { packageFault, playerPageOf, publishCourse } from '../publishCourse';

/** Older courses store only the address of their page, not of their package. */
const packageOf = ({ full_file_name, file }: ActivityValues) => full_file_name || file;

/** An uploaded course package. */
export default activityEditor({
  type: 'scorm',
  startsPermissionAnew: true,
  basic: [
    {
      tab: 'basic',
      type: 'InputMediaLibrary',
      name: 'full_file_name',
      label: 'vyx.admin.ActivityFormScorm.File',
      placeholder: 'vyx.admin.ActivityFormScorm.PlaceholderFile',
      extensions: FILE_EXTENSIONS.compressedFile.extensions,
      path: 'cursos',
      findFault: packageFault,
      publish: publishCourse,
      showFullUrl: true,
      showPreview: false,
      required: true,
    },
  ],
  read: (activity) => ({ ...activity, full_file_name: packageOf(activity) }),
  // An unchanged course keeps both stored addresses. An older record with only `file` shows that
  // address in the form, and deriving a page from it again would treat the page as a package.
  clean(activity, stored) {
    const course = activity.full_file_name ?? '';
    const { file, full_file_name } =
      stored && packageOf(stored) === course
        ? stored
        : { file: playerPageOf(course), full_file_name: course };
    return { ...activity, file, full_file_name };
  },
});
