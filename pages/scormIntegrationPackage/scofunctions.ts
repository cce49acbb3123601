import { timeSpan } from './timeSpan';

declare global {
  interface Window {
    loadPage(): void;
    doQuit(): void;
  }
}

const STATUS = 'cmi.core.lesson_status';
const EXIT = 'cmi.core.exit';

let startedAt: number | undefined;

window.loadPage = () => {
  const { otherSystem } = window;
  otherSystem.start();
  const status = otherSystem.read(STATUS);
  if (!status || status === 'not attempted') otherSystem.write(STATUS, 'incomplete');
  // Keeps the learner's state for the next launch: other systems drop it after any other exit. It is set before
  // anything is stored, because messages sent as the page closes may not arrive.
  otherSystem.write(EXIT, 'suspend');
  startedAt = performance.now();
};

window.doQuit = () => {
  const { otherSystem } = window;
  if (otherSystem.read(STATUS) === 'completed') otherSystem.write(EXIT, 'logout');
  const spent = startedAt === undefined ? undefined : performance.now() - startedAt;
  otherSystem.write('cmi.core.session_time', timeSpan(spent));
  otherSystem.commit();
  otherSystem.end();
};
