/** A learner's place in a course, in the form that the platform stores. */
export interface CourseLocation {
  lesson_location: string;
  suspend_data: string;
  lesson_status: string;
}

const NOWHERE: CourseLocation = { lesson_location: '', suspend_data: '', lesson_status: '' };

const parse = (text: string): CourseLocation => ({ ...NOWHERE, ...JSON.parse(decodeURI(text)) });

export const writeLocation = ({ lesson_location, suspend_data, lesson_status }: CourseLocation): string =>
  encodeURI(JSON.stringify({ lesson_location, suspend_data, lesson_status }));

/**
 * Some services write quotes as "&quot;". Course data may contain this text itself, so replace it only if the
 * text can't be parsed.
 */
export function readLocation(text: string): CourseLocation {
  if (!text) return NOWHERE;
  for (const candidate of [text, text.replaceAll('&quot;', '"')]) {
    try {
      return parse(candidate);
    } catch {}
  }
  console.warn('The saved state of the course cannot be read.', text);
  return NOWHERE;
}
