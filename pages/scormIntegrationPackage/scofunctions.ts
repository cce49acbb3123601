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
  // Whoever is not through comes back to what is noted of them; other systems drop it after any other exit. They have to
  // know before anything is stored, since what is said as the page closes may not arrive.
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
