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
  // Learning systems keep the learner's data only if the course exits with "suspend". Set this at the start,
  // because messages from a closing page may be lost.
  otherSystem.write(EXIT, 'suspend');
  // Some systems store nothing without a commit, and would have no record of learners who stop half-way.
  otherSystem.commit();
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
