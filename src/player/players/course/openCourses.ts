import { tabStorage } from '~/core/device/storage';
import type { Round } from '~/core/round/payload';

interface OpenCourse extends Pick<Partial<Round>, 'attemptID'> {
  activityId: string;
}

declare global {
  interface Window {
    /** Courses' windows call this to find out whether this page receives their messages. */
    hearsCourse?: (course: Window) => boolean;
  }
}

/**
 * Name of a course's window. Each course has its own, because learners may keep an old one open, and its
 * reports would then count for the next course.
 */
export const windowNameOf = (activityId: string) => `Orvane${activityId}`;

/** For each course that this page listens to or waits for, a check whether a window shows it. */
const hearers = new Set<(course: Window) => boolean>();
window.hearsCourse = (course) => [...hearers].some((hears) => hears(course));

/** Functions that stop listening to a course, by activity id. */
const listening = new Map<string, () => void>();

/** Asks before a reload, because reports of open courses then wait until the next visit. */
const askBeforeLeaving = (event: Event) => event.preventDefault();

const keyOf = (activityId: string) => `openCourse_${activityId}`;
const markOf = ({ attemptID }: OpenCourse) => `${attemptID} ${window.location.origin}`;

export const stopListening = (activityId: string) => listening.get(activityId)?.();

/**
 * Remembers in the tab's storage that a course is open, because its window stays open when this page reloads.
 */
export function noteListening(course: OpenCourse, opened: Window, stop: () => void) {
  const { activityId } = course;
  const hears = (other: Window) => other === opened;
  tabStorage.setItem(keyOf(activityId), markOf(course));
  window.addEventListener('beforeunload', askBeforeLeaving);
  hearers.add(hears);
  listening.set(activityId, () => {
    stop();
    tabStorage.removeItem(keyOf(activityId));
    hearers.delete(hears);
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
 * Waits for a message from a course that was opened before this page loaded. Returns a function that stops
 * waiting.
 */
export function awaitOpenCourse(
  course: OpenCourse,
  onHeard: (opened: Window, message: MessageEvent) => void,
): () => void {
  const { activityId } = course;
  const hears = (opened: Window) =>
    !listening.has(activityId) &&
    tabStorage.getItem(keyOf(activityId)) === markOf(course) &&
    opened.opener === window &&
    opened.name === windowNameOf(activityId);
  const listen = (message: MessageEvent) => {
    const source = message.source as Window | null;
    if (source && message.origin === window.location.origin && hears(source)) onHeard(source, message);
  };
  window.addEventListener('message', listen);
  hearers.add(hears);
  return () => {
    window.removeEventListener('message', listen);
    hearers.delete(hears);
  };
}
