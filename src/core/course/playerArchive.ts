/** The page that plays a course, and its files: wherever a course lies, it needs a copy of its own beside it. */
export const SCORM_PLAYER_ZIP_PATH = '/components/OrvaneScormPlayer/OrvaneScormPlayer.zip';
