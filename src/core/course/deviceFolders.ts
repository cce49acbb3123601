/** What lies in the folder of a course that was copied to a device: its package, and the two pages in which it runs. */
export const SCORM_PACKAGE_FOLDER = 'scormpackage';
export const SCORM_PLAYER_FOLDER = 'scormplayer';
export const COURSE_WINDOW_FOLDER = 'coursewindow';
