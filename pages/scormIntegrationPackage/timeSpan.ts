/**
 * Converts the duration to whole hundredths of a second first, then splits them into padded units.
 */
const twoDigits = (value: number) => String(value).padStart(2, '0');

/** Formats a duration for SCORM 1.2: hours, minutes, seconds and hundredths. */
export function timeSpan(milliseconds: number | undefined): string {
  if (milliseconds === undefined) return '00:00:00.0';
  // Round before splitting: 59,999 ms become 6,000 hundredths and thus 00:01:00, not 00:00:60.
  const hundredths = Math.round(milliseconds / 10);
  const seconds = Math.floor(hundredths / 100);
  const parts = [Math.floor(seconds / 3600), Math.floor(seconds / 60) % 60, seconds % 60];
  const rest = hundredths % 100;
  return parts.map(twoDigits).join(':') + (rest ? `.${twoDigits(rest)}` : '');
}
