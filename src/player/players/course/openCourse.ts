import type { Round } from '~/core/round/payload';

/** Each course has a window of its own, which keeps its name whatever it shows. */
export const windowNameOf = (activityId: string) => `Orvane${activityId}`;

interface OpenCourse extends Pick<Partial<Round>, 'attemptID'> {
  activityId: string;
}

const keyOf = ({ activityId }: OpenCourse) => `openCourse_${activityId}`;
const markOf = ({ attemptID }: OpenCourse, origin: string) => `${attemptID} ${origin}`;

/** The window stays when this page loads anew, and the page has lost hold of it then. */
export const rememberOpen = (course: OpenCourse, origin: string) =>
  sessionStorage.setItem(keyOf(course), markOf(course, origin));

export const forgetOpen = (course: OpenCourse) => sessionStorage.removeItem(keyOf(course));

/** The window of this name. Where it is gone, browsers may open an empty one, which closes again. */
function findWindow(name: string): Window | null {
  const found = window.open('', name);
  try {
    if (found?.location.href === 'about:blank') found.close();
  } catch {
    // A page of another host does not tell its address, so there is one.
  }
  return found;
}

/**
 * Waits until a course speaks that was opened before this page was loaded. Nobody knows earlier whether it is still
 * open, and looking for its window would bring that to the front. Returns the way to stop waiting.
 */
export function awaitOpenCourse(
  course: OpenCourse,
  onHeard: (opened: Window, message: MessageEvent) => void,
): () => void {
  let opened: Window | null | undefined;
  const listen = (message: MessageEvent) => {
    const source = message.source as Window | null;
    if (sessionStorage.getItem(keyOf(course)) !== markOf(course, message.origin)) return;
    if (source?.opener !== window) return;
    if (opened === undefined) opened = findWindow(windowNameOf(course.activityId));
    if (opened === source) onHeard(source, message);
  };
  window.addEventListener('message', listen);
  return () => window.removeEventListener('message', listen);
}
