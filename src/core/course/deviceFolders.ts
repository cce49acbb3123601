/** Folders of a course that is stored on a device: its package, and the pages that run it. */
export const SCORM_PACKAGE_FOLDER = 'scormpackage';
export const SCORM_PLAYER_FOLDER = 'scormplayer';
export const COURSE_WINDOW_FOLDER = 'coursewindow';
