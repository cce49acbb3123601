/** Permissions that players of other sites need to show a film in a frame. */
export const FILM_PERMISSIONS = [
  'accelerometer',
  'autoplay',
  'encrypted-media',
  'gyroscope',
  'picture-in-picture',
];
