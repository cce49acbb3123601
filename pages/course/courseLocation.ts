/** A learner's place in a course, as the platform keeps it. */
export interface CourseLocation {
  lesson_location: string;
  suspend_data: string;
  lesson_status: string;
}

const NOWHERE: CourseLocation = { lesson_location: '', suspend_data: '', lesson_status: '' };

const parse = (text: string): CourseLocation => ({ ...NOWHERE, ...JSON.parse(decodeURI(text)) });

export const writeLocation = ({ lesson_location, suspend_data, lesson_status }: CourseLocation): string =>
  encodeURI(JSON.stringify({ lesson_location, suspend_data, lesson_status }));

/** Some back ends give quotes as "&quot;", which course data can hold itself, so that is undone only where it must. */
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
