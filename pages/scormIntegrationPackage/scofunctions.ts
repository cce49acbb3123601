import { timeSpan } from './timeSpan';

declare global {
  interface Window {
    loadPage(): void;
    doQuit(): void;
  }
}

let startedAt: number | undefined;

window.loadPage = () => {
  const { otherSystem } = window;
  otherSystem.start();
  const status = otherSystem.read('cmi.core.lesson_status');
  if (!status || status === 'not attempted') otherSystem.write('cmi.core.lesson_status', 'incomplete');
  startedAt = performance.now();
};

window.doQuit = () => {
  const { otherSystem } = window;
  // Whoever is not through comes back to what is noted of them; other systems drop it after any other exit.
  const isThrough = otherSystem.read('cmi.core.lesson_status') === 'completed';
  otherSystem.write('cmi.core.exit', isThrough ? 'logout' : 'suspend');
  const spent = startedAt === undefined ? undefined : performance.now() - startedAt;
  otherSystem.write('cmi.core.session_time', timeSpan(spent));
  otherSystem.commit();
  otherSystem.end();
};
