/** The player's files. Each stored course needs its own copy of them. */
export const SCORM_PLAYER_ZIP_PATH = '/components/OrvaneScormPlayer/OrvaneScormPlayer.zip';
