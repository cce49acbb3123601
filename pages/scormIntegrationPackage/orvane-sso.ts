import { PACKAGE_WINDOW } from '~/core/windows/packageWindow';
import { loadCredentials, PATIENCE_MS } from './credentials';
import { courseFrame, showError, showSuccess, showWaiting } from './statusPage';

/** Another try would end in the same way. */
class Refusal extends Error {}

/** Signs the learner in and gives the address at which the application opens for them. */
async function initOrvane(studentId: string, studentName: string): Promise<string> {
  if (!studentId || !studentName) throw new Refusal('The learner is not known.');
  const { ORVANE_API_URL, ORVANE_WEBAPP_URL, customer_id, token } = await loadCredentials();
  const response = await fetch(`${ORVANE_API_URL}${customer_id}/integrations/scorm/signIn`, {
    method: 'POST',
    headers: { 'content-type': 'application/json' },
    body: JSON.stringify({ token, student_id: studentId, student_name: studentName }),
    signal: AbortSignal.timeout(PATIENCE_MS),
  });
  if (response.status >= 400 && response.status < 500) throw new Refusal(await response.text());
  if (!response.ok) throw new Error(`The platform answered ${response.status}.`);
  const { key } = await response.json();
  return `${ORVANE_WEBAPP_URL}#/login?key=${encodeURIComponent(key)}`;
}

/**
 * Each launch has a window of its own. A window left open by an earlier launch takes no new address, because the page
 * that opened it is gone.
 */
const NAME = PACKAGE_WINDOW + Date.now();

let course: Window | null = null;

/** The application tells this page when everything is done, so its window keeps its opener. */
function openWindow(address: string) {
  course = window.open(address, NAME, 'menubar=no');
}

/** Replaces the status page, so that Back doesn't lead there. */
const openInFrame = (address: string) => courseFrame.contentWindow?.location.replace(address);

/**
 * Opens the application's window during the press, because most browsers refuse it later. People who have closed the
 * window may have signed out there, so they are signed in anew. Others are not: the platform greets people at each
 * sign-in.
 */
async function openOnPress(address: string) {
  if (!course) return openWindow(address);
  if (!course.closed) return course.focus();
  openWindow('');
  if (!(await handleInitOrvane())) course?.close();
}

/** Tells whether the application opens. */
async function handleInitOrvane(): Promise<boolean> {
  const { otherSystem } = window;
  showWaiting();
  try {
    const { openNewWindow } = await loadCredentials();
    const address = await initOrvane(
      otherSystem.read('cmi.core.student_id'),
      otherSystem.read('cmi.core.student_name'),
    );
    const open = openNewWindow ? openWindow : openInFrame;
    showSuccess(() => (openNewWindow ? openOnPress : open)(address));
    open(address);
    return true;
  } catch (error) {
    console.error(error);
    showError(error instanceof Refusal ? undefined : handleInitOrvane);
    return false;
  }
}

window.addEventListener('load', () => {
  window.loadPage();
  handleInitOrvane();
});
window.addEventListener('pagehide', () => window.doQuit());
// Come back by the browser's Back, the page has ended its talk with the other system.
window.addEventListener('pageshow', ({ persisted }) => persisted && window.location.reload());
