/**
 * The files of the player that runs courses. Each course that is stored on a device needs its own copy of
 * them.
 */
export const SCORM_PLAYER_ZIP_PATH = '/components/OrvaneScormPlayer/OrvaneScormPlayer.zip';
