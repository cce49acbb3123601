import type { Round } from '~/core/round/payload';
import { tabStorage } from '~/core/storage';

interface OpenCourse extends Pick<Partial<Round>, 'attemptID'> {
  activityId: string;
}

/**
 * Each course has a window of its own: the learner can refuse to leave a course for another one, and what it goes on
 * reporting would count for the other.
 */
export const windowNameOf = (activityId: string) => `Orvane${activityId}`;

/** Ends the listening to a course, by its activity. */
const listening = new Map<string, () => void>();

/** A page that loads anew misses what the courses that it opened say until their module is there again. */
const askBeforeLeaving = (event: Event) => event.preventDefault();

const keyOf = (activityId: string) => `openCourse_${activityId}`;
const markOf = ({ attemptID }: OpenCourse, origin: string) => `${attemptID} ${origin}`;

export const stopListening = (activityId: string) => listening.get(activityId)?.();

/** Notes that a course is listened to, until `stop`. The note outlasts this page, as the course's window does. */
export function noteListening(course: OpenCourse, origin: string, stop: () => void) {
  const { activityId } = course;
  tabStorage.setItem(keyOf(activityId), markOf(course, origin));
  window.addEventListener('beforeunload', askBeforeLeaving);
  listening.set(activityId, () => {
    stop();
    tabStorage.removeItem(keyOf(activityId));
    listening.delete(activityId);
    if (!listening.size) window.removeEventListener('beforeunload', askBeforeLeaving);
  });
}

/** Closes the window of a course that is over, without its page's question before leaving. */
export function closeCourse(opened: Window) {
  try {
    // An emptied page asks nothing.
    opened.document.open();
  } catch {
    // A page of another host is not asked when it is closed from here.
  }
  opened.close();
}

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
 * Waits for a message of a course that was opened before this page was loaded. Only that shows that it is still open,
 * because looking for its window would bring it to the front. Returns the way to stop waiting.
 */
export function awaitOpenCourse(
  course: OpenCourse,
  onHeard: (opened: Window, message: MessageEvent) => void,
): () => void {
  const { activityId } = course;
  let opened: Window | null | undefined;
  const listen = (message: MessageEvent) => {
    const source = message.source as Window | null;
    const isKnown = tabStorage.getItem(keyOf(activityId)) === markOf(course, message.origin);
    if (listening.has(activityId) || !isKnown || source?.opener !== window) return;
    if (opened === undefined) opened = findWindow(windowNameOf(activityId));
    if (opened === source) onHeard(source, message);
  };
  window.addEventListener('message', listen);
  return () => window.removeEventListener('message', listen);
}
