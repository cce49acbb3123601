import { PACKAGE_WINDOW } from '~/core/windows/packageWindow';
import { loadCredentials, PATIENCE_MS } from './credentials';
import { courseFrame, showError, showSuccess, showWaiting } from './statusPage';

/** An error that another try can't solve. */
class Refusal extends Error {}

/** Signs the learner in and returns the address that opens the application. */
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
 * Name for the application's window. The number at its end is new for each launch, because this page can't
 * control a window that an earlier launch has left open.
 */
const NAME = PACKAGE_WINDOW + Date.now();

let course: Window | null = null;

/**
 * Opens the application in a window of its own. Don't add `noopener`, because the application reports
 * completed tracks to this page.
 */
function openWindow(address: string) {
  course = window.open(address, NAME, 'menubar=no');
}

/** `replace` keeps the status page out of the browser's history. */
const openInFrame = (address: string) => courseFrame.contentWindow?.location.replace(address);

/**
 * Opens the window right after the click, because browsers block it later. If the learner has closed the
 * window, sign in again: the old session may have ended.
 */
async function openOnPress(address: string) {
  if (!course) return openWindow(address);
  if (!course.closed) return course.focus();
  openWindow('');
  if (!(await handleInitOrvane())) course?.close();
}

/** Signs the learner in and opens the application. Returns false if this has failed. */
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
// After the browser's Back button, the connection with the learning system is closed. Reload the page to open
// it again.
window.addEventListener('pageshow', ({ persisted }) => persisted && window.location.reload());
