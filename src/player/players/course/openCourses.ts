import { tabStorage } from '~/core/device/storage';
import type { Round } from '~/core/round/payload';

interface OpenCourse extends Pick<Partial<Round>, 'attemptID'> {
  activityId: string;
}

/**
 * Name of a course's window. Each course has its own, because learners may keep an old one open, and its
 * reports would then count for the next course.
 */
export const windowNameOf = (activityId: string) => `Orvane${activityId}`;

/** Functions that stop listening to a course, by activity id. */
const listening = new Map<string, () => void>();

/** Asks before a reload, because reports of open courses are lost until their module is open again. */
const askBeforeLeaving = (event: Event) => event.preventDefault();

const keyOf = (activityId: string) => `openCourse_${activityId}`;
const markOf = ({ attemptID }: OpenCourse, origin: string) => `${attemptID} ${origin}`;

export const stopListening = (activityId: string) => listening.get(activityId)?.();

/**
 * Remembers in the tab's storage that a course is open, because its window stays open when this page reloads.
 */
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

/** Closes a course's window without the browser asking whether to leave the page. */
export function closeCourse(opened: Window) {
  try {
    // Empties the course's page, so that the browser doesn't ask whether to leave it.
    opened.document.open();
  } catch {
    // Browsers don't allow access to a page of another origin, but close such a page without asking.
  }
  opened.close();
}

/**
 * Finds an open window by its name. If there is none, browsers may open an empty window, which this function
 * closes.
 */
function findWindow(name: string): Window | null {
  const found = window.open('', name);
  try {
    if (found?.location.href === 'about:blank') found.close();
  } catch {
    // Reading the address fails only for a page of another origin, so the window exists.
  }
  return found;
}

/**
 * Waits for a message from a course that was opened before this page loaded. Looking for the course's window
 * would bring it to the front. Returns a function that stops waiting.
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
